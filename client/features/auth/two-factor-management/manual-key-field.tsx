/*
 * Shows the key of an authenticator set-up as text beside a copy button, and reports how the
 * copying went. A success swaps the icon and fills a status line for screen readers, while a
 * failure shows an alert.
 */
import { Check, Copy } from "lucide-react";
import { useId } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { useCopyToClipboard } from "~/client/ui/copy-to-clipboard";
import { IconButton } from "~/client/ui/icon-button";

/** The authenticator's secret for those who type it, in groups of four. */
export function ManualKeyField({ secret }: { secret: string }) {
  const { t } = useTranslation("auth");
  const { status, copy } = useCopyToClipboard();
  const labelId = useId();
  // The key is grouped for display only: "ABCDEFGHIJ" is shown as "ABCD EFGH IJ", and the button
  // still copies it without spaces. The fixed left-to-right direction keeps the groups in order in
  // right-to-left languages.
  return (
    <section aria-labelledby={labelId} className="flex flex-col gap-2">
      <p id={labelId} className="text-muted text-subtitle">
        {t("twoFactorSetup.manualKeyLabel")}
      </p>
      <div
        dir="ltr"
        className="flex items-center justify-between gap-2 rounded-lg border border-border-default bg-surface-inset py-1.5 pr-1.5 pl-4"
      >
        <code translate="no" className="select-all font-mono text-sm">
          {secret.match(/.{1,4}/g)?.join(" ")}
        </code>
        <IconButton
          icon={status === "copied" ? Check : Copy}
          label={t("twoFactorSetup.copyKey")}
          variant="ghost"
          size="icon-md"
          className="text-muted"
          onClick={() => void copy(secret)}
        />
      </div>
      <p role="status" className="sr-only">
        {status === "copied" && t("twoFactorSetup.keyCopied")}
      </p>
      <FormAlert message={status === "failed" ? t("twoFactorSetup.copyKeyFailed") : null} />
    </section>
  );
}
