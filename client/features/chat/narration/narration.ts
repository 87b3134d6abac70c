/*
 * Turns the activity entries of a run into short translated texts. An entry's free-form status is
 * first reduced to a few outcomes; thoughts are then worded by their topic, and tool calls by the
 * tool tables, with a generic label as the last resort. The status line, the summary and the lists
 * of steps share these functions, so they word a step alike. Nothing here keeps state: the
 * translator and the times are passed in.
 */
import type { KeyIn } from "~/client/i18n/catalogue";
import { formatDayAndMonth } from "~/client/i18n/formats";
import type { Translate } from "~/client/i18n/use-translation";
import type { RunActivityEntry } from "../chat-records";
import { doneThoughtKey, idlePhraseKey, liveThoughtKey } from "./thoughts";
import { toolPrefixes, toolRows } from "./tool-tables";

type Say = Translate<"chat">;

/**
 * Statuses that aren't listed, such as "thinking", count as running. The lookup asks for own keys,
 * so a status like "constructor" doesn't find an inherited member.
 */
const outcomes: Record<string, "done" | "failed" | "cancelled" | "awaiting"> = {
  completed: "done",
  done: "done",
  succeeded: "done",
  error: "failed",
  failed: "failed",
  cancelled: "cancelled",
  awaiting_approval: "awaiting",
};

/** How a step stands; "running" as long as it isn't over. */
export const activityStatus = (status: string) =>
  (Object.hasOwn(outcomes, status) ? outcomes[status] : undefined) ?? "running";
/**
 * Waiting for approval counts as settled too, as do failure and cancellation.
 */
const isSettled = ({ status }: RunActivityEntry): boolean => activityStatus(status) !== "running";
const isThought = ({ label }: RunActivityEntry): boolean => label === "model_decision";

const labelKeys: Partial<Record<string, KeyIn<"chat">>> = {
  model_decision: "activity.label.modelDecision",
  final_answer: "activity.label.finalAnswer",
  awaiting_approval: "activity.label.awaitingApproval",
};

/**
 * Tries a fixed text for the label first, then the channel's text with the tool's name or the
 * label in it, and the bare channel if both are empty.
 */
function labelText({ label, channel, toolName }: RunActivityEntry, t: Say): string {
  const key = Object.hasOwn(labelKeys, label) ? labelKeys[label] : undefined;
  if (key) return t(key);
  const name = toolName || label;
  if (!name) return t(`activity.label.${channel}`);
  return t(`activity.label.${channel}Named`, { name });
}

/**
 * Turns the table round, from rows that list tools to one lookup by tool. A tool listed twice
 * would get the later row.
 */
const rowsByTool = new Map(
  Object.entries(toolRows).flatMap(([key, row]) =>
    row.tools.map((tool) => [tool, { key, values: row.values }] as const),
  ),
);

/** Tells in plain words what a tool does; nothing for a tool that nobody has named. */
function toolNarration({ channel, toolName = "", args = {} }: RunActivityEntry, t: Say): string | undefined {
  if (channel !== "tool") return undefined;
  const row = rowsByTool.get(toolName);
  const prefix = toolPrefixes.find((one) => toolName.startsWith(one.prefix));
  // A row for the exact tool wins over a prefix that covers a whole family of tools.
  const key = row?.key ?? prefix?.key;
  if (!key) return undefined;
  const values = Object.entries(row?.values ?? {}).map(([name, argument]) => {
    // A name says more than a number, and a mail's recipient goes by two names.
    const value = args[argument.replace("_id", "_name")] ?? args[argument] ?? args[`email_${argument}`] ?? "";
    return [name, name === "url" && URL.canParse(value) ? new URL(value).hostname : value];
  });
  // Makes words of what follows the prefix, as "create page" from "notion_create_page". Empty
  // parts from doubled or leading underscores drop out.
  const action = toolName
    .slice(prefix?.prefix.length ?? 0)
    .split("_")
    .filter(Boolean)
    .join(" ");
  // The row's own values come last, so they win over a range or an action of the same name.
  return t(key as KeyIn<"chat">, { range: dateRange(args, t), action, ...Object.fromEntries(values) });
}

/**
 * Without a start there is no range, even if an end is given; two times on the same day are told
 * as that one day.
 */
function dateRange({ time_min, time_max }: Record<string, string>, t: Say): string {
  const [from, to] = [dayOf(time_min), dayOf(time_max)];
  if (!from) return "";
  if (!to) return t("narration.range.from", { from });
  return from === to ? t("narration.range.day", { day: from }) : t("narration.range.span", { from, to });
}

