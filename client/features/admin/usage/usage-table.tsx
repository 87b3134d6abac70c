/*
 * Renders usage rows as a titled table, whatever they're grouped by. The caller supplies the
 * heading of the first column, the way a key is displayed and the money format; the remaining
 * columns are the same for each grouping. Without rows, a short text takes the table's place.
 */
import type { ReactNode } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Table, TableBody, TableCell, TableColumn, TableHead, TableRow } from "~/client/ui/table";
import type { UsageRow } from "../endpoints/usage";
import { Section } from "../parts/section";

interface UsageTableProps {
  title: string;
  keyLabel: string;
  rows: UsageRow[];
  /**
   * Affects the display only. The raw key still identifies the row to React, so keys must be
   * unique within one table, while two of them may well be rendered alike.
   */
  renderKey: (key: string) => ReactNode;
  /**
   * Takes dollars, as the rows carry them, and returns finished text in the currency on show.
   */
  money: (usd: number) => string;
}

/** What was used and what it cost, by one thing or another. */
export function UsageTable({ title, keyLabel, rows, renderKey, money }: UsageTableProps) {
  // The column template, the headings and the cells must stay in step: one wide track for the key,
  // a narrow one for the calls and four equal ones make six, matching six headings and six cells
  // per row. A new column therefore needs a change in all three places, and its cell repeats the
  // heading as its label, as the others after the first do.
  const { t } = useTranslation("admin");
  return (
    <Section title={title}>
      {rows.length === 0 ? (
        <p className="border-border-default border-t py-3 text-muted text-sm">{t("usage.empty")}</p>
      ) : (
        <Table
          columns="minmax(0,2fr) minmax(0,0.7fr) repeat(4,minmax(0,1fr))"
          className="not-stacked:[&_:is(td,th)]:not-first:text-end"
        >
          <TableHead>
            <TableColumn>{keyLabel}</TableColumn>
            <TableColumn>{t("usage.calls")}</TableColumn>
            <TableColumn>{t("usage.input")}</TableColumn>
            <TableColumn>{t("usage.output")}</TableColumn>
            <TableColumn>{t("usage.cacheRead")}</TableColumn>
            <TableColumn>{t("usage.cost")}</TableColumn>
          </TableHead>
          <TableBody>
            {rows.map((row) => (
              <TableRow key={row.key}>
                <TableCell className="whitespace-normal wrap-anywhere">
                  <bdi>{renderKey(row.key)}</bdi>
                </TableCell>
                <TableCell label={t("usage.calls")} className="text-muted">
                  {formatNumber(row.calls)}
                </TableCell>
                <TableCell label={t("usage.input")} className="text-muted">
                  {formatNumber(row.input_tokens)}
                </TableCell>
                <TableCell label={t("usage.output")} className="text-muted">
                  {formatNumber(row.output_tokens)}
                </TableCell>
                <TableCell label={t("usage.cacheRead")} className="text-muted">
                  {formatNumber(row.cache_read_tokens)}
                </TableCell>
                <TableCell label={t("usage.cost")}>{money(row.cost_usd)}</TableCell>
              </TableRow>
            ))}
          </TableBody>
        </Table>
      )}
    </Section>
  );
}
