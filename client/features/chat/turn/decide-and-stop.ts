import { ApiError, isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { cancelRun, type RunAddress, readRun, submitRunApprovals } from "../chat-api";
import { type CallDecision, parsePendingApprovals, type RunPark } from "../chat-records";
import type { Attempt } from "./attempts";
import { amendPark, goOn, renewCalls, stop, takeStopBack } from "./state-changes";

/** The run that works on the chat's message, as soon as it is known. */
function currentRun(chat: Attempt): RunAddress | undefined {
  const { turn, messages } = chat.read();
  if (turn?.runId === undefined) return undefined;
  const message = messages.find(({ id }) => id === turn.messageId);
  return { conversationId: chat.sessionKey(), runId: turn.runId, space: message?.space ?? "own" };
}

/** Sends decisions on the calls for which the run waits. */
export async function submitApprovalDecisions(
  chat: Attempt,
  decisions: readonly CallDecision[],
): Promise<void> {
  const run = currentRun(chat);
  const park = chat.read().turn?.park;
  if (!run || !park || park.submitting) return;
  chat.change(amendPark(() => ({ submitting: true, errorCode: undefined })));
  try {
    if (decisions.some(({ isAllowed }) => isAllowed)) await expectAsRead(chat, run, decisions);
    const headers = { "Idempotency-Key": decisionsKey(park, decisions) };
    await submitRunApprovals({ run, decisions }, { circle: run.space, headers });
    chat.change(goOn);
  } catch (error) {
    if (chat.signal.aborted) return;
    chat.change(amendPark(afterRefusal(error, decisions)));
  }
  chat.wake();
}

/** Only what the user has read may go ahead, and a call may have changed since. */
async function expectAsRead(chat: Attempt, run: RunAddress, decisions: readonly CallDecision[]) {
  const record = await readRun(run, { circle: run.space, signal: chat.signal });
  if (record?.status !== "awaiting_approval") return;
  const pending = parsePendingApprovals(record.pending_approvals);
  chat.change(renewCalls(pending));
  const calls = pending.map((call) => JSON.stringify(call));
  const isAsRead = decisions.every(
    ({ call, isAllowed }) => !isAllowed || calls.includes(JSON.stringify(call)),
  );
  if (!isAsRead) throw new ApiError(0, "Not as read", null, { code: "approval_changed" });
}

/** The same decisions are carried out once, however often they are sent. A changed mind is another matter. */
function decisionsKey({ key, pending }: RunPark, decisions: readonly CallDecision[]): string {
  const wordOn = new Map(decisions.map(({ call, isAllowed }) => [call.toolCallId, Number(isAllowed)]));
  const answers = pending.map(({ toolCallId }) => wordOn.get(toolCallId) ?? 2);
  return `${key}-${answers.join("")}`;
}

const afterRefusal =
  (error: unknown, decisions: readonly CallDecision[]) =>
  ({ ownerDecides = [] }: RunPark): Partial<RunPark> => {
    const code = isApiError(error) ? error.code : "approval_failed";
    if (code !== "circle_not_allowed") return { submitting: false, errorCode: code };
    const allowed = decisions.flatMap(({ call, isAllowed }) => (isAllowed ? call.toolCallId : []));
    return { submitting: false, ownerDecides: [...new Set([...ownerDecides, ...allowed])] };
  };

/** Stops the turn in progress. It goes on until the service says so, and if it can't be stopped the user hears of it. */
export async function stopChatRun(chat: Attempt): Promise<void> {
  const { turn } = chat.read();
  if (!turn || turn.stoppedAt !== undefined) return;
  chat.change(stop(Date.now()));
  await cancelStoppedRun(chat);
}

/** A message that is still on its way has no run yet: whoever sends it calls this once it has. */
export async function cancelStoppedRun(chat: Attempt): Promise<void> {
  const { turn } = chat.read();
  const run = currentRun(chat);
  if (!run || turn?.stoppedAt === undefined) return;
  try {
    await cancelRun(run, { circle: run.space, signal: chat.signal });
    chat.wake();
  } catch (error) {
    if (chat.read().turn?.runId !== run.runId) return;
    chat.change(takeStopBack);
    void showFailure(error);
  }
}
