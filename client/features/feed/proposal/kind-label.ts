import type { KeyIn } from "~/client/i18n/catalogue";

/** Kinds that have a name of their own. */
const named = [
  "needs_reply",
  "follow_up",
  "missed_call",
  "commitment",
  "meeting_prep",
  "meeting_follow_up",
  "conflict",
  "deadline",
  "contact",
  "contact_merge",
  "contact_details",
  "keep_in_touch",
  "keep_in_touch_suggest",
  "contact_language",
  "birthday",
  "autonomy_offer",
  "autonomy_mute",
  "watch",
  "brief",
  "renewal_found",
  "renewal_60",
  "renewal_30",
  "renewal_7",
  "renewal_expired",
  "explained",
  "circle_draft",
  "holiday_clash",
  "leave_by",
  "back_to_back",
  "no_reply",
  "bill",
  "subscription",
] as const;

/** What a card is, in a word or two. */
export function proposalKindKey(kind: string | undefined): KeyIn<"feed"> {
  const known = named.find((one) => one === kind) ?? "other";
  return `proactivity.proposals.kinds.${known}`;
}
