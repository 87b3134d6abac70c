/*
 * Renders the heading that names the shown days, the pair of step buttons and the button for
 * today. The selected day and the view come from useCalendarAddress, and each button only writes a
 * new date through it. Nothing is kept here, so the heading changes when the address does.
 */
import { formatDayRange, formatLongDay, formatMonth } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { dateKey } from "~/client/shared/times";
import { Button } from "~/client/ui/button";
import type { CalendarView } from "../calendar-params";
import { useCalendarAddress, weekDays } from "./calendar-search";
import { StepButtons } from "./step-buttons";

function weekTitle(day: Date): string {
  const days = weekDays(day);
  // For a Wednesday this runs from the Monday two days before to the Sunday four days after.
  // weekDays returns seven days, so the fallbacks only satisfy the types.
  return formatDayRange(days[0] ?? day, days.at(-1) ?? day);
}

const titles: Record<CalendarView, (day: Date) => string> = {
  day: formatLongDay,
  week: weekTitle,
  month: formatMonth,
  agenda: formatLongDay,
};

/** Says which days are shown, and leads to others. */
export function CalendarRange() {
  const { t } = useTranslation("calendar");
  const { selected, view, show, step } = useCalendarAddress();
  return (
    <div className="flex h-15 shrink-0 items-center gap-3 px-4 md:px-6">
      <h2
        aria-live="polite"
        className="line-clamp-2 min-w-0 font-medium text-base max-md:leading-5 md:text-lg"
      >
        {titles[view](selected)}
      </h2>
      <StepButtons
        previous={t(`toolbar.prev.${view}`)}
        next={t(`toolbar.next.${view}`)}
        onStep={step}
        className="max-md:ms-auto"
      />
      <Button variant="outline" size="sm" onClick={() => show({ date: dateKey(new Date()) })}>
        {t("toolbar.today")}
      </Button>
    </div>
  );
}
