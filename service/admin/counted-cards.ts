import type { Account } from "~/service/account/accounts";
import type { Proposal } from "~/service/proposals/store";
import type { World } from "~/service/world";
import { earlierCards } from "./earlier-cards";

/** What may have become of a card. */
export const outcomes = [
  "accepted",
  "opened",
  "done_for_you",
  "handled_elsewhere",
  "expired",
  "snoozed",
  "undone",
  "dismissed",
  "open",
] as const;
type Outcome = (typeof outcomes)[number];

export const dismissReasons = [
  "not_relevant",
  "already_done",
  "wrong_person",
  "unspecified",
  "other",
] as const;
type DismissReason = (typeof dismissReasons)[number];

/** What is counted of a card: never what it says. */
export type CountedCard = {
  kind: string;
  /** The day on which it was first shown, by its number. */
  day: number;
  outcome: Outcome;
  /** Why it was dismissed. */
  reason?: DismissReason;
  /** Whether it came with a notification. */
  isDelivered: boolean;
  /** Whether ORVIK had done it by itself and the user took that back. */
  isTakenBack: boolean;
};

/** Every card that somebody has seen: those that are kept, and before them those of the time before the service's start. */
export function cardsOf({ clock, proposals }: World, { id, createdAt }: Account): CountedCard[] {
  const kept = proposals.all(id).map((proposal) => counted(proposal, clock));
  const firstKept = Math.min(1, ...kept.map(({ day }) => day));
  return [...earlierCards(id, { from: clock.dayOf(createdAt), until: firstKept }), ...kept];
}

function counted(proposal: Proposal, clock: World["clock"]): CountedCard {
  const { kind, created_at, urgency, feedback = "", inner } = proposal;
  const outcome = outcomeOf(proposal, clock.now());
  const given = feedback.replace("dismissed:", "");
  return {
    kind,
    day: clock.dayOf(Date.parse(created_at)),
    outcome,
    ...(outcome === "dismissed" && {
      reason: dismissReasons.find((reason) => reason === given) ?? "unspecified",
    }),
    isDelivered: urgency === "urgent",
    isTakenBack: inner.undone?.startsWith("auto:") ?? false,
  };
}

function outcomeOf({ state, feedback = "", inner }: Proposal, now: number): Outcome {
  if (state === "dismissed" || state === "expired") return state;
  if (state === "snoozed" && (inner.backAt ?? 0) > now) return "snoozed";
  if (state !== "done") return inner.undone ? "undone" : "open";
  if (feedback.startsWith("auto:")) return "done_for_you";
  if (feedback.startsWith("resolved:")) return "handled_elsewhere";
  return feedback === "accepted:ask" ? "opened" : "accepted";
}
