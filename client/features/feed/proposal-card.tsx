import { ProposalCardItem } from "./proposal/proposal-card-item";
import type { Proposal } from "./proposals-api";

/** A card that waits for the user, in the form that its kind asks for. */
export function ProposalCard({ proposal }: { proposal: Proposal }) {
  return <ProposalCardItem proposal={proposal} />;
}
