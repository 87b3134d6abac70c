import { z } from "zod";
import type { CircleScope } from "~/client/api/circle-header";
import { apiErrorKeyForCode } from "~/client/api/error-texts";
import { validItems } from "~/client/api/valid-items";
import { RunStatus } from "~/client/api/value-sets";
import type { TextKey } from "~/client/i18n/catalogue";
import { type PreSendFinding, parsePreSendFindings } from "~/client/shared/pre-send/finding-schema";

/* Messages */

const attachmentSchema = z.object({
  id: z.string(),
  filename: z.string(),
  mime: z.string(),
  size_bytes: z.number(),
  transcript: z.string().nullish(),
});
export type ChatAttachment = z.infer<typeof attachmentSchema>;

/** A contact that a message mentions. */
export const mentionSchema = z.object({ id: z.string(), name: z.string() });
export type ChatMention = z.infer<typeof mentionSchema>;

/** What the assistant offers as a next step. */
export const suggestionSchema = z.object({
  kind: z.enum(["connect", "add_contact", "reply"]),
  label: z.string().min(1),
  provider: z.string().nullish(),
  text: z.string().nullish(),
  contact: z
    .object({
      name: z.string().min(1),
      identities: z
        .array(z.object({ kind: z.string(), value: z.string(), label: z.string().optional() }))
        .optional(),
    })
    .nullish(),
});
export type ChatSuggestion = z.infer<typeof suggestionSchema>;

/** One thing that the assistant did while it worked on an answer. */
const activityEntrySchema = z.object({
  id: z.string(),
  channel: z.enum(["step", "tool"]),
  label: z.string(),
  status: z.string(),
  toolName: z.string().optional(),
  result: z.string().optional(),
  reasoning: z.string().optional(),
  args: z.record(z.string(), z.string()).optional(),
  at: z.number(),
});
export type RunActivityEntry = z.infer<typeof activityEntrySchema>;

const circleScopeSchema: z.ZodType<CircleScope> = z.union([
  z.literal("own"),
  z.object({ membershipId: z.string() }),
]);

export const chatMessageSchema = z.object({
  /** A user's message has one of its own, an answer that of the run which wrote it. */
  id: z.string(),
  role: z.enum(["user", "assistant"]),
  text: z.string(),
  at: z.number(),
  /** An answer is "sent", or "stopped" when its run ended before it did. */
  status: z.enum(["queued", "sending", "sent", "stopped", "failed"]),
  errorCode: z.string().optional(),
  /** Of which there is too much, when that is why it failed. */
  errorResource: z.string().optional(),
  /** Of an answer: the message that it answers. */
  answerTo: z.string().optional(),
  /** The service takes a message once for its key. */
  idempotencyKey: z.string().optional(),
  /** When it was on its way last. */
  postedAt: z.number().optional(),
  /** The space in which the user wrote it. Its whole turn stays there. */
  space: circleScopeSchema.optional(),
  /** The run that took the message. From then on the history holds the message, whatever becomes of the run. */
  runId: z.string().optional(),
  /**
   * How many messages the history held when this one was written, as far as it was known. Without a run nobody knows
   * whether the service has taken the message; if it has, its copy comes after those.
   */
  historyLength: z.number().optional(),
  attachments: z.array(attachmentSchema).optional(),
  /** Of a message from the history, whose files' records are loaded when they are shown. */
  attachmentIds: z.array(z.string()).optional(),
  mentions: z.array(mentionSchema).optional(),
  activity: z.array(activityEntrySchema).optional(),
  actions: z.array(suggestionSchema).optional(),
});
export type ChatLocalMessage = z.infer<typeof chatMessageSchema>;

/**
 * Nobody knows whether the service has taken a message that failed on its way. That stays so while it waits to be sent
 * once more.
 */
export const isUnsure = ({ status, postedAt, runId }: ChatLocalMessage): boolean =>
  postedAt !== undefined && runId === undefined && (status === "failed" || status === "queued");

