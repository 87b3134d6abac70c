/*
 * Follows a member's run by polling and lets the owner decide on its pending calls or stop it. A
 * change of run or status clears the last decision's error and has the chat's history fetched
 * anew. While the run is active the panel shows either a working line or the approvals, each with
 * the stop button; otherwise only the note remains.
 */
import { Square } from "lucide-react";
import { useEffect, useMemo } from "react";
import { apiErrorKeyForCode } from "~/client/api/error-texts";
import { isApiError } from "~/client/api/errors";
import { queryClient } from "~/client/base/query-cache";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";
import { ApprovalPanel } from "../approvals/approval-panel";
import { historyQueryKey, useCancelMemberRun, useConversationRun, useDecideMemberRun } from "../chat-api";
import { type CallDecision, parsePendingApprovals } from "../chat-records";
import { endCodes } from "../turn/run-events";

const MEMBER_RUN_POLL_MS = 5000;

interface MemberRunPanelProps {
  conversationId: string;
  memberName: string;
}

/** The owner's view of what a member's assistant does in the owner's space: to follow, to decide, to stop. */
export function MemberRunPanel({ conversationId, memberName: name }: MemberRunPanelProps) {
  const { t } = useTranslation("chat");
  // No retries, since the next poll comes within five seconds anyway.
  const { data: run, refetch } = useConversationRun(conversationId, {
    query: { staleTime: 0, refetchInterval: MEMBER_RUN_POLL_MS, retry: false },
  });
  const { mutate: decide, isPending: submitting, error, reset } = useDecideMemberRun();
  const { mutate: stop, isPending: isStopping } = useCancelMemberRun();

  // One string for run and status, so the effect below fires when either changes and not on each
  // poll that brings the same.
  const state = run && `${run.run_id} ${run.status}`;
  useEffect(() => {
    if (state === undefined) return;
    reset();
    void queryClient.invalidateQueries({ queryKey: historyQueryKey(conversationId) });
  }, [state, reset, conversationId]);

  /** Calls that have changed since are to be read first. */
  async function decideAsRead(decisions: CallDecision[]) {
    const { data: current } = await refetch();
    // Compares by identity: the query cache keeps the old object when a fetch brings equal data.
    // If the run has changed, nothing is sent, and the panel shows the new calls to be decided
    // afresh.
    if (current === run) decide({ id: conversationId, decisions });
  }

  const isActive = run && !endCodes.has(run.status);
  // The panel keeps its decisions by the calls themselves, so these stay the same until the run changes.
  const pending = useMemo(
    () => (run?.status === "awaiting_approval" ? parsePendingApprovals(run.pending_approvals) : []),
    [run],
  );
  // Errors that didn't come from the API have no code of their own and share this one.
  const code = isApiError(error) ? error.code : "approval_failed";
  // Built once for two places, of which at most one is drawn: beside the working line, or below
  // the approvals.
  const stopButton = (
    <Button variant="outline" size="sm" busy={isStopping} onClick={() => stop({ id: conversationId })}>
      <Square aria-hidden className="size-3! fill-current" />
      {t("memberChat.stop")}
    </Button>
  );
  return (
    <div className="flex flex-col gap-3 pb-3">
      {isActive && pending.length === 0 && (
        <div className="flex items-center justify-between gap-3 rounded-2xl bg-surface-raised px-4 py-3 ring-1 ring-border-default">
          <p role="status" className="flex min-w-0 items-center gap-2.5 text-muted text-sm">
            <Spinner />
            {t("memberChat.working", { name })}
          </p>
          {stopButton}
        </div>
      )}
      {isActive && pending.length > 0 && (
        <>
          <div className="max-h-[55dvh] overflow-y-auto overscroll-contain rounded-2xl p-px">
            <ApprovalPanel
              key={[run.run_id, ...pending.map(({ toolCallId }) => toolCallId)].join(" ")}
              title={t("memberChat.wantsTo", { name })}
              help={t("memberChat.body", { name })}
              pending={pending}
              submitting={submitting}
              errorKey={error && (apiErrorKeyForCode(code) ?? "errors:common.unexpected")}
              onDecide={decideAsRead}
            />
          </div>
          <div className="flex justify-end">{stopButton}</div>
        </>
      )}
      <p className="text-center text-faint text-xs">{t("memberChat.note", { name })}</p>
    </div>
  );
}
