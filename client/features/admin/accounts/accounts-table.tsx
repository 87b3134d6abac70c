import { Trash2 } from "lucide-react";
import { memo } from "react";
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
import { useKeptFocus } from "~/client/ui/use-kept-focus";
import type { AdminAccount } from "../endpoints/accounts";

interface AccountsTableProps {
  rows: AdminAccount[];
  onDelete: (account: AdminAccount) => void;
}

/** Everybody in one list, however many they are: the browser's own search finds them. */
export const AccountsTable = memo(function AccountsTable({ rows, onDelete }: AccountsTableProps) {
  const { t } = useTranslation("admin");
  const keptFocus = useKeptFocus<HTMLTableElement>();
  if (rows.length === 0) return <EmptyMessage title={t("accounts.empty")} />;
  return (
    <Table
      {...keptFocus}
      columns="calc(37.5% - 1rem) calc(25% - 1rem) calc(12.5% - 1rem) 25%"
      className="outline-none max-md:*:min-w-200"
    >
      <TableHead>
        <TableColumn>{t("accounts.email")}</TableColumn>
        <TableColumn>{t("accounts.name")}</TableColumn>
        <TableColumn>{t("accounts.verified")}</TableColumn>
        <TableColumn>
          <span className="sr-only">{t("accounts.actions")}</span>
        </TableColumn>
      </TableHead>
      <TableBody>
        {rows.map((account) => (
          <AccountRow key={account.id} account={account} onDelete={onDelete} />
        ))}
      </TableBody>
    </Table>
  );
});

interface AccountRowProps extends Pick<AccountsTableProps, "onDelete"> {
  account: AdminAccount;
}

function AccountRow({ account, onDelete }: AccountRowProps) {
  const { t } = useTranslation("admin");
  const { email, display_name, email_verified, admin } = account;
  return (
    <TableRow>
      <TableCell className="whitespace-normal wrap-anywhere">
        <bdi>{email}</bdi>
        {admin && (
          <Badge variant="secondary" className="ms-2 align-middle">
            {t("accounts.admin")}
          </Badge>
        )}
      </TableCell>
      <TableCell className={display_name ? "text-muted" : "text-faint"}>
        <bdi>{display_name ?? "—"}</bdi>
      </TableCell>
      <TableCell className={email_verified ? "text-muted" : "text-feed-status-awaiting-text"}>
        {t(email_verified ? "accounts.verified" : "accounts.unverified")}
      </TableCell>
      {!admin && (
        <TableActions>
          <IconButton
            icon={Trash2}
            label={t("accounts.deleteLabel", { email })}
            variant="ghost"
            size="icon-sm"
            className="text-muted hover:text-danger-text"
            onClick={() => onDelete(account)}
          />
        </TableActions>
      )}
    </TableRow>
  );
}