/** Why a message failed, for its user. */
export const failureKey = ({ errorCode = "send_failed", errorResource }: ChatLocalMessage): TextKey =>
  apiErrorKeyForCode(errorCode, errorResource) ?? "errors:common.unexpected";

/** It was asked on another device or page, and this one follows its run. */
export const isFromElsewhere = ({ runId, idempotencyKey }: ChatLocalMessage): boolean =>
  runId !== undefined && idempotencyKey === undefined;

/* Runs */

export const argumentsSchema = z.record(z.string(), z.unknown());

/** A call that waits for the user's decision. */
export interface PendingApproval {
  toolCallId: string;
  toolName: string;
  args: Record<string, unknown>;
  effectClass: string;
  summary: string;
  reason?: string;
  untrustedSource?: string;
  findings?: PreSendFinding[];
}

/** The user's word on a call as they have read it. */
export interface CallDecision {
  call: PendingApproval;
  isAllowed: boolean;
}

/** The same as the service names it. */
const pendingCallSchema = z.looseObject({
  tool_call_id: z.string().optional(),
  call_id: z.string().optional(),
  id: z.string().optional(),
  tool_name: z.string().optional(),
  name: z.string().optional(),
  arguments: argumentsSchema.optional(),
  args: argumentsSchema.optional(),
  effect_class: z.string().default(""),
  summary: z.string().default(""),
  reason: z.string().nullish().catch(null),
  untrusted_source: z.string().nullish().catch(null),
  findings: z.unknown().optional(),
});

/** The calls that the service names, under whichever of its names; each call once. */
export function parsePendingApprovals(value: unknown): PendingApproval[] {
  const calls = validItems([value ?? []].flat(), pendingCallSchema).flatMap((call) => {
    const toolCallId = call.tool_call_id ?? call.call_id ?? call.id;
    if (!toolCallId) return [];
    const findings = parsePreSendFindings(call.findings);
    return {
      toolCallId,
      toolName: call.tool_name ?? call.name ?? "",
      args: call.arguments ?? call.args ?? {},
      effectClass: call.effect_class,
      summary: call.summary,
      ...(call.reason && { reason: call.reason }),
      ...(call.untrusted_source && { untrustedSource: call.untrusted_source }),
      ...(findings.length > 0 && { findings }),
    };
  });
  const ids = calls.map(({ toolCallId }) => toolCallId);
  return calls.filter(({ toolCallId }, index) => ids.indexOf(toolCallId) === index);
}

export const parseSuggestions = (value: unknown): ChatSuggestion[] => validItems(value, suggestionSchema);

/** How a run stands, as the service tells it. */
export const runRecordSchema = z.object({
  run_id: z.string().optional(),
  /** One that this client doesn't know yet leaves the run at work. */
  status: z.string().pipe(RunStatus.catch("active")),
  /** The answer so far. */
  last_output: z.string().nullish(),
  steps: z.array(z.unknown()).nullish(),
  pending_approvals: z.unknown().optional(),
});
export type RunRecord = z.infer<typeof runRecordSchema>;

/** What a run waits for. */
export interface RunPark {
  /** Another one each time the run comes to wait. */
  key: string;
  pending: readonly PendingApproval[];
  /** Whether decisions are on their way. */
  submitting: boolean;
  errorCode?: string | undefined;
  /** The calls that only the circle's owner may allow. */
  ownerDecides?: readonly string[];
}

/** The message that the assistant works on, and how far it is. */
export interface ChatTurn {
  messageId: string;
  startedAt: number;
  /** The run that works on the answer, known once the service has taken the message. */
  runId?: string | undefined;
  /** The answer so far. */
  buffer: string;
  /** What the run has done so far. */
  activity: RunActivityEntry[];
  /** While the run waits for decisions. */
  park?: RunPark | undefined;
  /** When the user stopped the turn. It goes on until the service confirms that. */
  stoppedAt?: number | undefined;
}

