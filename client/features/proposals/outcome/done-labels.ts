/*
 * Translates the feedback that ended a proposal into the words shown for it. Feedback has the form
 * of a manner and a subject with a colon between, such as "accepted:task", and the tables here are
 * keyed by that whole string. A sent reply is refined further by the kind of card and its draft.
 * The remaining functions tell automatic outcomes apart, find what an undo takes back and choose
 * the note about other members.
 */
import type { KeyIn } from "~/client/i18n/catalogue";
import { CIRCLE_DRAFT_KIND, MESSAGE_DRAFT_CHANNELS, type Proposal } from "../proposals-api";

/** What became of a card, by the feedback that ended it. */
const outcomes = new Map<string | undefined, DoneLabel>([
  ["resolved:replied", "replied"],
  ["resolved:answered", "answered"],
  ["resolved:emailed", "followed_up"],
  ["resolved:sorted", "sorted"],
  ["resolved:in_touch", "in_touch"],
  ["accepted:draft_reply", "reply_sent"],
  ["accepted:task", "task_added"],
  ["accepted:reminder", "reminder_set"],
  ["accepted:save_contact", "contact_saved"],
  ["accepted:merge_contacts", "contacts_merged"],
  ["accepted:set_level", "level_set"],
  ["accepted:set_rhythm", "rhythm_set"],
  ["accepted:set_language", "language_set"],
  ["accepted:renewal_renewed", "renewal_renewed"],
  ["accepted:renewal_track", "renewal_tracked"],
  ["accepted:renewal_not_mine", "renewal_removed"],
  ["resolved:renewed", "renewal_renewed"],
  ["accepted:bill_paid", "bill_paid"],
  ["accepted:subscription_not_mine", "subscription_removed"],
  ["auto:task", "task_added"],
  ["auto:save_contact", "contact_saved"],
  ["auto:merge_contacts", "contacts_merged"],
  ["accepted:calendar_create", "event_added"],
  ["accepted:calendar_update", "event_changed"],
  ["accepted:holiday_plan", "sorted"],
  ["resolved:kept", "kept"],
]);

/**
 * Taken from the translation catalogue, so a label in the table above that has no text there fails
 * the type check.
 */
type DoneKey = Extract<KeyIn<"feed">, `proactivity.proposals.done.${string}`>;
/**
 * Strips the prefix from each key of the union: "proactivity.proposals.done.kept" becomes "kept".
 */
type DoneLabel = DoneKey extends `proactivity.proposals.done.${infer Label}` ? Label : never;

/** Cards whose reply isn't an answer to anything. */
const newMailKinds = ["meeting_follow_up", "conflict"];
const newMessageKinds = ["keep_in_touch", "birthday"];

/**
 * Accepts undefined, which matches no entry, so callers need no check for a missing channel.
 */
const includes = (list: readonly string[], value: string | undefined) => list.some((one) => one === value);

/** What happened, such as "Reply sent". */
export function doneLabelKey(proposal: Proposal): DoneKey {
  return `proactivity.proposals.done.${doneLabel(proposal)}`;
}

function doneLabel({ kind, feedback, evidence, actions }: Proposal): DoneLabel {
  const { promise } = evidence;
  // A kept promise outranks whatever feedback the card carries, so this comes before the table.
  if (typeof promise === "object" && promise && "kept" in promise && promise.kept) return "kept";
  // Missing or unlisted feedback ends as plain "done".
  const outcome = outcomes.get(feedback) ?? "done";
  if (outcome !== "reply_sent") return outcome;
  if (includes(newMailKinds, kind)) return "email_sent";
  if (includes(newMessageKinds, kind)) return "message_sent";
  const reply = actions.find((action) => action.kind === "draft_reply");
  // Only circle drafts are told apart by their action. A message channel gives "message_sent";
  // otherwise a draft with reply_to stays "reply_sent" and one without becomes "email_sent".
  if (kind !== CIRCLE_DRAFT_KIND || !reply) return outcome;
  if (includes(MESSAGE_DRAFT_CHANNELS, reply.channel)) return "message_sent";
  return reply.reply_to ? outcome : "email_sent";
}

/** The assistant did it without asking. */
export const isAutoFeedback = (feedback: string | undefined): boolean =>
  feedback?.startsWith("auto:") ?? false;

/** The kind of the action that an undo takes back; empty where nobody's action ended the card. */
export function undoActionKind(feedback: string | undefined): string {
  // "auto:task" splits into "auto" and "task" and gives "task"; "resolved:kept" gives an empty
  // string, as does missing feedback.
  const [how = "", what = ""] = feedback?.split(":") ?? [];
  return ["accepted", "auto"].includes(how) ? what : "";
}

/** What somebody did who had not prepared it, and the note that names both. */
const memberNotes = new Map<
  string | undefined,
  { by: "sent" | "added" | "changed"; prepared: "preparedSent" | "preparedAdded" | "preparedChanged" }
>([
  ["accepted:draft_reply", { by: "sent", prepared: "preparedSent" }],
  ["accepted:calendar_create", { by: "added", prepared: "preparedAdded" }],
  ["accepted:calendar_update", { by: "changed", prepared: "preparedChanged" }],
]);

/**
 * Takes precedence over the member note below: for "accepted:calendar_create" a set prepared_by
 * gives "preparedAdded" here and undefined there.
 */
export const preparedOutcomeKey = ({ feedback, prepared_by }: Proposal) =>
  prepared_by ? memberNotes.get(feedback)?.prepared : undefined;

/**
 * With only by set, the same feedback gives "added". Feedback outside the table gives undefined in
 * both.
 */
export const memberOutcomeKey = ({ feedback, by, prepared_by }: Proposal) =>
  by && !prepared_by ? memberNotes.get(feedback)?.by : undefined;
