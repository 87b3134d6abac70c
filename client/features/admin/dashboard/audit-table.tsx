import { formatShortDateTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { EmptyMessage } from "~/client/ui/empty-state";
import { ForeignText } from "~/client/ui/foreign-text";
import { Table, TableBody, TableCell, TableColumn, TableHead, TableRow } from "~/client/ui/table";
import type { AuditEntry } from "../endpoints/dashboard";
import { Section } from "../parts/section";
import { auditDetailText } from "./audit-detail";

/** Who of the staff did what, the newest first. */
export function AuditTable({ rows }: { rows: AuditEntry[] }) {
  const { t } = useTranslation("admin");
  return (
    <Section title={t("dashboard.audit.title")}>
      {rows.length === 0 ? (
        <EmptyMessage title={t("dashboard.audit.empty")} />
      ) : (
        <Table columns="7.5rem minmax(11rem,1.15fr) minmax(8rem,1fr) minmax(13rem,25%) minmax(10rem,calc(25% - 0.5rem))">
          <TableHead>
            <TableColumn>{t("dashboard.audit.when")}</TableColumn>
            <TableColumn>{t("dashboard.audit.who")}</TableColumn>
            <TableColumn>{t("dashboard.audit.what")}</TableColumn>
            <TableColumn>{t("dashboard.audit.target")}</TableColumn>
            <TableColumn>{t("dashboard.audit.detail")}</TableColumn>
          </TableHead>
          <TableBody>
            {rows.map((entry) => (
              <TableRow key={entry.id}>
                <TableCell className="text-muted tabular-nums">{formatShortDateTime(entry.at)}</TableCell>
                <TableCell>
                  {entry.actor_email ? <ForeignText>{entry.actor_email}</ForeignText> : "—"}
                </TableCell>
                <TableCell className="font-mono text-subtitle">
                  <code>{entry.action}</code>
                </TableCell>
                <TableCell className="text-muted">
                  <ForeignText>{entry.target}</ForeignText>
                </TableCell>
                <TableCell className="text-muted text-xs">
                  <ForeignText>{auditDetailText(entry)}</ForeignText>
                </TableCell>
              </TableRow>
            ))}
          </TableBody>
        </Table>
      )}
    </Section>
  );
}
