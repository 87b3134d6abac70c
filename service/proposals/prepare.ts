/*
 * Checks what a member drafted for the owner, be it a mail, a chat message or a calendar event,
 * and turns it into the source, evidence and single action of a card. Nothing is sent or written
 * to a calendar here: the result only describes what would happen once the action is carried out.
 * The member's right to prepare in the draft's area is tested first, then the kind picks the
 * function that looks up what the draft refers to and refuses what doesn't fit. A title for the
 * card can be derived from the finished action and evidence.
 */
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import { eventFields, outsideCalendars } from "~/service/calendar/event";
import { expectLevel, type Grants, reaches } from "~/service/circles/rights";
import { Refusal } from "~/service/core/refusal";
import { addressesIn } from "~/service/mail/addresses";
import type { MediaFile } from "~/service/media/routes";
import type { World } from "~/service/world";
import { attached, checkDraftedTimes, mailFields, messageFields } from "./drafts";
import type { Proposal, ProposalAction } from "./store";

/**
 * Shared by both event drafts, so that they accept the same calendars.
 */
const provider = z.enum(outsideCalendars);

/** What a member can write for the owner. */
export const preparedDraft = z.discriminatedUnion("kind", [
  z.strictObject({
    kind: z.literal("mail"),
    source: z.enum(["gmail", "outlook"]),
    ...mailFields,
    attachments: mailFields.attachments.optional(),
    reply_to: z.string().nullable(),
  }),
  z.strictObject({
    kind: z.literal("message"),
    chat: z.string(),
    text: messageFields.body,
    reply_to: z.int().positive().nullable(),
  }),
  z.strictObject({ kind: z.literal("event_create"), provider, ...eventFields }),
  z.strictObject({
    kind: z.literal("event_update"),
    provider,
    event_id: z.string(),
    ...z.strictObject(eventFields).partial().shape,
  }),
]);
type PreparedDraft = z.infer<typeof preparedDraft>;
/**
 * Picks one member of the union by its kind, so each function below sees just the fields of its
 * own draft.
 */
type Draft<Kind> = Extract<PreparedDraft, { kind: Kind }>;

/** The part of a card that says what is to be done. */
type Content = { source: string; evidence: Proposal["evidence"]; action: ProposalAction };

/**
 * Names the area of rights that each kind of draft belongs to; a message, for one, needs
 * "messengers".
 */
const areas = {
  mail: "mail",
  message: "messengers",
  event_create: "calendar",
  event_update: "calendar",
} as const;

/** How far the owner lets a member go, and which files are theirs to send along. */
type Preparing = { grants: Grants; fileOf: (id: string) => MediaFile };

/** Turns what a member wrote into what the owner decides about. */
export function contentOf(
  world: World,
  { id: ownerId }: Account,
  member: Preparing,
  draft: PreparedDraft,
): Content {
  // Comes before any lookup, so a member without the right learns nothing about the owner's mails,
  // chats or events.
  expectLevel(member.grants, { [areas[draft.kind]]: "prepare" });
  switch (draft.kind) {
    case "mail":
      return mailContent(world, ownerId, draft, member);
    case "message":
      return messageContent(world, ownerId, draft);
    case "event_create":
      return newEventContent(draft);
    case "event_update":
      return eventChangeContent(world, ownerId, draft);
  }
}

function mailContent(
  world: World,
  ownerId: string,
  draft: Draft<"mail">,
  { grants, fileOf }: Preparing,
): Content {
  // What remains in mail is passed on to the action unchanged; the fields named here are each
  // checked or converted first.
  const { kind, source, attachments = [], reply_to, to, ...mail } = draft;
  if (reply_to !== null) {
    const answered = world.mail.get(ownerId, reply_to);
    // Asked before the sources are compared, so a mail that is off limits gets this answer
    // whatever source the draft names.
    if (world.offLimits.mailTest(ownerId)(answered)) throw new Refusal(403, { code: "off_limits" });
    if (answered.source !== source) throw new Refusal(409, { code: "reply_source_mismatch" });
  }
  // Only the first recipient names the card. The action keeps the whole of to, so the others still
  // receive the mail.
  const [address = ""] = addressesIn(to);
  // Without the right to view contacts this is false, and the card shows the bare address instead
  // of the owner's name for it.
  const known =
    reaches(grants, { contacts: "view" }) &&
    world.contacts
      .all(ownerId)
      .find(({ identities }) =>
        identities.some(({ value }) => value.toLowerCase() === address.toLowerCase()),
      );
  return {
    source: "mail",
    evidence: { draft: kind, to: known ? known.name : address, address },
    action: {
      kind: "draft_reply",
      label: "Send",
      channel: source,
      reply_to,
      to,
      ...mail,
      attachments: attached(attachments, fileOf),
    },
  };
}

function messageContent(world: World, ownerId: string, draft: Draft<"message">): Content {
  const chat = world.messengers.get(ownerId, draft.chat);
  if (chat.source !== "telegram") throw new Refusal(409, { code: "telegram_only" });
  if (world.offLimits.chatTest(ownerId)(chat)) throw new Refusal(403, { code: "off_limits" });
  // A reply must point to a message in this very chat; null starts a new one.
  const isKnown = draft.reply_to === null || chat.messages.some(({ id }) => id === draft.reply_to);
  if (!isKnown) throw new Refusal(404);
  // The action's reply_to joins both ids: message 7 in chat c1 becomes "c1:7".
  return {
    source: "telegram",
    evidence: { draft: draft.kind, to: chat.title, chat_id: chat.id },
    action: {
      kind: "draft_reply",
      label: "Send",
      channel: "telegram",
      reply_to: draft.reply_to === null ? null : `${chat.id}:${draft.reply_to}`,
      to: chat.title,
      body: draft.text,
    },
  };
}

function newEventContent({ kind, ...event }: Draft<"event_create">): Content {
  checkDraftedTimes(event);
  return {
    source: "calendar",
    evidence: { draft: kind, event_title: event.title },
    action: { kind: "calendar_create", label: "Add to the calendar", event },
  };
}

function eventChangeContent(world: World, ownerId: string, draft: Draft<"event_update">): Content {
  // The provider is taken out as well, otherwise changes would never be empty and the check below
  // could not catch a draft that changes nothing.
  const { kind, provider: _, event_id, ...changes } = draft;
  const { title, start, end, all_day, location } = world.events.get(ownerId, event_id);
  if (Object.keys(changes).length === 0) throw new Refusal(422, { code: "nothing_to_change" });
  checkDraftedTimes(changes);
  // The evidence holds the event as it stands now, for comparison, while the action carries only
  // the fields that change.
  return {
    source: "calendar",
    evidence: { draft: kind, event_title: title, before: { title, start, end, all_day, location } },
    action: {
      kind: "calendar_update",
      label: "Change the event",
      event: { provider: draft.provider, event_id, ...changes },
    },
  };
}

/** What a draft is called on its card. */
export const draftTitle = ({ event, subject, body = "" }: ProposalAction, evidence: Proposal["evidence"]) =>
  event?.title || subject || body.trim().split("\n", 1).join("") || String(evidence.event_title ?? "");
