import { AlarmClock, Undo2 } from "lucide-react";
import { formatWeekdayDateTime } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useMinute } from "~/client/shared/use-minute";
import { rtlMirrorClass } from "~/client/ui/classes";
import { StatusBadge } from "~/client/ui/status-badge";
import type { SnoozeMark } from "./follow-ups-api";

/** On a row that was put off: until when, or that it came back. */
export function SnoozeTag({ mark }: { mark: SnoozeMark }) {
  return mark ? <Tag mark={mark} /> : null;
}

function Tag({ mark: { until, returned } }: { mark: NonNullable<SnoozeMark> }) {
  const { t } = useTranslation("followUps");
  const now = useMinute();
  if (returned || Date.parse(until) <= now) {
    return (
      <StatusBadge tone="accent" icon={Undo2} iconClassName={rtlMirrorClass}>
        {t("tag.back")}
      </StatusBadge>
    );
  }
  const when = formatWeekdayDateTime(until);
  return (
    <StatusBadge tone="soft" icon={AlarmClock}>
      <span aria-hidden>{when}</span>
      <span className="sr-only">{t("tag.until", { when })}</span>
    </StatusBadge>
  );
}
