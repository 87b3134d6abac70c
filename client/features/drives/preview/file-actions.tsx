/*
 * Offers the two ways to a file outside its preview: saving it and opening its page at the
 * provider. The button's busy mark comes from the store of running downloads, so it shows on every
 * button for the same file and outlasts the one that was pressed. A tight label is hidden on small
 * screens only from sight and stays there for screen readers.
 */
import { Download, ExternalLink } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { OutsideLink } from "~/client/shared/outside-link";
import { Button, buttonVariants } from "~/client/ui/button";
import { useIsDownloading, useStorageDownload } from "../files/use-storage-download";
import type { StorageFile } from "../storage-api";

interface FileActionProps {
  file: StorageFile;
  /** On a phone an icon says it. */
  isTight?: boolean;
}

export function DownloadButton({ file, isTight }: FileActionProps) {
  const { t } = useTranslation("storage");
  // The hook catches what fails and tells it in a toast, so the click can let go of the promise.
  const download = useStorageDownload();
  return (
    <Button variant="outline" size="sm" busy={useIsDownloading(file)} onClick={() => void download(file)}>
      <Download aria-hidden strokeWidth={1.75} />
      <span className={isTight ? "max-sm:sr-only" : undefined}>{t("preview.download")}</span>
    </Button>
  );
}

/** Leads to the file's page at its provider, if it has one. */
export function DriveLink({ file: { provider, web_url }, isTight }: FileActionProps) {
  const { t } = useTranslation("storage");
  // Callers may place the link without checking for an address first.
  if (web_url === null) return null;
  const className = isTight ? "text-muted" : undefined;
  return (
    <OutsideLink
      href={web_url}
      className={buttonVariants({ variant: isTight ? "ghost" : "outline", size: "sm", className })}
    >
      <ExternalLink aria-hidden strokeWidth={1.75} />
      <span className={isTight ? "max-sm:sr-only" : undefined}>
        {t("list.openLink", { provider: t(`providers.${provider}`) })}
      </span>
    </OutsideLink>
  );
}
