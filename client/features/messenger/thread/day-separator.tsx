/*
 * Draws the heading between two days of a thread, in words for the latest two and as a date for
 * the others.
 */
import { formatDayAndMonth, formatLongDate } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { daysBetween, parseDateKey } from "~/client/shared/times";
import { useMinute } from "~/client/shared/use-minute";

/**
 * The position is the number of days that have passed.
 */
const relativeDayKeys = ["day.today", "day.yesterday"] as const;

/** Stands where a day of the chat begins, named by its key such as "2026-10-14". */
export function DaySeparator({ day }: { day: string }) {
  const { t } = useTranslation("messenger");
  const now = new Date(useMinute());
  // A key that can't be read counts as today.
  const date = parseDateKey(day) ?? now;
  // One day back gives index 1, yesterday. Five days back, or a day ahead, finds nothing and falls
  // through to a date.
  const relativeKey = relativeDayKeys[daysBetween(date, now)];
  const isThisYear = date.getFullYear() === now.getFullYear();
  return (
    <h3 className="flex h-8.5 items-center gap-3 pb-1.5 text-faint text-xs before:h-px before:flex-1 before:bg-border-subtle after:h-px after:flex-1 after:bg-border-subtle">
      {relativeKey ? t(relativeKey) : isThisYear ? formatDayAndMonth(date) : formatLongDate(date)}
    </h3>
  );
}
