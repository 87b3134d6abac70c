/*
 * Lays out a morning brief inside a frame that the weekly digest uses too. The frame draws the
 * heading and summary and spaces whatever sections it is given; the view picks those sections from
 * the parsed content. The compact flag runs through both: it shrinks type and gaps in the frame,
 * and in the view it shortens some lists and leaves others out.
 */
import { CheckCheck, ListTodo } from "lucide-react";
import type { ReactNode } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import type { DailyBrief } from "./brief";
import {
  BriefAgenda,
  BriefBills,
  BriefChatList,
  BriefLastMonth,
  BriefMailList,
  BriefPrayer,
  BriefRenewals,
  BriefWeather,
} from "./brief-parts";
import { BriefLineList } from "./brief-section";

/** So many rows of a long list stay where there is little room. */
export const BRIEF_COMPACT_LIMIT = 3;

interface BriefFrameProps {
  /**
   * Read out as the name of the article; it is not drawn, so a caller who wants it visible passes
   * it in the eyebrow too.
   */
  label: string;
  /** Above the greeting. */
  eyebrow?: string;
  greeting: string;
  summary: string;
  compact: boolean;
  children: ReactNode;
}

export function BriefFrame({ label, eyebrow, greeting, summary, compact, children }: BriefFrameProps) {
  return (
    <article aria-label={label} className="@container">
      {eyebrow && <p className="pb-1 text-faint text-subtitle">{eyebrow}</p>}
      <h2 className={compact ? "font-medium text-lg" : "font-brand text-3xl"}>
        <bdi>{greeting}</bdi>
      </h2>
      {summary && (
        <p
          className={mergeClasses(
            "text-pretty text-muted",
            compact ? "mt-1 text-sm" : "mt-2 max-w-[65ch] text-base",
          )}
        >
          <bdi>{summary}</bdi>
        </p>
      )}
      <div className={mergeClasses("flex flex-col", compact ? "mt-5 gap-5" : "mt-7 gap-6")}>{children}</div>
    </article>
  );
}

interface DailyBriefViewProps {
  content: DailyBrief;
  compact: boolean;
}

export function DailyBriefView({ content, compact }: DailyBriefViewProps) {
  const { t } = useTranslation("feed");
  // As the end of a slice, undefined keeps the whole list: of five mails, compact shows three and
  // the full view five. Agenda, bills and renewals are passed on uncut.
  const limit = compact ? BRIEF_COMPACT_LIMIT : undefined;
  return (
    <BriefFrame
      label={t("brief.label")}
      greeting={content.greeting}
      summary={content.summary}
      compact={compact}
    >
      <BriefLastMonth month={content.last_month?.month} />
      <BriefWeather weather={content.weather} />
      <BriefPrayer prayer={content.prayer} />
      <BriefAgenda events={content.agenda} label={t("brief.today")} />
      <BriefMailList mails={content.mail.slice(0, limit)} />
      <BriefChatList chats={content.chats.slice(0, limit)} />
      <BriefBills bills={content.bills} />
      <BriefRenewals renewals={content.renewals} />
      {!compact && (
        <>
          <BriefLineList icon={ListTodo} label={t("brief.tasks")} lines={content.tasks} />
          <BriefLineList
            icon={CheckCheck}
            label={t("brief.done")}
            lines={[...content.actions, ...content.done]}
            className="text-muted"
          />
        </>
      )}
    </BriefFrame>
  );
}
