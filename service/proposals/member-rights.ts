import { type Area, expectLevel, type Grants } from "~/service/circles/rights";
import { areasOf, needsFor, openPartsOf, sees } from "~/service/circles/sight";
import { Refusal } from "~/service/core/refusal";
import type { Proposal, ProposalAction } from "./store";

/** What a member may carry out for the owner once they may prepare in its area. Everything else is the owner's. */
const preparedActions: Readonly<Record<string, Area>> = {
  reminder: "tasks",
  task: "tasks",
  renewal_renewed: "tasks",
  renewal_track: "tasks",
  renewal_not_mine: "tasks",
  bill_paid: "tasks",
  subscription_not_mine: "tasks",
  save_contact: "contacts",
  merge_contacts: "contacts",
  set_rhythm: "contacts",
  set_language: "contacts",
};

const ownersAlone = () => new Refusal(403, { code: "circle_not_allowed" });

/** All that a card speaks of. One that belongs to no area is its owner's alone. */
export const areasOfCard = ({ source = "", inner: { areas } }: Proposal) => [...areasOf({ source, areas })];

/** Whether a card is shown to whoever asks. */
export const isWithinSight = (grants: Grants | null, card: Proposal): boolean =>
  sees(grants, { areas: areasOfCard(card) });

/** Keeps the place of an action, by which the others are named. */
const closedAction: ProposalAction = { kind: "closed", label: "" };

/** A card without what it quotes or would write where a member may not look. */
export function openCard(grants: Grants | null, card: Proposal): Proposal {
  if (!grants) return card;
  const actions = card.actions.map((action) => (sees(grants, action) ? action : closedAction));
  // A draft is called by its own words.
  const isClosedDraft = card.kind === "circle_draft" && actions.includes(closedAction);
  const title = isClosedDraft ? "" : card.title;
  return { ...card, title, actions, evidence: openPartsOf(grants, card.evidence) };
}

/** Refuses a member who may not put a card off, turn it down or change its draft. */
export function expectMayDecide(grants: Grants | null, userId: string, proposal: Proposal) {
  // What a member prepared stays theirs to change and to withdraw, whatever else the owner shows them.
  expectAreaOf(grants, proposal);
  if (proposal.inner.preparedBy !== userId) expectLevel(grants, { needs_you: "prepare" });
}

function expectAreaOf(grants: Grants | null, proposal: Proposal) {
  if (!isWithinSight(grants, proposal)) throw ownersAlone();
  expectLevel(grants, needsFor(proposal.source, "prepare"));
}

/** Refuses a member who may not carry out an action as the owner. */
export function expectMayRun(grants: Grants | null, proposal: Proposal, action: ProposalAction) {
  if (!grants) return;
  expectAreaOf(grants, proposal);
  expectLevel(grants, { needs_you: "prepare" });
  const { kind, channel } = action;
  if (kind === "calendar_create" || kind === "calendar_update") {
    return expectLevel(grants, { calendar: "send" });
  }
  if (kind === "draft_reply") return expectLevel(grants, needsFor(channel, "send"));
  const area = Object.hasOwn(preparedActions, kind) ? preparedActions[kind] : undefined;
  if (!area) throw ownersAlone();
  expectLevel(grants, { [area]: "prepare" });
}
