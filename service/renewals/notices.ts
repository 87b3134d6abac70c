import { randomUUID } from "node:crypto";
import type { Proposal, ProposalAction } from "~/service/proposals/store";
import { createDayNames } from "~/service/sample/day-names";
import type { World } from "~/service/world";
import type { Renewal } from "./store";

/** The card that reminds of a document at each stage, by the days that are left. */
const stages = [
  ["renewal_expired", -1],
  ["renewal_7", 7],
  ["renewal_30", 30],
  ["renewal_60", 60],
] as const;

const names: Record<Renewal["kind"], string> = {
  emirates_id: "Emirates ID",
  residence_visa: "Residence visa",
  passport: "Passport",
  driving_licence: "Driving licence",
  car_registration: "Car registration",
  car_insurance: "Car insurance",
  tenancy: "Tenancy contract",
  trade_licence: "Trade licence",
  health_insurance: "Health insurance",
  other: "Document",
};

/** Such as "Residence visa, Anna". */
export const documentName = ({ kind, label }: Pick<Renewal, "kind" | "label">) =>
  label ? `${names[kind]}, ${label}` : names[kind];

/** What can be done about a document that runs out. */
export const renewalActions: ProposalAction[] = [
  { kind: "renewal_renewed", label: "Renewed" },
  { kind: "renewal_not_mine", label: "Not mine" },
];

/** Takes the card that waits for a decision about a document out of its owner's feed. */
export function dropNotice({ proposals }: World, ownerId: string, renewalId: string): Proposal | undefined {
  const card = proposals
    .all(ownerId)
    .find(({ state, inner }) => inner.renewal === renewalId && ["new", "snoozed"].includes(state));
  if (card) proposals.remove(ownerId, card.id);
  return card;
}

/** Reminds of a document that was added or changed, if it runs out soon. */
export function renewNotice(world: World, ownerId: string, renewal: Renewal) {
  const { proposals, renewals, clock } = world;
  const { id, kind, expires_on } = renewal;
  const former = dropNotice(world, ownerId, id);
  const daysLeft = renewals.daysLeft(expires_on);
  const stage = stages.find(([, days]) => daysLeft <= days);
  if (!stage) return;
  // What one brings along stays the same with another date.
  const known = former?.evidence.kind === kind ? former : undefined;
  const day = createDayNames(clock).dateOf(expires_on);
  proposals.put(ownerId, {
    id: randomUUID(),
    kind: stage[0],
    state: "new",
    title: `${documentName(renewal)}: ${daysLeft < 0 ? "ended" : "ends"} on ${day}`,
    source: "renewals",
    created_at: new Date(clock.now()).toISOString(),
    actions: known?.actions ?? renewalActions,
    evidence: { ...known?.evidence, kind, expires_on },
    inner: { renewal: id },
  });
}
