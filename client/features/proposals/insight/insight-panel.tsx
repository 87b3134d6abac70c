/*
 * Lays out an insight as labelled rows: what was asked with the original message folded below it,
 * the context found, and the next step. The first two rows depend on there being something to
 * show, while the last one stays. The caller supplies the draft as ready-made content, the task
 * that goes along with it and the function that turns a context row into a click handler, so
 * nothing is sent or fetched from here.
 */
import {
  CalendarCheck,
  CalendarClock,
  CalendarX,
  Check,
  ChevronDown,
  Handshake,
  History,
  Info,
  ListTodo,
  type LucideIcon,
  Mail,
  MessageSquare,
  StickyNote,
} from "lucide-react";
import type { ReactNode } from "react";
import { formatCalendarDay } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { useDisclosure } from "~/client/ui/use-disclosure";
import { IsolatedText } from "../card/isolated-text";
import { FactLine } from "../card-frame";
import type { ProposalAction } from "../proposals-api";
import { type ContextRow, isQuiet, type ProposalInsight } from "./insight";

/**
 * Keyed by plain strings because the schema accepts whatever kind a context row carries; a kind
 * without an entry gets the Info icon.
 */
const contextIcons = new Map<string, LucideIcon>([
  ["mail", Mail],
  ["chat", MessageSquare],
  ["meeting", CalendarCheck],
  ["clash", CalendarX],
  ["free_slot", CalendarClock],
  ["task", ListTodo],
  ["promise", Handshake],
  ["last_contact", History],
  ["notes", StickyNote],
]);

/** Steps whose words say more than the draft that carries them out. */
const wordySteps = ["propose_slot", "ask_to_move"];

interface InsightPanelProps {
  insight: ProposalInsight;
  names: readonly string[];
  /** What would go out, where the card shows it. */
  draft: ReactNode;
  /**
   * Shown below the step only if it has text; its due day is added only if it has a time.
   */
  task: ProposalAction | undefined;
  /** Absent where the place is closed to the user. */
  linkOf: (row: ContextRow) => (() => void) | undefined;
}

export function InsightPanel({ insight, names, draft, task, linkOf }: InsightPanelProps) {
  const { t } = useTranslation("feed");
  const { ask, original, context, next_step: next } = insight;
  // A draft normally stands in for the step's words. With a draft, "propose_slot" shows both and
  // "draft_reply" shows the draft alone; without a draft the words show whatever the kind is.
  const showsWords = !draft || wordySteps.includes(next.kind);
  // The first label follows the ask: with one it reads as a request, and with only the original it
  // reads as a message. The task's due day is the first ten characters of its time, so
  // 2025-03-04T09:30 gives 2025-03-04 and the cut itself converts nothing between time zones.
  return (
    <dl className="mt-2 grid gap-x-3.5 gap-y-1.5 @xs:grid-cols-[fit-content(6rem)_1fr]">
      {(ask || original) && (
        <InsightRow label={t(`proactivity.proposals.insight.labels.${ask ? "asks" : "message"}`)}>
          {ask && (
            <p className="wrap-anywhere">
              <bdi>
                <IsolatedText text={ask} names={names} />
              </bdi>
            </p>
          )}
          {original && <InsightMessage text={original.text} />}
        </InsightRow>
      )}
      {context.length > 0 && (
        <InsightRow label={t("proactivity.proposals.insight.labels.context")}>
          <ul>
            {context.map((row) => (
              <li key={`${row.kind} ${row.text}`}>
                <FactLine icon={contextIcons.get(row.kind) ?? Info} onOpen={linkOf(row)}>
                  <IsolatedText text={row.text} names={names} />
                </FactLine>
              </li>
            ))}
          </ul>
        </InsightRow>
      )}
      <InsightRow label={t("proactivity.proposals.insight.labels.next")}>
        {showsWords && (
          <p className="flex items-baseline gap-2 text-start">
            {isQuiet(insight) && (
              <Check aria-hidden className="size-3.5 shrink-0 translate-y-0.5 text-feed-status-done" />
            )}
            <bdi className="wrap-anywhere min-w-0">
              <IsolatedText text={next.text} names={names} />
            </bdi>
          </p>
        )}
        {draft && <div className={mergeClasses("pt-1", showsWords ? "*:mt-1" : "*:mt-0")}>{draft}</div>}
        {task?.text && (
          <p className="mt-1.5 text-muted leading-5">
            {t("proactivity.proposals.insight.task")}{" "}
            <bdi className="wrap-anywhere font-medium text-foreground">{task.text}</bdi>{" "}
            {task.at &&
              t("proactivity.proposals.insight.taskDue", { due: formatCalendarDay(task.at.slice(0, 10)) })}
          </p>
        )}
      </InsightRow>
    </dl>
  );
}

/**
 * Returns a fragment, so that dt and dd are direct children of the dl and fall into its two grid
 * columns. A wrapper element would put both into one cell.
 */
function InsightRow({ label, children }: { label: string; children: ReactNode }) {
  return (
    <>
      <dt className="text-faint text-xs leading-6">{label}</dt>
      <dd className="min-w-0 text-subtitle leading-6">{children}</dd>
    </>
  );
}

/** The message behind the card, folded away at first. */
function InsightMessage({ text }: { text: string }) {
  const { t } = useTranslation("feed");
  // The hook's props tie the button to the quote. The quote is rendered in both states and gets
  // its share through part, so folding depends on those props being spread onto it.
  const { isOpen, button, part } = useDisclosure();
  return (
    <>
      <button
        {...button}
        className={mergeClasses(
          focusRingClass,
          "flex items-center gap-1 rounded-sm text-muted text-xs leading-5 hover:text-foreground",
        )}
      >
        {t(`proactivity.proposals.insight.${isOpen ? "hideMessage" : "showMessage"}`)}
        <ChevronDown
          aria-hidden
          className={mergeClasses("size-3.5 transition-transform duration-fast", isOpen && "rotate-180")}
        />
      </button>
      <blockquote
        {...part}
        dir="auto"
        className="wrap-anywhere mt-1 max-h-60 overflow-y-auto whitespace-pre-wrap text-start text-muted leading-normal"
      >
        {text}
      </blockquote>
    </>
  );
}
