import { useTranslation } from "~/client/i18n/use-translation";
import { Table, TableBody, TableColumn, TableHead } from "~/client/ui/table";
import { useKeptFocus } from "~/client/ui/use-kept-focus";
import { InviteRow, type InviteRowProps } from "./invite-row";

/** Where there is less room, fewer columns tell of a code. */
const inviteColumns = [
  { key: "details", isHidden: true },
  { key: "code" },
  { key: "for", className: "@max-2xl:hidden" },
  { key: "uses" },
  { key: "expires", className: "@max-2xl:hidden" },
  { key: "status" },
  { key: "created", className: "text-end @max-2xl:hidden" },
  { key: "actions", isHidden: true },
] as const;

const widths = "1rem 6.5rem minmax(0,1fr) repeat(3,calc(12.5% - 1rem)) calc(25% - 3rem) 2rem";
const narrowWidths = [
  "@max-4xl:[--columns:1rem_6rem_minmax(0,1fr)_3rem_6rem_6.75rem_6rem_2rem]!",
  "@max-2xl:[--columns:1rem_minmax(0,1fr)_3rem_6rem_2rem]!",
].join(" ");

export function InviteTable({ rows }: { rows: InviteRowProps[] }) {
  const { t } = useTranslation("admin");
  const keptFocus = useKeptFocus<HTMLTableElement>();
  return (
    <div className="@container">
      <Table {...keptFocus} columns={widths} className={`outline-none ${narrowWidths}`}>
        <TableHead>
          {inviteColumns.map(({ key, ...column }) => (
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
    </div>
  );
}
