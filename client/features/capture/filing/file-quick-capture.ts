import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { isApiError } from "~/client/api/errors";
import { apiPath } from "~/client/api/path";
import { AuthSessionStore } from "~/client/base/session";
import { parsePendingApprovals, type RunRecord, runRecordSchema } from "~/client/features/chat/chat-records";
import { reportError } from "~/client/platform/report-error";
import { refreshUnannounced } from "~/client/shared/unannounced-changes";
import type { QuickCapture } from "~/desktop/shared/contracts/quick-capture";
import { needsReview, type QuickCaptureOutcome, quickCaptureOutcome } from "./capture-outcome";

const quickCaptureSendTimeoutMs = 90_000;
const quickCaptureRequestTimeoutMs = 5000;
const quickCaptureFollowDelaysMs = [2000, 5000, 8000, 15_000];

const quickCaptureInstruction =
  "Quick capture from the desktop app. File this as a task or reminder with your tools, choosing sensible defaults instead of asking questions. Reply in one short line saying what you filed.";

/** Whatever circle is open: a capture is the user's own. */
const inOwnSpace = { circle: "own" } as const;

const { fetch: createCaptureRun } = defineMutation({
  name: "createCaptureRun",
  path: "/v1/agent/runs",
  body: () => null,
  answer: z.object({ run_id: z.string().min(1) }),
  request: inOwnSpace,
});

/** Answered once the run has ended, or waits. */
const { fetch: sendCapture } = defineMutation({
  name: "sendCapture",
  path: ({ runId }: { runId: string; text: string }) => apiPath`/v1/agent/runs/${runId}/messages`,
  body: ({ text }) => ({ text: `${quickCaptureInstruction}\n\n${text}` }),
  answer: runRecordSchema,
  request: { ...inOwnSpace, timeoutMs: quickCaptureSendTimeoutMs },
});

const { fetch: readCaptureRun } = defineQuery({
  path: (runId: string) => apiPath`/v1/agent/runs/${runId}`,
  answer: runRecordSchema,
  request: { ...inOwnSpace, timeoutMs: quickCaptureRequestTimeoutMs },
});

const { fetch: declineCalls } = defineMutation({
  name: "declineCaptureCalls",
  path: ({ runId }: { runId: string; callIds: string[] }) => apiPath`/v1/agent/runs/${runId}/approvals`,
  body: ({ callIds }) => Object.fromEntries(callIds.map((id) => [id, false])),
  answer: z.unknown(),
  request: { ...inOwnSpace, timeoutMs: quickCaptureSendTimeoutMs },
});

const isSignedIn = () => AuthSessionStore.getState().token !== null;

/** Has the assistant file a captured text, in a run of its own. However often it is tried, that happens once. */
export async function fileQuickCapture(capture: QuickCapture): Promise<QuickCaptureOutcome> {
  const outcome = isSignedIn() ? await fileInRun(capture) : needsReview("signed-out");
  if (outcome.kind === "filed") refreshUnannounced();
  // Whatever went wrong: without a session the user has to sign in first.
  return outcome.kind === "filed" || isSignedIn() ? outcome : needsReview("signed-out");
}

async function fileInRun({ id, text }: QuickCapture): Promise<QuickCaptureOutcome> {
  const once = { headers: { "Idempotency-Key": id } };
  const runId = await createCaptureRun(undefined, once).then(
    ({ run_id }) => run_id,
    () => null,
  );
  if (runId === null) return needsReview("failed");
  try {
    return (
      outcomeOf(runId, await sendCapture({ runId, text }, once)) ?? (await followRun(runId, stillWorking))
    );
  } catch (error) {
    const doubt = doubtAfter(error);
    return doubt ? followRun(runId, doubt) : needsReview("failed");
  }
}

/** What a run would do outside, or wants to know, is for the chat: nothing is left waiting where nobody looks. */
function outcomeOf(runId: string, run: RunRecord): QuickCaptureOutcome | undefined {
  const callIds = parsePendingApprovals(run.pending_approvals).map(({ toolCallId }) => toolCallId);
  if (callIds.length > 0) declineCalls({ runId, callIds }).catch(reportError);
  return quickCaptureOutcome(run);
}

/** The answer didn't come, but the run may go on all the same. */
interface Doubt {
  /** The waits before each look at the run. */
  delaysMs: readonly number[];
  /** Whether the service probably has the text. */
  isTaken: boolean;
}

const stillWorking: Doubt = { delaysMs: quickCaptureFollowDelaysMs, isTaken: true };
const connectionLost: Doubt = { delaysMs: quickCaptureFollowDelaysMs, isTaken: false };
const overloaded: Doubt = { delaysMs: [0], isTaken: false };

function doubtAfter(error: unknown): Doubt | undefined {
  if (!isApiError(error)) return undefined;
  if (error.code === "timeout" || error.status === 502 || error.status === 504) return stillWorking;
  if (error.status === 503) return overloaded;
  return isNetworkError(error) ? connectionLost : undefined;
}

async function followRun(runId: string, { delaysMs, isTaken }: Doubt): Promise<QuickCaptureOutcome> {
  let isUnderWay = isTaken;
  for (const delayMs of delaysMs) {
    await new Promise((resolve) => setTimeout(resolve, delayMs));
    if (!isSignedIn()) return needsReview("signed-out");
    try {
      const run = await readCaptureRun(runId);
      const outcome = outcomeOf(runId, run);
      if (outcome) return outcome;
      isUnderWay ||= (run.steps ?? []).length > 0;
    } catch (error) {
      if (isApiError(error) && [401, 403, 404].includes(error.status)) return needsReview("signed-out");
      if (!isTaken && isNetworkError(error)) break;
    }
  }
  return needsReview(isUnderWay ? "unsure" : "failed");
}

const isNetworkError = (error: unknown): boolean => isApiError(error) && error.code === "network_error";
