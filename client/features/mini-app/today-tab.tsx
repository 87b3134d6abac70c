/*
 * Shows one day's agenda in a tab, with the number of its events beside the title.
 */
import { useState } from "react";
import { DayAgenda } from "~/client/features/calendar/day-agenda";
import { useShownEvents } from "~/client/features/calendar/use-shown-events";
import { useTranslation } from "~/client/i18n/use-translation";
import { dateKey, startOfDay } from "~/client/shared/times";
import { MiniAppView, ScrollingContent } from "./shell/mini-app-view";

/** The events of the day on which it was opened. */
export function TodayTab() {
  const { t } = useTranslation("miniApp");
  // Computed on the first render and then kept, so the day doesn't change while the tab stays
  // mounted, even past midnight.
  const [today] = useState(() => startOfDay(new Date()));
  const { byDay } = useShownEvents("day", today);
  // A day without an entry in byDay gives undefined, and the title then shows no number.
  return (
    <MiniAppView title={t("tabs.today")} count={byDay.get(dateKey(today))?.length}>
      <ScrollingContent>
        <DayAgenda day={today} />
      </ScrollingContent>
    </MiniAppView>
  );
}
