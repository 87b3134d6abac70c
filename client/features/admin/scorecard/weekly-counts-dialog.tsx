/*
 * Shows the plain counts behind one kind's row: a line for each week and one for the total. A
 * single list of columns drives the header, the cells and the grid's template, so they stay in
 * step.
 */
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { TitledDialog } from "~/client/ui/dialog";
import { Table, TableBody, TableCell, TableColumn, TableHead, TableRow } from "~/client/ui/table";
import type { CardCounts } from "../endpoints/scorecard";
import { type KindCounts, weekLabel } from "./card-rates";
import { useKindName } from "./kind-names";
import { SCORECARD_OUTCOMES } from "./scorecard-looks";

/**
 * The two counts at the front are not outcomes, and the template below gives them widths of their
 * own. Anything added before the outcomes needs its width there too.
 */
const WEEKLY_COUNT_COLUMNS = ["created", "delivered", ...SCORECARD_OUTCOMES] as const;

interface WeeklyCountsDialogProps {
  counts: KindCounts;
  /**
   * The dialog has no flag for being open, so its owner closes it by no longer rendering it.
   */
  onClose: () => void;
}

/** The figures behind a kind's lines and bar. */
export function WeeklyCountsDialog({ counts: { kind, total, by_week }, onClose }: WeeklyCountsDialogProps) {
  const { t } = useTranslation("admin");
  const kindName = useKindName();
  // The template names the widths for week, created and delivered and repeats one for the rest: 11
  // columns less 2 make 9 outcomes, 12 tracks in all with the week.
  return (
    <TitledDialog
      title={t("scorecard.dialog.title", { kind: kindName(kind) })}
      description={t("scorecard.dialog.description")}
      onClose={onClose}
      className="max-w-6xl"
    >
      <Table
        columns={`3.5rem minmax(0,1fr) minmax(0,1.2fr) repeat(${WEEKLY_COUNT_COLUMNS.length - 2},minmax(0,1fr))`}
        className="-mx-3 w-auto overflow-x-auto px-3 not-stacked:*:min-w-264 not-stacked:[&_:is(td,th)]:not-first:text-end"
      >
        <TableHead className="h-auto items-end bg-transparent py-1.5 backdrop-blur-none">
          <TableColumn>{t("scorecard.dialog.week")}</TableColumn>
          {WEEKLY_COUNT_COLUMNS.map((column) => (
            <TableColumn key={column} className="whitespace-normal">
              {t(`scorecard.counts.${column}`)}
            </TableColumn>
          ))}
        </TableHead>
        <TableBody>
          {by_week.map((week) => (
            <CountsRow key={week.week} name={weekLabel(week.week)} counts={week} />
          ))}
          <CountsRow name={t("scorecard.total")} counts={total} className="font-medium" />
        </TableBody>
      </Table>
    </TitledDialog>
  );
}

interface CountsRowProps {
  name: string;
  /**
   * A week's counts and the total both fit, which lets the last line use the same row.
   */
  counts: CardCounts;
  className?: string;
}

/**
 * Zeros are written out but faint, so that the weeks with cards stand out. Each cell also carries
 * its column's name as a label.
 */
function CountsRow({ name, counts, className }: CountsRowProps) {
  const { t } = useTranslation("admin");
  return (
    <TableRow className={className}>
      <TableCell>{name}</TableCell>
      {WEEKLY_COUNT_COLUMNS.map((column) => (
        <TableCell
          key={column}
          label={t(`scorecard.counts.${column}`)}
          className={counts[column] === 0 ? "text-faint" : undefined}
        >
          {formatNumber(counts[column])}
        </TableCell>
      ))}
    </TableRow>
  );
}
