import { z } from "zod";
import type { SseFrame } from "~/client/api/sse-frames";
import {
  argumentsSchema,
  type PendingApproval,
  parsePendingApprovals,
  parseSuggestions,
  type RunActivityEntry,
  type RunRecord,
} from "../chat-records";
import type { TurnEnd } from "./state-changes";

/** What is new about a run. */
export type RunNews =
  /** The whole answer so far. */
  | { kind: "text"; text: string }
  | { kind: "activity"; entry: Omit<RunActivityEntry, "at"> }
  | { kind: "park"; pending: PendingApproval[] }
  | ({ kind: "end" } & TurnEnd);

/** What a run's stream tells. */
export type RunEvent =
  | Exclude<RunNews, { kind: "text" }>
  /** The next piece of the answer. */
  | { kind: "token"; text: string }
  /** The whole answer so far. One with an identifier counts once, however often it comes. */
  | { kind: "message"; text: string; id?: string }
  /** The stream can't go on. It doesn't say whether the run does. */
  | { kind: "broken"; errorCode: string };

const someText = z.string().optional();

const payloadSchema = z.looseObject({
  type: someText,
  event: someText,
  text: someText,
  delta: someText,
  content: someText,
  token: someText,
  output: someText,
  last_output: someText,
  role: z.enum(["user", "assistant"]).optional(),
  id: someText,
  message_id: someText,
  status: someText,
  code: someText,
  label: someText,
  kind: someText,
  seq: z.number().optional(),
  result: someText,
  tool_name: someText,
  tool: someText,
  reasoning: someText,
  arguments: argumentsSchema.optional(),
  channel: someText,
});
type Payload = z.infer<typeof payloadSchema>;
type Activity = Extract<RunNews, { kind: "activity" }>;
type Reader = (payload: Payload) => RunEvent | null;

const readToken: Reader = (payload) => ({ kind: "token", text: textOf(payload) ?? "" });

const readMessage: Reader = (payload) =>
  payload.role === "user"
    ? null
    : { kind: "message", text: textOf(payload) ?? "", id: payload.id ?? payload.message_id };

const readPark: Reader = ({ pending, pending_approvals }) => ({
  kind: "park",
  pending: parsePendingApprovals(pending ?? pending_approvals),
});

const readState: Reader = (payload) => (payload.status === "awaiting_approval" ? readPark(payload) : null);

const readStep =
  (channel: RunActivityEntry["channel"]) =>
  ({
    seq,
    label,
    kind = "",
    status = "",
    tool_name,
    tool,
    result,
    reasoning,
    arguments: args,
  }: Payload): Activity => {
    const step = { channel, label: label ?? kind, status, toolName: tool_name ?? tool };
    return {
      kind: "activity",
      entry: {
        id: seq === undefined ? [channel, step.label, step.toolName].join(":") : String(seq),
        ...step,
        result: result && shorten(result, longestResult),
        reasoning: reasoning && shorten(reasoning, longestReasoning),
        args: args && previewArguments(args),
      },
    };
  };

const readThought: Reader = (payload) => ({
  kind: "activity",
  entry: {
    id: String(payload.seq ?? "thinking-live"),
    channel: "step",
    label: "model_decision",
    status: "thinking",
    reasoning: shorten(textOf(payload) ?? "", longestReasoning),
  },
});

const readEnd: Reader = (payload) => ({
  kind: "end",
  text: payload.last_output ?? textOf(payload),
  errorCode: endCodes.get(payload.status ?? ""),
  suggestions: parseSuggestions(payload.suggestions),
});

const readFailure: Reader = ({ code = "stream_error" }) => ({ kind: "broken", errorCode: code });

const textOf = ({ text, delta, content, token, output }: Payload) =>
  text ?? delta ?? content ?? token ?? output;

/** The statuses in which a run is over, with what went wrong. */
export const endCodes = new Map<string, string | undefined>([
  ["done", undefined],
  ["succeeded", undefined],
  ["error", "run_failed"],
  ["failed", "run_failed"],
  ["cancelled", "run_cancelled"],
]);

/** The kinds of events, under all the names that the service has for them. */
const readers = new Map<string, Reader>(
  (
    [
      [readToken, "token", "delta", "chunk", "text", "message.delta", "output_text.delta"],
      [readMessage, "message", "message.completed", "assistant_message", "user_message"],
      [readState, "state", "status", "run.state", "run_state"],
      [readPark, "awaiting_approval", "awaiting-approval", "approval_required", "approval"],
      [readStep("step"), "step", "progress"],
      [readStep("tool"), "tool", "tool_call"],
      [readThought, "thinking", "reasoning"],
      [readFailure, "error", "run.error", "failure"],
      [readEnd, "done", "complete", "completed", "end", "eos"],
    ] satisfies [Reader, ...string[]][]
  ).flatMap(([read, ...names]) => names.map((name) => [name, read] as const)),
);