export const newTurn = (messageId: string, startedAt: number, runId?: string): ChatTurn => ({
  messageId,
  startedAt,
  runId,
  buffer: "",
  activity: [],
});

/* What the page holds */

/** One chat on this device. */
export interface ChatSession {
  /** Oldest first, each answer after its question. Together with the history they are the chat. */
  messages: readonly ChatLocalMessage[];
  turn?: ChatTurn;
  /** What the last run offered when it ended. */
  suggestions?: readonly ChatSuggestion[];
  /** The run whose answer came last. */
  lastCommittedRunId?: string;
}

export const emptySession: ChatSession = { messages: [] };

/** The message whose turn came last, if that has failed. One that was stopped has not. */
export function lastFailure({ turn, messages }: ChatSession): ChatLocalMessage | undefined {
  const last = messages.findLast(({ role }) => role === "user");
  const hasFailed =
    last?.status === "failed" && last.postedAt !== undefined && last.errorCode !== "run_cancelled";
  return !turn && hasFailed ? last : undefined;
}

/** What a chat is doing. A message that failed says so itself. */
export function turnStatus({ turn }: ChatSession) {
  if (!turn) return "idle";
  if (turn.stoppedAt !== undefined) return "cancelling";
  if (turn.park) return "awaiting-approval";
  return turn.buffer ? "streaming" : "connecting";
}

export const chatDraftSchema = z.object({
  text: z.string(),
  mentions: z.array(mentionSchema),
  /** The space in which it is written. */
  space: circleScopeSchema.optional(),
});
/** What the user has written and not sent. */
export type ChatDraft = z.infer<typeof chatDraftSchema>;

export const noDraft: ChatDraft = { text: "", mentions: [] };

/** Another text waits below what was left unsent. */
export function addToDraft({ text, mentions }: ChatDraft = noDraft, added: ChatDraft): ChatDraft {
  const left = text.trimEnd();
  return {
    ...added,
    text: left ? `${left}\n\n${added.text}` : added.text,
    mentions: [...mentions, ...added.mentions],
  };
}

export interface ChatState {
  /** By conversation or, as long as a new chat has none, by its draft key. */
  sessions: Readonly<Record<string, ChatSession>>;
  drafts: Readonly<Record<string, ChatDraft>>;
  /** The conversations that new chats have become, by draft key. */
  conversations: Readonly<Record<string, string>>;
}

/** Begins the key of a chat that has no conversation yet. */
const draftSessionPrefix = "draft:";
export const isDraftSession = (sessionKey: string): boolean => sessionKey.startsWith(draftSessionPrefix);

/** With what the keys of a space's new chats begin. */
export const draftsIn = (space: CircleScope): string => `${draftSessionPrefix}${circleIdOf(space) ?? "own"}:`;

/** The space of a chat, which it never leaves; undefined for a conversation in which nothing was written here. */
export function spaceOf(state: ChatState, sessionKey: string): CircleScope | undefined {
  const [, space] = isDraftSession(sessionKey) ? sessionKey.split(":") : [];
  if (space) return space === "own" ? space : { membershipId: space };
  const key = resolveSessionKey(state, sessionKey);
  return sessionOf(state, key).messages.find(({ space }) => space)?.space ?? state.drafts[key]?.space;
}

/** Whether a chat belongs to another space than the one whose circle is open. Nothing of it shows there. */
export function isElsewhere(state: ChatState, sessionKey: string, openCircleId: string | null): boolean {
  const space = spaceOf(state, sessionKey);
  return space !== undefined && circleIdOf(space) !== openCircleId;
}

export const circleIdOf = (space: CircleScope): string | null =>
  space === "own" ? null : space.membershipId;

/** The conversation that a new chat has become; until then, and for every other key, the key itself. */
export const resolveSessionKey = ({ conversations }: ChatState, sessionKey: string): string =>
  conversations[sessionKey] ?? sessionKey;

export const sessionOf = (state: ChatState, sessionKey: string): ChatSession =>
  state.sessions[resolveSessionKey(state, sessionKey)] ?? emptySession;