function dayOf(time = ""): string | undefined {
  const [date] = /^\d{4}-\d{2}-\d{2}/.exec(time) ?? [];
  // A date with a time but no zone is read as local time. The bare date would be read as UTC and
  // could show the day before, west of Greenwich.
  return date && formatDayAndMonth(new Date(`${date}T00:00`));
}

/** What a step does, or did. */
export function entryText(entry: RunActivityEntry, t: Say): string {
  if (isThought(entry)) {
    const { reasoning = "" } = entry;
    return t(isSettled(entry) ? doneThoughtKey(reasoning) : liveThoughtKey(reasoning));
  }
  return toolNarration(entry, t) ?? labelText(entry, t);
}

/**
 * Both patterns look only at how a result begins, so an "error" further on in a text doesn't make
 * it a failure.
 */
const failedResult = /^(?:error|failed|failure|exception|denied|cannot|could not|unable)/i;
const emptyResult = /^(?:no |none|nothing|not found|empty|нет |ничего|не найдено|\[\]|0 )/i;
const listItem = /^\s*(?:[-•*]|\d+[.)])\s/gm;

/** What came of a tool's call, as far as its result tells. */
export function narrationOutcome(entry: RunActivityEntry, t: Say): string | undefined {
  if (!isSettled(entry)) return undefined;
  if (isThought(entry)) return t("narration.outcome.done");
  if (entry.channel !== "tool" || entry.result === undefined) return undefined;
  const result = entry.result.trim();
  // Must come before the check for failures, whose pattern also matches "denied".
  if (/^denied$/i.test(result)) return t("narration.outcome.denied");
  if (failedResult.test(result)) return t("narration.outcome.failed");
  if (emptyResult.test(result)) return t("narration.outcome.nothing");
  // Counts the lines that start like a list item: "- one", "- two" and "3. three" give 3. A result
  // without such lines is just done.
  const count = result.match(listItem)?.length ?? 0;
  return count > 0 ? t("narration.outcome.found", { count }) : t("narration.outcome.done");
}

export function formatElapsed(elapsedSeconds: number, t: Say): string {
  // Rounds down and never goes below zero: 75.9 gives 1 minute and 15 seconds. There are no hours,
  // so 3,600 gives 60 minutes.
  const whole = Math.max(0, Math.floor(elapsedSeconds));
  const [minutes, seconds] = [Math.floor(whole / 60), whole % 60];
  return minutes === 0 ? t("run.elapsed", { seconds }) : t("run.elapsedMinutes", { minutes, seconds });
}

/** An answer that was kept until much later says nothing about how long its run took. */
const RUN_END_WINDOW_MS = 10 * 60_000;

export function thinkingTime(
  entries: readonly RunActivityEntry[],
  endedAt: number | undefined,
  t: Say,
): string {
  const [first, last] = [entries[0]?.at ?? 0, entries.at(-1)?.at ?? 0];
  // The end counts only if it is known, not before the last entry and at most ten minutes after
  // it; otherwise the time stops at the last entry.
  const isTrusted = endedAt !== undefined && endedAt >= last && endedAt - last <= RUN_END_WINDOW_MS;
  const seconds = Math.max(1, Math.round(((isTrusted ? endedAt : last) - first) / 1000));
  return formatElapsed(seconds, t);
}

export function runSummaryText(
  entries: readonly RunActivityEntry[],
  endedAt: number | undefined,
  t: Say,
): string {
  const time = thinkingTime(entries, endedAt, t);
  const count = entries.filter(({ channel }) => channel === "tool").length;
  return count === 0 ? t("thought.summary", { time }) : t("thought.summaryActions", { time, count });
}

interface RunProgress {
  entries: readonly RunActivityEntry[];
  isCancelling: boolean;
  /** Whether the answer is being written already. */
  isWriting: boolean;
  elapsedSeconds: number;
}

/** What the assistant is doing now, in one line. */
export function runStatusText(
  { entries, isCancelling, isWriting, elapsedSeconds }: RunProgress,
  t: Say,
): string {
  // The order below decides. Stopping outranks everything; writing shows only if no tool call came
  // last; a settled call leaves a gap, which an idle phrase fills. What remains is a thought or a
  // step still under way.
  const last = entries.at(-1);
  if (isCancelling) return t("run.cancelling");
  if (isWriting && (!last || isThought(last))) return t("activity.label.finalAnswer");
  if (!last || (last.channel === "tool" && isSettled(last))) return t(idlePhraseKey(elapsedSeconds));
  if (isThought(last)) return t(liveThoughtKey(last.reasoning ?? "", elapsedSeconds));
  return toolNarration(last, t) ?? labelText(last, t);
}
