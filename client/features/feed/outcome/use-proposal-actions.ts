import { showNotice } from "~/client/api/notices";
import type { PreSendFinding } from "~/client/features/chat/chat-records";
import { isTextKey } from "~/client/i18n/i18n";
import { whenRead } from "~/client/stores/query-cache";
import {
  type AcceptEdits,
  DISMISS_REASON_OTHER,
  type DismissReason,
  proposalsPath,
  type SnoozePreset,
  useAcceptProposal,
  useDismissProposal,
  useSnoozeProposal,
} from "../proposals-api";
import { readPreSendFindings, showProposalFailure } from "./proposal-errors";

/** What was held against a reply: the user has seen it, or learns of it now. */
interface Findings {
  seen: readonly string[];
  onHeld: (findings: readonly PreSendFinding[]) => void;
}

/**
 * A card stays busy until the lists have been read anew. Whatever became of a request whose answer was lost, the
 * card then shows it before it can be pressed again.
 */
export const untilListsAreRead = {
  onError: showProposalFailure,
  onSettled: () => whenRead(proposalsPath),
};

export type ProposalActions = ReturnType<typeof useProposalActions>;

export function useProposalActions() {
  const accepting = useAcceptProposal({ mutation: untilListsAreRead });
  const dismissing = useDismissProposal({ mutation: untilListsAreRead });
  const snoozing = useSnoozeProposal({ mutation: untilListsAreRead });

  function putOff(proposalId: string, data: { preset: SnoozePreset } | { until: string }) {
    snoozing.mutateAsync({ proposalId, data }).then(
      () => showNotice("success", "feed:proactivity.proposals.snoozed"),
      () => {},
    );
  }

  return {
    /** Returns whether it was done. */
    async accept(id: string, action: number, edits?: AcceptEdits, findings?: Findings): Promise<boolean> {
      const seen = findings?.seen.length ? findings.seen : undefined;
      try {
        const { outcome } = await accepting.mutateAsync({
          proposalId: id,
          data: { action, edits, findings_seen: seen },
        });
        if (outcome) {
          const key = `feed:proactivity.proposals.outcome.${outcome}`;
          void showNotice("success", isTextKey(key) ? key : "feed:proactivity.proposals.done.done");
        }
        return true;
      } catch (error) {
        const held = readPreSendFindings(error);
        if (held.length > 0) findings?.onHeld(held);
        return false;
      }
    },
    dismiss(id: string, reason: DismissReason) {
      dismissing.mutate({ proposalId: id, data: { reason } });
    },
    async dismissWithNote(id: string, note: string): Promise<void> {
      await dismissing.mutateAsync({ proposalId: id, data: { reason: DISMISS_REASON_OTHER, note } });
      void showNotice("success", "feed:proactivity.proposals.other.sent");
    },
    snooze: (id: string, preset: SnoozePreset) => putOff(id, { preset }),
    snoozeUntil: (id: string, until: string) => putOff(id, { until }),
    /** The card of which something is on its way. */
    busyId: [accepting, dismissing, snoozing].find(({ isPending }) => isPending)?.variables?.proposalId,
  };
}
