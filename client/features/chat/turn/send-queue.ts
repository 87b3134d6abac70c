import { ApiError, errorBodyString, isApiError, isNotFound } from "~/client/api/errors";
import { reportError } from "~/client/platform/report-error";
import {
  createConversation,
  type RunAddress,
  readLatestQuestion,
  sendChatMessage,
  withdrawMessage,
} from "../chat-api";
import { type ChatLocalMessage, isDraftSession } from "../chat-records";
import { type Attempt, attemptOn, beginAttempt, type ChatStateStore, endAttempt } from "./attempts";
import { cancelStoppedRun } from "./decide-and-stop";
import { followRun } from "./follow-run";
import { endCodes } from "./run-events";
import { askRun } from "./run-stream";
import { amend, end, join, nameRun, nextInLine, post } from "./state-changes";

/** Works through the messages of a chat, one after another, unless that is being done. */
export function workOn(store: ChatStateStore, sessionKey: string): void {
  if (attemptOn(store, sessionKey)) return;
  const chat = beginAttempt(store, sessionKey);
  drainSendQueue(chat).catch((error) => {
    if (!chat.signal.aborted) reportError(error);
    endAttempt(chat);
  });
}

async function drainSendQueue(chat: Attempt): Promise<void> {
  for (let message = nextInLine(chat.read()); message; message = nextInLine(chat.read())) {
    if (chat.read().turn?.messageId !== message.id) chat.change(post(message.id, Date.now()));
    await runChatTurn(chat, message).catch((error) => chat.change(end(reasonOf(error), Date.now())));
  }
  endAttempt(chat);
}

const reasonOf = (error: unknown) => ({
  errorCode: isApiError(error) ? error.code : "send_failed",
  errorResource: errorBodyString(error, "resource"),
});

async function runChatTurn(chat: Attempt, message: ChatLocalMessage): Promise<void> {
  if (isDraftSession(chat.sessionKey())) await openConversation(chat, message);
  const known = chat.read().turn?.runId;
  const runId = known ?? (await sendTurnWithRetry(chat, message.id));
  if (runId === undefined) return;
  if (known === undefined) {
    chat.change(nameRun(runId));
    void cancelStoppedRun(chat);
  }
  const run = { conversationId: chat.sessionKey(), runId, space: message.space ?? "own" };
  await followRun(chat, run, { isResumed: known !== undefined });
}

/** Creates the conversation of a new chat. However often that is tried, there will be one. */
async function openConversation(chat: Attempt, { id, space }: ChatLocalMessage): Promise<void> {
  const headers = { "Idempotency-Key": chat.read().messages[0]?.id ?? id };
  const conversation = await createConversation(undefined, { circle: space, signal: chat.signal, headers });
  chat.become(conversation.id);
}

/** How often a message is sent again while the run in its way does nothing more. */
const mostRepetitions = 3;

/** Sends a message until a run has taken it, or until it turns out that another one has its turn first. */
async function sendTurnWithRetry(chat: Attempt, messageId: string): Promise<string | undefined> {
  for (let repetitions = 0; ; repetitions += 1) {
    const { messages, turn } = chat.read();
    const message = messages.find(({ id }) => id === messageId);
    if (!message || turn?.stoppedAt !== undefined) throw failure("run_cancelled");

    const { run, isTaken } = await send(chat, message);
    const isOlder = messages.some(({ runId, idempotencyKey }) => idempotencyKey && runId === run.runId);
    if (isTaken && !isOlder) return run.runId;

    const status = (await askRun(run, chat.signal))?.status;
    if (message.runId === run.runId) {
      if (!status || !endCodes.get(status)) return run.runId;
      await takeNewKey(chat, message);
    } else {
      if (status === "awaiting_approval" && (await giveWay(chat, message, run))) return undefined;
      if (status && !endCodes.has(status)) repetitions = 0;
      if (repetitions === mostRepetitions) throw failure("conversation_busy");
      await chat.pause(1000);
    }
  }
}

/**
 * What was asked on another device waits for decisions, perhaps for days. They can be taken here as well, and then it is
 * the message's turn.
 */
async function giveWay(chat: Attempt, message: ChatLocalMessage, run: RunAddress): Promise<boolean> {
  const text = await readLatestQuestion(run, chat.signal);
  const record = await askRun(run, chat.signal);
  // If it doesn't wait any more, the latest question may be another one.
  if (record?.run_id !== run.runId || record.status !== "awaiting_approval") return false;
  if (chat.read().turn?.stoppedAt !== undefined) throw failure("run_cancelled");
  // What was asked before it stands before it, and those behind it stay there.
  chat.change(amend(message.id, { status: "queued" }));
  chat.change(join({ text, runId: run.runId, space: run.space, at: message.at - 0.5 }, Date.now()));
  return true;
}

const failure = (code: string) => new ApiError(0, "Not sent", null, { code });

interface Handover {
  run: RunAddress;
  /** Otherwise the run is still busy with another message. */
  isTaken: boolean;
}

async function send(chat: Attempt, message: ChatLocalMessage): Promise<Handover> {
  const { text, idempotencyKey = "", attachments = [], mentions = [], space = "own" } = message;
  const conversationId = chat.sessionKey();
  const idsOf = (items: { id: string }[]) => items.map(({ id }) => id);
  const handover = (runId: string, isTaken: boolean) => ({ run: { conversationId, runId, space }, isTaken });
  try {
    const { run_id } = await sendChatMessage(
      { id: conversationId, text, attachments: idsOf(attachments), mentions: idsOf(mentions) },
      { circle: space, signal: chat.signal, headers: { "Idempotency-Key": idempotencyKey } },
    );
    return handover(run_id, true);
  } catch (error) {
    const runId = errorBodyString(error, "run_id");
    if (!isApiError(error) || error.status !== 409 || !runId) throw error;
    return handover(runId, error.code !== "conversation_busy");
  }
}

/**
 * The message's key leads to a run that has failed for good. Before it is sent as a new one, the old one is taken back,
 * so that the history has it once.
 */
async function takeNewKey(
  chat: Attempt,
  { id, idempotencyKey = "", space }: ChatLocalMessage,
): Promise<void> {
  const old = { id: chat.sessionKey(), key: idempotencyKey };
  await withdrawMessage(old, { circle: space, signal: chat.signal }).catch((error) => {
    if (!isNotFound(error)) throw error;
  });
  chat.change(amend(id, { idempotencyKey: crypto.randomUUID(), runId: undefined }));
}