const unknownTypes = new Set<string>();

/** Reads a frame of a run's stream. Nothing comes of one that says nothing new, or nothing that the client knows. */
export function readRunFrame({ event = "", data }: SseFrame): RunEvent | null {
  const value = data.trim();
  if (value === "[DONE]") return { kind: "end" };
  if (value === "") return null;
  const record = parseObject(value);
  if (!record) return { kind: "token", text: data };
  const payload = payloadSchema.safeParse(record).data;
  if (!payload) return null;
  const type = (payload.type ?? payload.event ?? event).toLowerCase();
  const read = readers.get(type) ?? (type === "" && textOf(payload) !== undefined ? readToken : undefined);
  if (!read && !unknownTypes.has(type)) {
    unknownTypes.add(type);
    console.warn(`[chat-transport] unknown SSE event type: "${type}"`);
  }
  return read?.(payload) ?? null;
}

/** Text may look like JSON: "42" is a piece of an answer. */
function parseObject(text: string): object | undefined {
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === "object" && value !== null && !Array.isArray(value) ? value : undefined;
  } catch {
    return undefined;
  }
}

/** What a run's record tells. An error that the run's stream had named says more than the record does. */
export function readRunRecord(record: RunRecord, streamError?: string): RunNews[] {
  const { status, last_output, steps, pending_approvals } = record;
  const text = last_output ?? "";
  const told: (RunNews | null)[] = [{ kind: "text", text }, ...(steps ?? []).map(readRecordStep)];
  if (status === "awaiting_approval") {
    told.push({ kind: "park", pending: parsePendingApprovals(pending_approvals) });
  }
  const errorCode = endCodes.get(status);
  if (endCodes.has(status)) {
    told.push({
      kind: "end",
      text,
      errorCode: errorCode === "run_failed" ? (streamError ?? errorCode) : errorCode,
    });
  }
  return told.filter((news) => news !== null);
}

function readRecordStep(step: unknown): RunNews | null {
  const payload = payloadSchema.safeParse(step).data;
  if (!payload) return null;
  const channel = (payload.channel || payload.event || payload.type || "").toLowerCase();
  const isStep =
    ["step", "progress"].includes(channel) ||
    !(channel.startsWith("tool") || payload.tool_name || payload.tool);
  return readStep(isStep ? "step" : "tool")(payload);
}

const longestResult = 600;
const longestReasoning = 4000;
const longestArgument = 120;
const mostArguments = 10;

const shorten = (text: string, most: number): string =>
  text.length > most ? `${text.slice(0, most)}…` : text;

/** A few words on what a tool was called with. */
function previewArguments(args: Record<string, unknown>): Record<string, string> | undefined {
  const preview = Object.entries(args)
    .slice(0, mostArguments)
    .map(([name, value]) => [name, shorten(argumentText(value), longestArgument)] as const)
    .filter(([, text]) => text !== "");
  return preview.length > 0 ? Object.fromEntries(preview) : undefined;
}

function argumentText(value: unknown): string {
  if (value === null || value === undefined) return "";
  if (Array.isArray(value)) return value.map(argumentText).join(", ");
  return typeof value === "object" ? JSON.stringify(value) : String(value);
}

const accountWords = [
  ["gmail", "google"],
  ["google", "google"],
  ["telegram", "telegram"],
  ["whatsapp", "whatsapp"],
  ["outlook", "outlook"],
  ["onedrive", "outlook"],
  ["microsoft", "outlook"],
  ["notion", "notion"],
  ["github", "github"],
] as const;

/** The account that a step lacked, by what it says. */
export function missingConnectionProvider(result = ""): string | undefined {
  const text = result.toLowerCase();
  if (!/isn't (connected|set up)/.test(text)) return undefined;
  return accountWords.find(([word]) => text.includes(word))?.[1];
}

/** The step in which the run waits for decisions. */
export function parkEntry([first]: readonly PendingApproval[]): Omit<RunActivityEntry, "at"> {
  return {
    id: ["awaiting-approval", first?.toolCallId].filter(Boolean).join(":"),
    channel: "step",
    label: "awaiting_approval",
    status: "awaiting_approval",
    toolName: first?.toolName || undefined,
    args: first && previewArguments(first.args),
    result: first?.summary ? shorten(first.summary, longestResult) : undefined,
  };
}
