/*
 * Shows the calls that wait for a decision as one card each, with buttons for all at once where
 * more than one can be allowed. The decisions are gathered in useApprovalDecisions: cards and
 * footer report to it, and it hands the set to onDecide once no call is left that the user may
 * decide. Allowing a call that changes data takes a detour through the confirm dialog, which the
 * same hook opens and closes.
 */
import { Hand } from "lucide-react";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Spinner } from "~/client/ui/spinner";
import { useReadable } from "~/client/ui/stray-presses";
import type { CallDecision, PendingApproval } from "../chat-records";
import { ApprovalCallCard, type FindingFixes, type OwnersNote } from "./approval-card";
import { ApprovalConfirmDialog } from "./approval-confirm-dialog";
import { useApprovalDecisions } from "./use-approvals";

interface ApprovalPanelProps {
  title: string;
  help: string;
  /**
   * Decisions are kept by object and not by toolCallId, so a call that arrives as a new object is
   * undecided again.
   */
  pending: readonly PendingApproval[];
  submitting: boolean;
  errorKey?: TextKey | null | undefined;
  /**
   * Gets the decided calls in the order of pending. An owner's call without a decision is left
   * out.
   */
  onDecide: (decisions: CallDecision[]) => void;
  /** Nothing for the calls that the user may allow. */
  ownersNote?: (call: PendingApproval) => OwnersNote | undefined;
  /** The calls that were refused to the user. */
  refusedCalls?: readonly string[] | undefined;
  /**
   * Its busyCallId also marks the button that allows all as disabled, whichever call is being
   * mended.
   */
  fixes?: FindingFixes | undefined;
}

/**
 * With no note for a call, each one counts as the user's to allow.
 */
const nobodyElse = () => undefined;

/** What an assistant wants to do, and the user's word on it. */
export function ApprovalPanel({
  title,
  help,
  pending,
  submitting,
  errorKey,
  onDecide,
  ownersNote = nobodyElse,
  refusedCalls = [],
  fixes,
}: ApprovalPanelProps) {
  const { t } = useTranslation("chat");
  // Has to run before the early return below, as hooks must be called in the same order in each
  // render. The refusal joins the error key and the refused ids: no error and the ids a and b give
  // "a b". When it changes to another text that isn't empty, the decisions made so far are
  // dropped.
  const approvals = useApprovalDecisions({
    pending,
    onDecide,
    // The note doubles as the rule: a call that has one is skipped by allowAll and not waited for
    // before onDecide, while declineAll still covers it.
    isOwners: (call) => ownersNote(call) !== undefined,
    refusal: [errorKey, ...refusedCalls].filter(Boolean).join(" "),
  });
  // A call that changes may move the buttons of all others.
  const isLocked = !useReadable(pending) || submitting;
  if (pending.length === 0) return null;
  return (
    <section
      aria-label={title}
      aria-busy={submitting}
      data-latest
      className="w-full overflow-hidden rounded-2xl bg-surface-raised ring-1 ring-feed-status-awaiting/45"
    >
      <header className="relative isolate flex flex-wrap items-baseline gap-x-2.5 border-border-default border-b px-4 py-2.5 before:absolute before:inset-0 before:-z-1 before:bg-linear-to-b before:from-feed-status-awaiting-bg">
        <Hand
          aria-hidden
          className="size-4.5 shrink-0 self-center text-feed-status-awaiting"
          strokeWidth={1.75}
        />
        <h2 className="font-semibold text-feed-status-awaiting-text text-sm">{title}</h2>
        <p className="text-muted text-subtitle">{help}</p>
      </header>
      <div className="flex flex-col divide-y divide-border-subtle px-4">
        {pending.map((call) => (
          <ApprovalCallCard
            key={call.toolCallId}
            call={call}
            decision={approvals.decisionOn(call)}
            isLocked={isLocked}
            isOneOfSeveral={approvals.canDecideAll}
            ownersNote={ownersNote(call)}
            fixes={fixes}
            onAllow={() => approvals.allow(call)}
            onDecline={() => approvals.decline(call)}
          />
        ))}
      </div>
      {(approvals.canDecideAll || submitting || errorKey) && (
        <footer className="flex flex-wrap items-center gap-2 border-border-subtle border-t px-4 py-3">
          {approvals.canDecideAll && (
            <>
              <Button
                size="sm"
                aria-disabled={isLocked || fixes?.busyCallId !== undefined}
                onClick={approvals.allowAll}
              >
                {t("approval.approveAll")}
              </Button>
              <Button size="sm" variant="outline" aria-disabled={isLocked} onClick={approvals.declineAll}>
                {t("approval.denyAll")}
              </Button>
            </>
          )}
          {submitting && (
            <p role="status" className="flex items-center gap-2 text-muted text-subtitle">
              <Spinner />
              {t("approval.submitting")}
            </p>
          )}
          {errorKey && !submitting && (
            <p role="alert" className="text-danger-text text-subtitle">
              {t(errorKey)}
            </p>
          )}
        </footer>
      )}
      <ApprovalConfirmDialog
        calls={approvals.confirming}
        onConfirm={approvals.confirm}
        onCancel={approvals.cancel}
      />
    </section>
  );
}
