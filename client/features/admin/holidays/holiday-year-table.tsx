/*
 * Shows the holidays of one year as a table, with the reckoned days beside the announced ones. The
 * two actions of a row take different paths: editing hands the row up through onEdit, as the
 * dialog belongs to the list, while withdrawing an announcement is a mutation of the row itself.
 * The table keeps no copy of the rows, so what it shows changes only with the rows it is given.
 */
import { Pencil, Undo2 } from "lucide-react";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { formatCalendarRange, formatIsoDate, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { IconButton } from "~/client/ui/icon-button";
import { StatusBadge } from "~/client/ui/status-badge";
import { singlePress } from "~/client/ui/stray-presses";
import {
  Table,
  TableActions,
  TableBody,
  TableCell,
  TableColumn,
  TableHead,
  TableRow,
} from "~/client/ui/table";
import { type Holiday, type HolidayDays, useUnconfirmHolidayMutation } from "../endpoints/holidays";
import { Section } from "../parts/section";
import { holidayRowKey } from "./holiday-rows";
import { useHolidayName } from "./use-holiday-name";

/**
 * Each name is also the end of a translation key under "holidays.columns". With the column of
 * actions, whose heading is for screen readers only, they make six, as many as the widths given to
 * the table. The cells of HolidayRow follow the same order, so a new column has to be added in all
 * three places.
 */
const columns = ["holiday", "expected", "announced", "status", "source"] as const;

const daysText = ({ first_day, last_day }: HolidayDays) => formatCalendarRange(first_day, last_day);

interface HolidayYearTableProps {
  year: number;
  rows: Holiday[];
  /**
   * Gets the whole row, because the editor takes its first values from it.
   */
  onEdit: (holiday: Holiday) => void;
}

export function HolidayYearTable({ year, rows, onEdit }: HolidayYearTableProps) {
  const { t } = useTranslation("admin");
  // Both the visible heading and the table's accessible name, which tells the tables of several
  // years apart.
  const title = t("holidays.yearTitle", { year });
  return (
    <Section title={title}>
      <Table
        tabIndex={-1}
        aria-label={title}
        columns="calc(24.5% - 1rem) calc(12.5% - 1rem) calc(15.5% - 1rem) calc(15% - 1rem) minmax(0,1fr) 4rem"
        className="outline-none"
      >
        <TableHead>
          {columns.map((column) => (
            <TableColumn key={column}>{t(`holidays.columns.${column}`)}</TableColumn>
          ))}
          <TableColumn>
            <span className="sr-only">{t("holidays.columns.actions")}</span>
          </TableColumn>
        </TableHead>
        <TableBody>
          {rows.map((row) => (
            <HolidayRow key={holidayRowKey(row)} row={row} onEdit={onEdit} />
          ))}
        </TableBody>
      </Table>
    </Section>
  );
}

/**
 * A component for each row gives each its own mutation, so withdrawing one announcement makes only
 * that row's button busy.
 */
function HolidayRow({ row, onEdit }: { row: Holiday; onEdit: (holiday: Holiday) => void }) {
  const { t } = useTranslation("admin");
  const nameOf = useHolidayName();
  const { holiday, year, islamic, expected, confirmed, changed, checking } = row;
  // Goes into the labels of the buttons too, together with the year. They show nothing but an
  // icon, and would otherwise sound alike in every row.
  const name = nameOf(holiday);
  // The message is worded from the service's answer and not from the row. A failure is shown as a
  // notice, and the row stays as it is.
  const { mutate: withdraw, isPending } = useUnconfirmHolidayMutation({
    mutation: {
      onSuccess: (answer) =>
        toast.success(t("holidays.withdrawn", { name: nameOf(answer.holiday), year: answer.year })),
      onError: (error) => void showFailure(error),
    },
  });
  // Whether `confirmed` is set settles several things at once: the announced days or the words in
  // their place, the status, and whether there is anything to withdraw. A row without an
  // announcement offers editing alone. The badges for `changed` and `checking` don't depend on it
  // or on each other, so both may stand beside the status.
  return (
    <TableRow className="py-1.5">
      <TableCell className="whitespace-normal">
        {name}
        {islamic && <span className="block text-faint text-xs">{t("holidays.moon")}</span>}
      </TableCell>
      <TableCell label={t("holidays.columns.expected")} className="text-muted tabular-nums">
        {daysText(expected)}
      </TableCell>
      <TableCell
        label={t("holidays.columns.announced")}
        className={confirmed ? "tabular-nums" : "whitespace-normal text-faint"}
      >
        {confirmed ? daysText(confirmed) : t("holidays.notAnnounced")}
      </TableCell>
      <TableCell className="flex flex-wrap items-center gap-x-2 gap-y-1 text-muted">
        <span className="stacked:hidden">
          {t(confirmed ? "holidays.states.confirmed" : "holidays.states.expected")}
        </span>
        {changed && <StatusBadge tone="await">{t("holidays.states.changed")}</StatusBadge>}
        {checking && <StatusBadge tone="run">{t("holidays.states.checking")}</StatusBadge>}
      </TableCell>
      <TableCell className="whitespace-normal text-balance text-muted text-xs wrap-anywhere stacked:basis-full">
        <Source row={row} />
      </TableCell>
      <TableActions>
        <IconButton
          icon={Pencil}
          label={t("holidays.edit", { name, year })}
          variant="ghost"
          size="icon-sm"
          className="text-muted"
          onClick={() => onEdit(row)}
        />
        {confirmed && (
          <IconButton
            icon={Undo2}
            label={t("holidays.withdraw", { name, year })}
            variant="ghost"
            size="icon-sm"
            className="text-muted hover:text-danger-text"
            busy={isPending}
            onClick={singlePress(() => withdraw({ holiday, year }))}
          />
        )}
      </TableActions>
    </TableRow>
  );
}

/** Who entered the announced days, when, and by which announcement. */
function Source({ row: { confirmed_by, confirmed_at, note } }: { row: Holiday }) {
  // The date is the first ten characters of the moment: "2025-03-30T22:15:00Z" gives 2025-03-30.
  // It is therefore the day as the service wrote it, not moved to the reader's time zone. The note
  // doesn't depend on the name above it and shows without one. Address and note are both isolated,
  // so that their writing direction can't disturb the text around them.
  const { t } = useTranslation("admin");
  return (
    <>
      {confirmed_by && (
        <span className="block">
          {t("holidays.enteredBy", {
            email: isolated(confirmed_by),
            date: formatIsoDate((confirmed_at ?? "").slice(0, 10)),
          })}
        </span>
      )}
      {note && <bdi>{note}</bdi>}
    </>
  );
}
