import { useState } from "react";
import type { CallDecision, PendingApproval } from "../chat-records";
import { changesData } from "./rules";

interface ApprovalsInput {
  pending: readonly PendingApproval[];
  /** Whether only the circle's owner may allow a call. */
  isOwners: (call: PendingApproval) => boolean;
  /** Called once each call is decided that the user may decide. */
  onDecide: (decisions: CallDecision[]) => void;
  /** Another one each time that decisions were refused. The user then decides again. */
  refusal: string;
}

/**
 * Gathers the decisions on the calls of one park. They belong to the calls as they were read: one that has changed is
 * another call, and undecided.
 */
export function useApprovalDecisions({ pending, isOwners, onDecide, refusal }: ApprovalsInput) {
  const [decisions, setDecisions] = useState<ReadonlyMap<PendingApproval, boolean>>(new Map());
  const [asked, setAsked] = useState<readonly PendingApproval[]>([]);
  const [seenRefusal, setSeenRefusal] = useState(refusal);
  if (refusal !== seenRefusal) {
    setSeenRefusal(refusal);
    if (refusal) setDecisions(new Map());
  }
  const undecided = pending.filter((call) => !decisions.has(call));
  const allowable = undecided.filter((call) => !isOwners(call));
  const confirming = asked.every((call) => pending.includes(call)) ? asked : [];

  function decide(calls: readonly PendingApproval[], isAllowed: boolean) {
    const made = new Map([...decisions, ...calls.map((call) => [call, isAllowed] as const)]);
    setDecisions(made);
    setAsked([]);
    if (pending.some((call) => !made.has(call) && !isOwners(call))) return;
    onDecide(pending.flatMap((call) => (made.has(call) ? { call, isAllowed: made.get(call) === true } : [])));
  }

  /** What changes something outside asks once more. */
  function allow(calls: readonly PendingApproval[]) {
    if (calls.some(changesData)) setAsked(calls);
    else decide(calls, true);
  }

  return {
    decisionOn: (call: PendingApproval) => decisions.get(call),
    allow: (call: PendingApproval) => allow([call]),
    decline: (call: PendingApproval) => decide([call], false),
    canDecideAll: allowable.length > 1,
    allowAll: () => allow(allowable),
    declineAll: () => decide(undecided, false),
    confirming,
    confirm: () => decide(confirming, true),
    cancel: () => setAsked([]),
  };
}
