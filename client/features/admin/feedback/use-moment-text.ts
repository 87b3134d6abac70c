import { formatTime, formatWeekdayDateTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { daysBetween } from "~/client/shared/times";

const recentDays = ["cardFeedback.when.today", "cardFeedback.when.yesterday"] as const;

/** Gives a moment as text: of today and yesterday by that name, else with its date. */
export function useMomentText(): (moment: string) => string {
  const { t } = useTranslation("admin");
  return (moment) => {
    const day = recentDays[daysBetween(new Date(moment), new Date())];
    return day ? t(day, { time: formatTime(moment) }) : formatWeekdayDateTime(moment);
  };
}
