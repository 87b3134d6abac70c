/*
 * Draws all accounts in one table without pages, and keeps that affordable by cutting the rows
 * into blocks. AccountsTable settles the headings and column widths, then hands each slice with
 * the remaining props to AccountRows, which draws the text at once and the buttons after
 * watchSight has reported. Presses go up through onDelete and onExport; nothing is deleted or
 * exported here. Widths, headings and cells each test whether exported is empty and have to agree,
 * or cells end up under the wrong heading.
 */
import { FileDown, Scale, Trash2 } from "lucide-react";
import { memo, useEffect, useRef, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "~/client/ui/badge";
import { EmptyMessage } from "~/client/ui/empty-state";
import { IconButton } from "~/client/ui/icon-button";
import {
  Table,
  TableActions,
  TableBody,
  TableCell,
  TableColumn,
  TableHead,
  TableRow,
} from "~/client/ui/table";
import { watchSight } from "~/client/ui/watch-sight";
import type { AdminAccount } from "../endpoints/accounts";
import { SupportExportCell } from "../exports/support-export-cell";
import type { ExportTarget } from "../exports/use-export-form";

/**
 * What a block needs besides its rows. AccountsTable passes these on by spreading them, so a
 * member added here reaches AccountRows without further wiring.
 */
interface RowProps {
  onDelete: (account: AdminAccount) => void;
  /**
   * The kind goes along with the account: "support" from the first button, "legal" from the one
   * that is drawn for isOwner alone.
   */
  onExport: (target: ExportTarget) => void;
  /** Whether data may be handed out for a legal case as well. */
  isOwner: boolean;
  /** Whose data the support has just asked for. While there are any, a column tells of it. */
  exported: ReadonlySet<string>;
}

interface AccountsTableProps extends RowProps {
  rows: AdminAccount[];
}

/**
 * Email, name and verified, which take 75% less 3rem together. The last column gets 25%; while
 * there are exports, it shrinks to 6rem and the export column takes what remains.
 */
const columns = "calc(37.5% - 1rem) calc(25% - 1rem) calc(12.5% - 1rem)";

/** Everybody in one list, however many they are: the browser's own search finds them. */
export const AccountsTable = memo(function AccountsTable({ rows, ...row }: AccountsTableProps) {
  const { t } = useTranslation("admin");
  const hasExports = row.exported.size > 0;
  if (rows.length === 0) return <EmptyMessage title={t("accounts.empty")} />;
  return (
    <Table
      tabIndex={-1}
      columns={`${columns} ${hasExports ? "minmax(0,1fr) 6rem" : "25%"}`}
      className="outline-none"
    >
      <TableHead>
        <TableColumn>{t("accounts.email")}</TableColumn>
        <TableColumn>{t("accounts.name")}</TableColumn>
        <TableColumn className="overflow-visible">{t("accounts.verified")}</TableColumn>
        {hasExports && <TableColumn>{t("exports.column")}</TableColumn>}
        <TableColumn>
          <span className="sr-only">{t("accounts.actions")}</span>
        </TableColumn>
      </TableHead>
      {blockStarts(rows.length).map((start) => (
        <AccountRows key={start} rows={rows.slice(start, start + blockLength)} {...row} />
      ))}
    </Table>
  );
});

/**
 * One watcher serves 50 rows. Smaller blocks would mean more watchers, larger ones more buttons
 * drawn in one go.
 */
const blockLength = 50;
const drawnAheadPx = 1000;

/**
 * Gives the index at which each block begins: 120 accounts make ceil(120 / 50) = 3 blocks,
 * starting at 0, 50 and 100, and the last slice holds the remaining 20. The index is also the
 * block's key, so a block keeps its state when the accounts in it change.
 */
const blockStarts = (count: number) =>
  Array.from({ length: Math.ceil(count / blockLength) }, (_, block) => block * blockLength);

/** Some of the rows. Their buttons, which take longer than all the text, are drawn when they come near. */
function AccountRows({ rows, onDelete, onExport, isOwner, exported }: AccountsTableProps) {
  const { t } = useTranslation("admin");
  const body = useRef<HTMLTableSectionElement>(null);
  // Goes from false to true and never back, so buttons once drawn stay when the block is scrolled
  // away. Rows of admins get none even then.
  const [isNear, setNear] = useState(false);
  useEffect(() => {
    // What watchSight returns is handed to React as the effect's cleanup. The empty dependency
    // list starts the watch once for each mounted block.
    if (body.current) return watchSight(body.current, () => setNear(true), drawnAheadPx);
  }, []);
  // Both words are looked up once for the block instead of once for each row.
  const verified = t("accounts.verified");
  const unverified = t("accounts.unverified");
  return (
    <TableBody ref={body} className="not-last:[&>:last-child]:after:block!">
      {rows.map((account) => (
        <TableRow key={account.id}>
          <TableCell className={`whitespace-normal wrap-anywhere ${foreignClass}`}>
            {account.admin ? <StaffEmail email={account.email} /> : account.email}
          </TableCell>
          <TableCell
            className={`${foreignClass} ${account.display_name ? "text-muted" : "text-faint stacked:hidden"}`}
          >
            {account.display_name ?? "—"}
          </TableCell>
          <TableCell
            className={`overflow-visible ${account.email_verified ? "text-muted" : "text-feed-status-awaiting-text"}`}
          >
            {account.email_verified ? verified : unverified}
          </TableCell>
          {exported.size > 0 && (
            <TableCell className={`text-faint ${exported.has(account.id) ? "" : "stacked:hidden"}`}>
              {exported.has(account.id) ? <SupportExportCell accountId={account.id} /> : "—"}
            </TableCell>
          )}
          {isNear && !account.admin && (
            <TableActions>
              <IconButton
                icon={FileDown}
                label={t("exports.supportAction", { email: account.email })}
                variant="ghost"
                size="icon-sm"
                className="text-muted"
                onClick={() => onExport({ account, kind: "support" })}
              />
              {isOwner && (
                <IconButton
                  icon={Scale}
                  label={t("exports.legalAction", { email: account.email })}
                  variant="ghost"
                  size="icon-sm"
                  className="text-muted"
                  onClick={() => onExport({ account, kind: "legal" })}
                />
              )}
              <IconButton
                icon={Trash2}
                label={t("accounts.deleteLabel", { email: account.email })}
                variant="ghost"
                size="icon-sm"
                className="text-muted hover:text-danger-text"
                onClick={() => onDelete(account)}
              />
            </TableActions>
          )}
        </TableRow>
      ))}
    </TableBody>
  );
}

/** Runs in its own direction and stands where the page's lines begin, without an element of its own. */
const foreignClass = "[unicode-bidi:plaintext] ltr:text-left rtl:text-right";

/**
 * Used for accounts with admin set, the same ones that AccountRows leaves without buttons. The
 * badge wraps below a long address instead of widening the column.
 */
function StaffEmail({ email }: Pick<AdminAccount, "email">) {
  const { t } = useTranslation("admin");
  return (
    <span className="inline-flex flex-wrap items-center gap-x-2">
      {email}
      <Badge variant="secondary">{t("accounts.admin")}</Badge>
    </span>
  );
}
