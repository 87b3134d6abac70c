import { z } from "zod";
import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { type ApprovalDecisions, cancelRun, type RunAddress, submitRunApprovals } from "../chat-api";
import type { RunPark } from "../chat-records";
import { type Attempt, attemptOn, type ChatStoreHandle } from "./attempts";
import { amendPark, goOn, stop, takeStopBack } from "./state-changes";

/** The run that works on the chat's message, as soon as it is known. */
function currentRun(chat: Attempt): RunAddress | undefined {
  const { turn, messages } = chat.read();
  if (turn?.runId === undefined) return undefined;
  const message = messages.find(({ id }) => id === turn.messageId);
  return { conversationId: chat.sessionKey(), runId: turn.runId, space: message?.space ?? "own" };
}

/** Sends decisions on the calls for which the run waits. */
export async function submitApprovalDecisions(chat: Attempt, decisions: ApprovalDecisions): Promise<void> {
  const run = currentRun(chat);
  const park = chat.read().turn?.park;
  if (!run || !park || park.submitting || (park.fixingCallId && decisions[park.fixingCallId])) return;
  chat.change(amendPark(() => ({ submitting: true, errorCode: undefined })));
  try {
    const headers = { "Idempotency-Key": decisionsKey(park, decisions) };
    await submitRunApprovals({ run, decisions }, { circle: run.space, headers });
    chat.change(goOn);
  } catch (error) {
    if (chat.signal.aborted) return;
    chat.change(amendPark(afterRefusal(error, decisions)));
  }
  chat.wake();
}

/** The same decisions are carried out once, however often they are sent. A changed mind is another matter. */
function decisionsKey({ key, pending }: RunPark, decisions: ApprovalDecisions): string {
  const answers = pending.map(({ toolCallId }) => Number(decisions[toolCallId] ?? 2));
  return `${key}-${answers.join("")}`;
}

const afterRefusal =
  (error: unknown, decisions: ApprovalDecisions) =>
  ({ ownerDecides = [] }: RunPark): Partial<RunPark> => {
    const code = isApiError(error) ? error.code : "approval_failed";
    if (code !== "circle_not_allowed") return { submitting: false, errorCode: code };
    const allowed = Object.keys(decisions).filter((id) => decisions[id]);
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

const requestSchema = z.object({
  sessionKey: z.string(),
  /** Left out to stop the turn. */
  decisions: z.record(z.string(), z.boolean()).optional(),
  isRenewal: z.boolean().optional(),
});
type TurnRequest = z.infer<typeof requestSchema>;

/** What the user asks of a turn reaches it in whichever tab it goes on. */
export function createTurnControls(store: ChatStoreHandle) {
  const tabs = new BroadcastChannel("orvik.chat");

  function carryOut({ sessionKey, decisions, isRenewal }: TurnRequest): boolean {
    const chat = attemptOn(store, sessionKey);
    if (!chat?.isDriving) return false;
    if (isRenewal) chat.wake();
    else void (decisions ? submitApprovalDecisions(chat, decisions) : stopChatRun(chat));
    return true;
  }

  tabs.addEventListener("message", ({ data }) => {
    const request = requestSchema.safeParse(data).data;
    if (request) carryOut(request);
  });

  return (request: TurnRequest): void => {
    if (!carryOut(request)) tabs.postMessage(request);
  };
}
