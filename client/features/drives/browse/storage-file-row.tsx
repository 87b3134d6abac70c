/*
 * Draws one file or folder of a drive as a list row with its date, size and actions. The kind from
 * storageFileKind decides the icon, the wording of the label and whether a size and a download are
 * offered. A press on the row only hands the file to onOpen, so the caller decides what opening
 * means, while a download starts from a button of its own through useStorageDownload.
 */
import { Download, ExternalLink } from "lucide-react";
import { formatPastDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { FileSize } from "~/client/shared/media/file-size";
import { OutsideLink } from "~/client/shared/outside-link";
import { buttonVariants } from "~/client/ui/button";
import { IconButton } from "~/client/ui/icon-button";
import { ListRow } from "~/client/ui/list-row";
import { SourceMark } from "~/client/ui/source-mark";
import { singlePress } from "~/client/ui/stray-presses";
import { opensOnlyInDrive } from "../files/file-limits";
import { useIsDownloading, useStorageDownload } from "../files/use-storage-download";
import type { StorageFile } from "../storage-api";
import { STORAGE_PROVIDER_COLOURS } from "./provider-looks";
import { storageFileIcons, storageFileKind } from "./storage-file-kind";

/**
 * The tiles take these props too, so that a list can show either form.
 */
export interface StorageItemProps {
  file: StorageFile;
  /** Goes into a folder, or shows a file. */
  onOpen: (file: StorageFile) => void;
}

export function StorageFileRow({ file, onOpen }: StorageItemProps) {
  const { t } = useTranslation("storage");
  const { name, provider, modified_at, size_bytes, web_url } = file;
  const kind = storageFileKind(file);
  const Icon = storageFileIcons[kind];
  // Folders get neither size nor download. A file's size may be null, which leaves its cell empty,
  // but a size of 0 still reaches FileSize, because the test is against null and not for truth.
  const isFile = kind !== "folder";
  // The date and size cells are there even when empty, and their fixed widths keep the columns in
  // line from row to row. On narrower screens the size goes first, below the lg width, and the
  // date below md.
  return (
    <ListRow
      title={name}
      aria-label={t(isFile ? "preview.open" : "list.open", { name })}
      onClick={singlePress(() => onOpen(file))}
      stripe={
        <SourceMark label={t(`providers.${provider}`)} className={STORAGE_PROVIDER_COLOURS[provider]} />
      }
      leading={<Icon className="size-5 text-faint" strokeWidth={1.5} />}
      meta={
        <span className="flex gap-4">
          <span className="w-24 max-md:hidden">{formatPastDate(modified_at ?? "")}</span>
          <bdi className="w-20 max-lg:hidden">
            {isFile && size_bytes !== null && <FileSize bytes={size_bytes} />}
          </bdi>
        </span>
      }
      actions={
        <>
          {isFile && !opensOnlyInDrive(file) && <DownloadButton file={file} />}
          {web_url && (
            <OutsideLink
              href={web_url}
              aria-label={t("list.openLink", { provider: t(`providers.${provider}`) })}
              className={buttonVariants({ variant: "ghost", size: "icon-sm", className: "text-muted" })}
            >
              <ExternalLink aria-hidden />
            </OutsideLink>
          )}
        </>
      }
      className="pointer-coarse:pe-20"
    />
  );
}

/**
 * A component of its own, so that the download hooks run only for rows that offer one. The busy
 * state is asked for by file, not kept here.
 */
function DownloadButton({ file }: Pick<StorageItemProps, "file">) {
  const { t } = useTranslation("storage");
  const download = useStorageDownload();
  return (
    <IconButton
      icon={Download}
      label={t("list.download", { name: file.name })}
      variant="ghost"
      size="icon-sm"
      className="text-muted"
      busy={useIsDownloading(file)}
      onClick={() => void download(file)}
    />
  );
}
