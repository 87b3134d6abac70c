import { type MutationFilters, useIsMutating } from "@tanstack/react-query";
import { isUnanswered } from "~/client/api/errors";
import { showNotice } from "~/client/api/notices";
import { queryClient, whenRead } from "~/client/base/query-cache";
import { isTextKey } from "~/client/i18n/i18n";
import type { PreSendFinding } from "~/client/shared/pre-send/finding-schema";
import { readDrafts } from "../draft/drafts";
import {
  type AcceptEdits,
  DISMISS_REASON_OTHER,
  type DismissReason,
  type Proposal,
  proposalsPath,
  proposalsQueryOptions,
  type SnoozeData,
  type SnoozePreset,
  useAcceptProposal,
  useDismissProposal,
  useSnoozeProposal,
  useUndoProposal,
  whenProposalsAreRead,
} from "../proposals-api";
import { readPreSendFindings, showProposalFailure } from "./proposal-errors";

/** What was held against a reply: the user has seen it, or learns of it now. */
interface Findings {
  seen: readonly string[];
  onHeld: (findings: readonly PreSendFinding[]) => void;
}

const cardOf = (variables: unknown): unknown => Object(variables).proposalId;

const isWaiting = (variables: unknown): boolean | undefined =>
  queryClient
    .getQueryData(proposalsQueryOptions({ state: "recent" }).queryKey)
    ?.some(({ id, completed }) => id === cardOf(variables) && !completed);

/** For every change of a card, which is busy until the user can see what became of it. */
export const untilListsAreRead = {
  onMutate: isWaiting,
  async onError(error: Error, variables: unknown, wasWaiting: unknown) {
    if (isUnanswered(error)) {
      await whenRead(proposalsPath);
      // Only the answer was lost: the card has gone where it should.
      if (isWaiting(variables) === !wasWaiting) return;
    }
    await showProposalFailure(error);
  },
  onSettled: whenProposalsAreRead,
};

const changesOf = (proposalId: string): MutationFilters => ({
  predicate: ({ state }) => cardOf(state.variables) === proposalId,
});

/** Whether a change of a card is on its way, wherever on screen it began. */
export const useIsProposalBusy = (proposalId: string): boolean => useIsMutating(changesOf(proposalId)) > 0;

/** The same at this moment: a second press may come before the card is drawn as busy. */
export const isProposalBusy = (proposalId: string): boolean =>
  queryClient.isMutating(changesOf(proposalId)) > 0;

export type ProposalActions = ReturnType<typeof useProposalActions>;

export function useProposalActions() {
  const accepting = useAcceptProposal({
    mutation: { ...untilListsAreRead, onSuccess: ({ outcome }) => showOutcome(outcome) },
  });
  const dismissing = useDismissProposal({
    mutation: {
      ...untilListsAreRead,
      onSuccess: (_, { data }) =>
        void ("note" in data && showNotice("success", "feed:proactivity.proposals.other.sent")),
    },
  });
  const snoozing = useSnoozeProposal({
    mutation: {
      ...untilListsAreRead,
      onSuccess: () => void showNotice("success", "feed:proactivity.proposals.snoozed"),
    },
  });

  const snooze = (proposalId: string, data: SnoozeData) =>
    void (isProposalBusy(proposalId) || snoozing.mutate({ proposalId, data }));

  return {
    /** Returns whether it was done. */
    async accept(
      proposal: Proposal,
      action: number,
      edits?: AcceptEdits,
      findings?: Findings,
    ): Promise<boolean> {
      if (isProposalBusy(proposal.id)) return false;
      const seen = findings?.seen.length ? findings.seen : undefined;
      const draft = readDrafts(proposal).find(({ index }) => index === action);
      try {
        await accepting.mutateAsync({
          proposalId: proposal.id,
          data: { action, edits, findings_seen: seen },
          shown: draft?.action,
        });
        return true;
      } catch (error) {
        const held = readPreSendFindings(error);
        if (held.length > 0) findings?.onHeld(held);
        return false;
      }
    },
    dismiss: (id: string, reason: DismissReason) =>
      void (isProposalBusy(id) || dismissing.mutate({ proposalId: id, data: { reason } })),
    /** Rejects when the note didn't arrive. */
    dismissWithNote: (id: string, note: string) =>
      dismissing.mutateAsync({ proposalId: id, data: { reason: DISMISS_REASON_OTHER, note } }),
    snooze: (id: string, preset: SnoozePreset) => snooze(id, { preset }),
    snoozeUntil: (id: string, until: string) => snooze(id, { until }),
  };
}

/** Tells what was done, unless the user has seen it happen. */
function showOutcome(outcome: string | undefined): void {
  if (!outcome) return;
  const key = `feed:proactivity.proposals.outcome.${outcome}`;
  void showNotice("success", isTextKey(key) ? key : "feed:proactivity.proposals.done.done");
}

/** Takes back what was done, as long as the card offers it. */
export function useUndoProposalAction() {
  const { mutate } = useUndoProposal({
    mutation: {
      ...untilListsAreRead,
      onSuccess: () => void showNotice("success", "feed:proactivity.proposals.undone"),
    },
  });
  return (proposalId: string) => void (isProposalBusy(proposalId) || mutate({ proposalId }));
}
