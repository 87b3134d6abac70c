/*
 * Labels a row with its snooze: a badge for having come back once the mark says so or its time is
 * reached, else the time it is put off until. The time is held against useMinute, so the badge can
 * change while the row stays on screen.
 */
import { AlarmClock, Undo2 } from "lucide-react";
import { formatShortDate, formatWeekdayDateTime, formatWeekdayTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { SnoozeMark } from "~/client/shared/snooze-mark";
import { useMinute } from "~/client/shared/use-minute";
import { StatusBadge } from "~/client/ui/status-badge";

/** On a row that was put off: until when, or that it came back. */
export function SnoozeTag({ mark }: { mark: SnoozeMark }) {
  // The hooks sit in Tag, so rows without a mark don't run them.
  return mark ? <Tag mark={mark} /> : null;
}

function Tag({ mark: { until, returned } }: { mark: NonNullable<SnoozeMark> }) {
  const { t } = useTranslation("followUps");
  const now = useMinute();
  if (returned || Date.parse(until) <= now) {
    return (
      <StatusBadge tone="accent" icon={Undo2}>
        {t("tag.back")}
      </StatusBadge>
    );
  }
  // A row has no room for all of it.
  const isNear = Date.parse(until) < now + sixDaysMs;
  // The short text is for the eye only; screen readers get the full weekday, date and time
  // instead.
  return (
    <StatusBadge tone="soft" icon={AlarmClock}>
      <span aria-hidden>{isNear ? formatWeekdayTime(until) : formatShortDate(until)}</span>
      <span className="sr-only">{t("tag.until", { when: formatWeekdayDateTime(until) })}</span>
    </StatusBadge>
  );
}

/**
 * Below six days a weekday can't be mistaken for today's. On a Wednesday at 10:00, next Tuesday at
 * 09:00 still shows as weekday and time, but Tuesday at 11:00 as a date.
 */
const sixDaysMs = 6 * 24 * 60 * 60_000;
