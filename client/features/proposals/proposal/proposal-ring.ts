/*
 * Picks the progress ring of a card: completed wins over the state, so a completed card that was
 * snoozed shows step 3, and one with neither has no ring.
 */
import type { RingState } from "../progress-ring";
import type { Proposal, ProposalState } from "../proposals-api";

const done: RingState = { step: 3, tone: "done" };
const putOff: RingState = { step: 1, tone: "muted" };

const rings = {
  new: { step: 1, tone: "yourTurn" },
  accepted: { step: 2, tone: "acting" },
  done,
  snoozed: putOff,
  dismissed: putOff,
  expired: putOff,
} satisfies Record<ProposalState, RingState>;

/** How far the matter of a card has come. */
export const proposalRingState = ({ completed, state }: Proposal): RingState | undefined =>
  completed ? done : state && rings[state];
