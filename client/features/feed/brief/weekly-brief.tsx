/*
 * Lays out a weekly digest in the frame shared with the morning brief. The compact form keeps the
 * figures, the focus and a shortened agenda; the full form adds highlights, follow-ups, mail, open
 * tasks and bills around the agenda. The figures are drawn as tiles from a fixed list of keys, and
 * only when the brief carries stats.
 */
import { ChartColumn, ListTodo, Reply, Sparkles, Target } from "lucide-react";
import { formatNumber, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import type { WeeklyBrief, WeeklyStats } from "./brief";
import { BriefAgenda, BriefBills, BriefMailList } from "./brief-parts";
import { BriefLineList, BriefSection } from "./brief-section";
import { BRIEF_COMPACT_LIMIT, BriefFrame } from "./daily-brief";

/**
 * The order of the tiles. meeting_hours is left out because it has no tile of its own: it is shown
 * within the one for meetings.
 */
const WEEKLY_STAT_KEYS = ["tasks_done", "tasks_open", "awaiting", "meetings", "mail_from_people"] as const;

interface WeeklyBriefViewProps {
  content: WeeklyBrief;
  compact: boolean;
}

/**
 * An empty period is filtered out of the eyebrow, so the label then stands without a trailing
 * separator.
 */
export function WeeklyBriefView({ content, compact }: WeeklyBriefViewProps) {
  const { t } = useTranslation("feed");
  const { period, greeting, summary, stats, agenda } = content;
  // Built once because its place differs: straight after the focus when compact, between
  // highlights and follow-ups otherwise. Compact cuts an agenda of seven events to three.
  const ahead = (
    <BriefAgenda
      events={agenda.slice(0, compact ? BRIEF_COMPACT_LIMIT : undefined)}
      label={t("weekly.ahead")}
    />
  );
  return (
    <BriefFrame
      label={t("weekly.label")}
      eyebrow={[t("weekly.label"), period && isolated(period)].filter(Boolean).join(" · ")}
      greeting={greeting}
      summary={summary}
      compact={compact}
    >
      {stats && <WeeklyStatTiles stats={stats} />}
      <BriefLineList icon={Target} label={t("weekly.focus")} lines={content.focus} />
      {compact ? (
        ahead
      ) : (
        <>
          <BriefLineList icon={Sparkles} label={t("weekly.highlights")} lines={content.highlights} />
          {ahead}
          <BriefLineList icon={Reply} label={t("weekly.followUps")} lines={content.follow_ups} />
          <BriefMailList mails={content.mail} />
          <BriefLineList icon={ListTodo} label={t("weekly.open")} lines={content.tasks} />
          <BriefBills bills={content.bills} />
        </>
      )}
    </BriefFrame>
  );
}

/**
 * Each dt comes before its dd in the markup, as a description list needs, and flex-col-reverse
 * puts the figure above its name on screen. With 5 meetings and 3.5 hours, both numbers go into
 * the value of a single tile.
 */
function WeeklyStatTiles({ stats }: { stats: WeeklyStats }) {
  const { t } = useTranslation("feed");
  return (
    <BriefSection icon={ChartColumn} label={t("weekly.statsLabel")}>
      <dl className="flex flex-wrap gap-x-8 gap-y-3">
        {WEEKLY_STAT_KEYS.map((key) => (
          <div key={key} className="flex flex-col-reverse">
            <dt className="text-muted text-subtitle">{t(`weekly.stats.${key}`, { count: stats[key] })}</dt>
            <dd className="font-medium text-lg tabular-nums">
              {key === "meetings"
                ? t("weekly.meetingsValue", {
                    count: stats.meetings,
                    hours: formatNumber(stats.meeting_hours),
                  })
                : formatNumber(stats[key])}
            </dd>
          </div>
        ))}
      </dl>
    </BriefSection>
  );
}
