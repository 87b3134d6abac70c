/*
 * Turns the status of one export into text or a button. A status other than "ready" is looked up
 * in a table that gives its wording and colour. A ready export gets a text with the hours left, or
 * a plain one if it has no expiry, and that text becomes a download button where the caller allows
 * it. The press goes to the shared download hook, which also tells the button whether this item is
 * being saved.
 */
import { Download } from "lucide-react";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { hoursUntil } from "~/client/shared/times";
import { useMinute } from "~/client/shared/use-minute";
import { Button } from "~/client/ui/button";
import type { AdminExport } from "../endpoints/exports";
import { useExportDownloads } from "./use-export-download";

interface StateLook {
  key: KeyIn<"admin">;
  className: string;
}

/**
 * Two statuses may share one wording: "pending_confirm" reads just like "building". "ready" has no
 * entry, because it is handled apart.
 */
const looks = new Map<string, StateLook>([
  ["building", { key: "exports.building", className: "text-muted" }],
  ["pending_confirm", { key: "exports.building", className: "text-muted" }],
  ["failed", { key: "exports.failed", className: "text-danger-text" }],
  ["expired", { key: "exports.ended.expired", className: "text-faint" }],
  ["deleted", { key: "exports.ended.deleted", className: "text-faint" }],
  ["cancelled", { key: "exports.ended.cancelled", className: "text-faint" }],
]);

interface ExportStateProps {
  item: AdminExport;
  /** Whether it may be saved here once it is ready. */
  canDownload: boolean;
}

/** Where an export stands. One that is ready is saved by a press. */
export function ExportState({ item, canDownload }: ExportStateProps) {
  const { t } = useTranslation("admin");
  const now = useMinute();
  const { download, isUnderWay } = useExportDownloads();
  const { status, expires_at } = item;
  if (status !== "ready") {
    // The map is keyed by plain strings, so a status without an entry gives undefined and nothing
    // is rendered for it.
    const look = looks.get(status);
    return look && <span className={look.className}>{t(look.key)}</span>;
  }
  const text = expires_at
    ? t("exports.readyFor", { count: hoursUntil(expires_at, now) })
    : t("exports.ready");
  // Whoever may not save the file still learns that it is ready and for how long.
  if (!canDownload) return <span className="text-muted">{text}</span>;
  return (
    <Button
      variant="link"
      size="sm"
      className="-ms-1 h-7 gap-1.5 px-1 text-sm tabular-nums [&_svg:not([class*='size-'])]:size-3.5"
      busy={isUnderWay(item)}
      onClick={() => download(item)}
    >
      <Download aria-hidden />
      {text}
      <span className="sr-only">{t("exports.download")}</span>
    </Button>
  );
}
