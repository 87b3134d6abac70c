/*
 * Lists the exports made for legal cases in a section with a count and a badge. The section and
 * the list inside it call the same query hook, so the heading is there at once while the body goes
 * from a placeholder or an error to the table. Each row hands its export on to ExportState and
 * decides whether it may be downloaded there.
 */
import { ShieldUser } from "lucide-react";
import { useMe } from "~/client/api/me";
import { formatNumber, formatShortDate, formatTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { dateKey } from "~/client/shared/times";
import { useMinute } from "~/client/shared/use-minute";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { StatusBadge } from "~/client/ui/status-badge";
import { Table, TableBody, TableCell, TableRow } from "~/client/ui/table";
import type { AdminExport } from "../endpoints/exports";
import { Section } from "../parts/section";
import { ExportState } from "./export-state";
import { useLegalCaseExports } from "./use-exports";

/** Whose data was handed out for a legal case. Only owners see it. */
export function LegalExportsList() {
  const { t } = useTranslation("admin");
  // While nothing has loaded, `items` is undefined and the section gets no count. An empty list is
  // truthy in JavaScript, so it does show its zero.
  const { data: items } = useLegalCaseExports();
  return (
    <Section
      title={t("exports.legalList")}
      count={items && formatNumber(items.length)}
      action={
        <StatusBadge tone="accent" icon={ShieldUser}>
          {t("exports.ownerOnly")}
        </StatusBadge>
      }
    >
      <LegalExports />
    </Section>
  );
}

function LegalExports() {
  const { t } = useTranslation("admin");
  const { data: items, isError, refetch } = useLegalCaseExports();
  // Items are checked before the error: a list that is already here stays on screen even if asking
  // for it again fails. The error with its retry appears only when there is nothing to show.
  if (!items) {
    return isError ? (
      <LoadError onRetry={() => void refetch()} />
    ) : (
      <ListPlaceholder label={t("exports.legalList")} rows={1} lines={1} />
    );
  }
  if (items.length === 0) return <p className="border-border-default border-t py-2 text-faint text-sm">—</p>;
  // The four widths belong to the four cells of LegalExportRow, in that order, and their shares
  // add up to 100%. A cell added there needs a width here.
  return (
    <Table
      aria-label={t("exports.legalList")}
      columns="calc(37.5% - 1rem) calc(25% - 1rem) calc(12.5% - 1rem) 25%"
      className="border-border-default border-t"
    >
      <TableBody>
        {items.map((item) => (
          <LegalExportRow key={item.id} item={item} />
        ))}
      </TableBody>
    </Table>
  );
}

function LegalExportRow({ item }: { item: AdminExport }) {
  const { t } = useTranslation("admin");
  // A request with the same dateKey as this moment is shown by its time, any other by its short
  // date.
  const now = useMinute();
  // Only the one who requested an export gets the button. Until `me` is loaded there is no address
  // to match, so the row starts out with plain text.
  const { data: me } = useMe();
  const { reason, account_email, requested_at, requested_by_email } = item;
  return (
    <TableRow>
      <TableCell className="whitespace-normal font-mono text-subtitle wrap-anywhere">
        <bdi dir="ltr">{reason || "—"}</bdi>
      </TableCell>
      <TableCell className="whitespace-normal text-muted wrap-anywhere">
        <bdi>{account_email || "—"}</bdi>
      </TableCell>
      <TableCell className="text-muted tabular-nums">
        {dateKey(new Date(requested_at)) === dateKey(new Date(now))
          ? t("exports.today", { time: formatTime(requested_at) })
          : formatShortDate(requested_at)}
      </TableCell>
      <TableCell>
        <ExportState item={item} canDownload={requested_by_email === me?.email} />
      </TableCell>
    </TableRow>
  );
}
