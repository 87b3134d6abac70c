/*
 * Mends a finding on a waiting call and puts the renewed calls into the chat store. A picked file
 * is uploaded first, and its id goes along with the request for the fix. The run record that comes
 * back, or one read afresh after a failure, tells which calls still wait. The hook keeps one busy
 * id and one failure for all calls, so a new attempt clears the error of the last one, whichever
 * call that belonged to.
 */
import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { uploadMedia } from "~/client/api/upload";
import type { TextKey } from "~/client/i18n/catalogue";
import type { PreSendFinding } from "~/client/shared/pre-send/finding-schema";
import { fixFinding, readRun } from "../chat-api";
import { type PendingApproval, parsePendingApprovals } from "../chat-records";
import { ChatStore } from "../chat-store";
import type { FindingFixes } from "./approval-card";

/** Has findings mended in the user's own space. The run tells what became of the call. */
export function useFindingFix(sessionKey: string, runId: string | undefined): FindingFixes | undefined {
  const [busyCallId, setBusyCallId] = useState<string>();
  const [failure, setFailure] = useState<{ callId: string; errorKey: TextKey }>();
  // Stays below the state hooks, which must run in a render without a run too.
  if (runId === undefined) return undefined;
  const run = { conversationId: sessionKey, runId, space: "own" } as const;

  async function fix(
    { toolCallId: callId }: PendingApproval,
    { id: finding }: PreSendFinding,
    picked?: File,
  ) {
    if (busyCallId) return;
    setBusyCallId(callId);
    setFailure(undefined);
    const mend = async () => {
      const file = picked && (await uploadMedia({ file: picked }, { circle: "own" })).id;
      return fixFinding({ runId: run.runId, callId, finding, file }, { circle: "own" });
    };
    // One catch covers the upload and the fix. If reading the run fails as well, the record is
    // null: the store stays as it is and the error remains.
    const record = await mend().catch((error) => {
      setFailure({ callId, errorKey: errorMessageKey(error) });
      // Perhaps it is mended already.
      return readRun(run, { circle: "own" }).catch(() => null);
    });
    if (record?.status === "awaiting_approval") {
      ChatStore.getState().renewCalls(sessionKey, parsePendingApprovals(record.pending_approvals));
    }
    // Reached after failed requests too, as their errors are caught above; a busy id left behind
    // would block every later fix.
    setBusyCallId(undefined);
  }

  return {
    busyCallId,
    errorOf: ({ toolCallId }) => (failure?.callId === toolCallId ? failure.errorKey : undefined),
    fix: (call, finding, file) => void fix(call, finding, file),
  };
}
