import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { uploadMedia } from "~/client/api/upload";
import type { TextKey } from "~/client/i18n/catalogue";
import { fixFinding } from "../chat-api";
import type { PendingApproval, PreSendFinding } from "../chat-records";
import { ChatStore } from "../chat-store";
import type { FindingFixes } from "./approval-panel";

/** Has findings mended in the user's own space. The run then tells what became of the call. */
export function useFindingFix(sessionKey: string, runId: string | undefined): FindingFixes | undefined {
  const [busyCallId, setBusyCallId] = useState<string>();
  const [failure, setFailure] = useState<{ callId: string; errorKey: TextKey }>();
  if (runId === undefined) return undefined;

  async function fix(
    { toolCallId: callId }: PendingApproval,
    { id: finding }: PreSendFinding,
    picked?: File,
  ) {
    if (busyCallId || runId === undefined) return;
    setBusyCallId(callId);
    setFailure(undefined);
    try {
      const file = picked && (await uploadMedia({ file: picked }, { circle: "own" })).id;
      await fixFinding({ runId, callId, finding, file }, { circle: "own" });
    } catch (error) {
      setFailure({ callId, errorKey: errorMessageKey(error) });
    }
    ChatStore.getState().renewCalls(sessionKey);
    setBusyCallId(undefined);
  }

  return {
    busyCallId,
    errorOf: ({ toolCallId }) => (failure?.callId === toolCallId ? failure.errorKey : undefined),
    fix: (call, finding, file) => void fix(call, finding, file),
  };
}
