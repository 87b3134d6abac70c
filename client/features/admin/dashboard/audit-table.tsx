/*
 * Draws the rows of an audit trail as a table of time, actor, action, target and detail, or one
 * message in its place when there are no rows. The rows come in as a prop and are drawn in the
 * order given, without sorting, so whoever passes them decides which stands first. Times and
 * details go through their own formatters, and the rest is shown as stored.
 */
import { formatShortDateTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { BreakableName } from "~/client/ui/breakable-name";
import { EmptyMessage } from "~/client/ui/empty-state";
import { Table, TableBody, TableCell, TableColumn, TableHead, TableRow } from "~/client/ui/table";
import type { AuditEntry } from "../endpoints/dashboard";
import { Section } from "../parts/section";
import { auditDetailText } from "./audit-detail";

/** Who of the staff did what, the newest first. */
export function AuditTable({ rows }: { rows: AuditEntry[] }) {
  const { t } = useTranslation("admin");
  // The action is split after each dot or underscore, and the lookbehind leaves that mark with the
  // word before it: "user.ban_added" gives "user.", "ban_" and "added", which joined again are the
  // same name. The bdi elements keep right-to-left text in a value from reordering what stands
  // around it. An entry without an address shows a dash, while one without a target leaves its
  // cell empty.
  return (
    <Section title={t("dashboard.audit.title")}>
      {rows.length === 0 ? (
        <EmptyMessage title={t("dashboard.audit.empty")} />
      ) : (
        <Table
          columns="7rem minmax(0,1.15fr) minmax(0,1fr) calc(25% - 1rem) 25%"
          className="max-lg:[--columns:7rem_minmax(0,1.5fr)_7.5rem_minmax(0,1.4fr)_minmax(0,0.8fr)]! [&_td]:whitespace-normal [&_td]:py-1.5 [&_td]:wrap-anywhere"
        >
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
                <TableCell>{entry.actor_email ? <bdi>{entry.actor_email}</bdi> : "—"}</TableCell>
                <TableCell className="font-mono text-subtitle">
                  <code>
                    <BreakableName words={entry.action.split(/(?<=[._])/)} />
                  </code>
                </TableCell>
                <TableCell className="text-muted">
                  <bdi>{entry.target}</bdi>
                </TableCell>
                <TableCell className="text-muted text-xs">
                  <bdi>{auditDetailText(entry)}</bdi>
                </TableCell>
              </TableRow>
            ))}
          </TableBody>
        </Table>
      )}
    </Section>
  );
}
