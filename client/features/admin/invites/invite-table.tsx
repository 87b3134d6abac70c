/*
 * Lays out invite codes as a table with one row per code, keyed by the code itself. Headings come
 * from one list of columns, and two width templates size them, one for wide and one for narrow
 * containers. The rows arrive with their status already worked out.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Table, TableBody, TableColumn, TableHead } from "~/client/ui/table";
import { InviteRow } from "./invite-row";
import type { InviteRowProps } from "./invite-row-menu";

/**
 * The order here has to match the cells of a row and the tracks of both width templates. Hidden
 * headings are still read out by screen readers.
 */
const columns = [
  { key: "details", isHidden: true },
  { key: "code" },
  { key: "for" },
  { key: "uses" },
  { key: "expires" },
  { key: "status" },
  { key: "created", className: "text-end" },
  { key: "actions", isHidden: true },
] as const;

/**
 * Eight tracks for eight columns: the repeat stands for uses, expires and status.
 */
const widths = "1rem 6.5rem minmax(0,1fr) repeat(3,calc(12.5% - 1rem)) calc(25% - 3rem) 2rem";
/**
 * Has to stay one literal string, as Tailwind finds its classes by scanning the source.
 */
const narrowWidthsClass = "*:@max-4xl:[--columns:1rem_6rem_minmax(0,1fr)_3rem_6rem_6.75rem_6rem_2rem]";

export function InviteTable({ rows }: { rows: InviteRowProps[] }) {
  const { t } = useTranslation("admin");
  return (
    <Table tabIndex={-1} columns={widths} className={`outline-none ${narrowWidthsClass}`}>
      <TableHead>
        {columns.map(({ key, ...column }) => (
          <TableColumn key={key} className={"className" in column ? column.className : ""}>
            <span className={"isHidden" in column ? "sr-only" : ""}>{t(`invites.columns.${key}`)}</span>
          </TableColumn>
        ))}
      </TableHead>
      <TableBody>
        {rows.map((row) => (
          <InviteRow key={row.invite.code} {...row} />
        ))}
      </TableBody>
    </Table>
  );
}
