/*
 * Works out what the viewer may do with a card from their access and the card's source. In their
 * own space everything is allowed. For a member, the source names the area they must reach before
 * they can decide anything, and each action then asks for an area and level of its own. Whatever
 * the tables don't name is refused.
 */
import { type CircleAccess, circleAllows } from "~/client/shared/circle/access";
import { type AccessLevel, type CircleArea, levelAtLeast } from "~/client/shared/circle/levels";
import type { Proposal, ProposalAction } from "../proposals-api";

/** What the user may do with a card, in their own space or as a member of its owner's circle. */
interface ProposalRights {
  /** Snooze and dismiss it, and change its draft. */
  decide: boolean;
  canRun: (action: Pick<ProposalAction, "kind" | "channel">) => boolean;
}

const sourceAreas = new Map<string | undefined, CircleArea>([
  ["mail", "mail"],
  ["telegram", "messengers"],
  ["whatsapp", "messengers"],
  ["calendar", "calendar"],
  ["meeting", "calendar"],
  ["contacts", "contacts"],
  ["renewals", "tasks"],
]);

type Need = readonly [CircleArea, AccessLevel];
const changesTasks: Need = ["tasks", "prepare"];
const changesContacts: Need = ["contacts", "prepare"];
const changesCalendar: Need = ["calendar", "send"];

/** What a member needs for an action. No member runs an action that isn't here. */
const actionNeeds = new Map<string, Need>([
  ["reminder", changesTasks],
  ["task", changesTasks],
  ["renewal_renewed", changesTasks],
  ["renewal_track", changesTasks],
  ["renewal_not_mine", changesTasks],
  ["bill_paid", changesTasks],
  ["subscription_not_mine", changesTasks],
  ["save_contact", changesContacts],
  ["merge_contacts", changesContacts],
  ["set_rhythm", changesContacts],
  ["set_language", changesContacts],
  ["calendar_create", changesCalendar],
  ["calendar_update", changesCalendar],
]);

/**
 * Keyed by the reply's channel, so a reply without a channel, or with one not listed here, can't
 * be run by a member.
 */
const replyNeeds = new Map<string | undefined, Need>([
  ["gmail", ["mail", "send"]],
  ["outlook", ["mail", "send"]],
  ["telegram", ["messengers", "send"]],
  ["whatsapp", ["messengers", "send"]],
]);

export function proposalRights(access: CircleAccess, source: Proposal["source"]): ProposalRights {
  if (access.kind === "own") return { decide: true, canRun: () => true };
  const reaches = ([area, level]: Need) => levelAtLeast(access.levels[area], level);
  const area = sourceAreas.get(source);
  // A source without an area makes this false, and canRun with it.
  const decide = area !== undefined && circleAllows(access, "needsYou.act") && reaches([area, "prepare"]);
  return {
    decide,
    canRun({ kind, channel }) {
      const need = kind === "draft_reply" ? replyNeeds.get(channel) : actionNeeds.get(kind);
      // Both checks count: a member whose mail level meets "prepare" but not "send" may be able to
      // snooze a mail card, yet can't run its gmail reply.
      return decide && need !== undefined && reaches(need);
    },
  };
}
