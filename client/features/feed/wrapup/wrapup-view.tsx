/*
 * Renders the closing summary of a day from content that is passed in ready-made. One
 * useWrapupRows object is shared by the task and promise rows: it gives each row its state, and
 * the action buttons receive the same object, so what a button starts comes back as the state its
 * row shows. A row goes from open, through pending or failed, to a single line of outcome. A
 * section without entries is left out together with its heading, and the compact form also drops
 * the list of done work.
 */
import { CalendarClock, CheckCheck, ListTodo } from "lucide-react";
import { type ReactNode, useId } from "react";
import {
  formatCalendarDay,
  formatLongWeekday,
  formatTime,
  formatWallTime,
  isolated,
} from "~/client/i18n/formats";
import { type Translate, useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import type { WrapupContent } from "../brief/brief";
import { BriefSection } from "../brief/brief-section";
import { BRIEF_COMPACT_LIMIT } from "../brief/daily-brief";
import { useWrapupRows, type WrapupOutcome, type WrapupRowState } from "./use-wrapup-rows";
import { PromiseWrapupActions, type RowButtons, TaskWrapupActions } from "./wrapup-actions";

interface WrapupViewProps {
  content: WrapupContent;
  deliveredAt: string;
  compact: boolean;
}

/** Closes the day: what was done, what is still open and can be put off here, and how tomorrow begins. */
export function WrapupView({ content, deliveredAt, compact }: WrapupViewProps) {
  const { t } = useTranslation("feed");
  const { date, done_today: done, open_tasks: tasks, promises, tomorrow } = content;
  // Held here rather than in the rows, so tasks and promises go through the same object and a row
  // itself stays a plain picture of its state.
  const rows = useWrapupRows();
  // With undefined as its end, slice(0, limit) keeps the whole list. In the compact form the limit
  // cuts tasks and promises separately, so with a limit of 3 up to six rows could stand here.
  const limit = compact ? BRIEF_COMPACT_LIMIT : undefined;
  // An unreadable timestamp parses to NaN and becomes an empty string, which leaves out the whole
  // time element below instead of handing the formatter a bad date.
  const deliveredTime = Number.isNaN(Date.parse(deliveredAt)) ? "" : formatTime(deliveredAt);
  return (
    <article aria-label={t("wrapup.label")} className="@container flex flex-col gap-6">
      <header className="flex flex-wrap items-baseline justify-between gap-x-4">
        <h2 className={compact ? "font-medium text-lg" : "font-brand text-3xl"}>
          {t("wrapup.heading", { day: formatLongWeekday(date) })}
        </h2>
        {deliveredTime && (
          <time dateTime={deliveredAt} className="shrink-0 text-faint text-subtitle">
            {deliveredTime}
          </time>
        )}
      </header>
      {!compact && done.length > 0 && (
        <BriefSection icon={CheckCheck} label={t("wrapup.doneToday", { count: done.length })}>
          <p className="wrap-anywhere text-muted">
            <bdi>{done.map(({ title }) => title).join(" · ")}</bdi>
          </p>
        </BriefSection>
      )}
      {tasks.length + promises.length > 0 && (
        <BriefSection icon={ListTodo} label={t("wrapup.stillOpen")}>
          <ul className="flex flex-col gap-3">
            {tasks.slice(0, limit).map((task) => (
              <WrapupRow key={`task ${task.id}`} title={task.title} state={rows.stateOf(task)}>
                {(row) => <TaskWrapupActions entry={task} rows={rows} {...row} />}
              </WrapupRow>
            ))}
            {promises.slice(0, limit).map((promise) => (
              <WrapupRow key={`promise ${promise.id}`} title={promise.title} state={rows.stateOf(promise)}>
                {(row) => <PromiseWrapupActions entry={promise} rows={rows} {...row} />}
              </WrapupRow>
            ))}
          </ul>
        </BriefSection>
      )}
      {tomorrow && (
        <BriefSection icon={CalendarClock} label={t("wrapup.tomorrow")}>
          <WrapupTomorrow event={tomorrow} />
        </BriefSection>
      )}
    </article>
  );
}

interface WrapupRowProps {
  title: string;
  state: WrapupRowState;
  /**
   * A function, because the row owns what the buttons need: whether an action is running, and the
   * id of the title that describes them. The caller adds the entry and the shared rows object.
   */
  children: (row: RowButtons) => ReactNode;
}

function WrapupRow({ title, state, children }: WrapupRowProps) {
  const { t } = useTranslation("feed");
  // Ties the buttons to the title: their labels can be alike in many rows, so a screen reader
  // needs the title as description to tell them apart.
  const id = useId();
  const isDone = state.status === "done";
  // A finished row gives up its buttons, and the status role has the outcome announced. The
  // tabIndex of -1 lets script put the focus on the line without making it a stop for the Tab key.
  // The check also narrows the state, which is why outcome can be read here.
  if (isDone) {
    return (
      <li tabIndex={-1} className={mergeClasses(focusRingClass, "rounded-sm")}>
        <p role="status" className="wrap-anywhere text-muted">
          {t("wrapup.outcomeLine", { title: isolated(title), outcome: outcomeText(state.outcome, t) })}
        </p>
      </li>
    );
  }
  return (
    <li className="flex flex-wrap items-center gap-x-4 gap-y-1.5">
      <div className="min-w-0 flex-1 basis-56">
        <p id={id} className="wrap-anywhere">
          <bdi>{title}</bdi>
        </p>
        {state.status === "failed" && (
          <p role="alert" className="text-danger-text text-subtitle">
            {t("wrapup.failed")}
          </p>
        )}
      </div>
      <span className="flex shrink-0 flex-wrap gap-1.5">
        {children({ busy: state.status === "pending", describedBy: id })}
      </span>
    </li>
  );
}

/**
 * Only movedTo needs a value in its text, the date. Other kinds become part of the translation
 * key, so a new kind needs a text of the same name under wrapup.outcome.
 */
const outcomeText = (outcome: WrapupOutcome, t: Translate<"feed">): string =>
  outcome.kind === "movedTo"
    ? t("wrapup.outcome.movedTo", { date: formatCalendarDay(outcome.date) })
    : t(`wrapup.outcome.${outcome.kind}`);

function WrapupTomorrow({ event }: { event: NonNullable<WrapupContent["tomorrow"]> }) {
  const { t } = useTranslation("feed");
  const { title, online, leave_by: leaveBy, travel_minutes: minutes } = event;
  // A place of blanks only trims to an empty string, which counts as no place when the wording is
  // chosen below. The same goes for prep, which then adds no detail.
  const place = event.location?.trim();
  const prep = event.prep?.trim();
  const values = { time: formatWallTime(event.time), title: isolated(title), place: isolated(place ?? "") };
  // Each entry is either a text or something falsy, and the filter drops the falsy ones so that
  // the join leaves no stray dots. An online event never shows when to leave. Otherwise a leave_by
  // with 25 travel minutes names both, while one with 0 minutes names the time alone.
  const details = [
    !online &&
      leaveBy &&
      (minutes > 0
        ? t("wrapup.leaveBy", { time: formatWallTime(leaveBy), count: minutes })
        : t("wrapup.leaveByOnly", { time: formatWallTime(leaveBy) })),
    prep && t("wrapup.prep", { text: prep }),
  ].filter(Boolean);
  return (
    <>
      <p className="wrap-anywhere font-medium">
        {t(online ? "wrapup.eventOnline" : place ? "wrapup.eventAt" : "wrapup.event", values)}
      </p>
      {details.length > 0 && <p className="wrap-anywhere text-muted text-subtitle">{details.join(" · ")}</p>}
    </>
  );
}
