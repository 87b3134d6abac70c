/*
 * Turns the owner's proposal cards into drafts that a member can list and edit.
 * `readWaitingDrafts` drops the cards that can't be read, `isWaitingIn` picks those that belong to
 * an open place, and `waitingDraftLine` gives the texts of a row. For editing, the schemas check
 * typed values against the draft as it was before, and an event passes through
 * `waitingEventValues` on its way into the form and `waitingEvent` on its way out.
 */
import { z } from "zod";
import {
  draftText,
  type PreparedEvent,
  type PreparedMail,
  preparedEvent,
  preparedMail,
} from "~/client/features/proposals/prepared-draft";
import { CIRCLE_DRAFT_KIND, type Proposal } from "~/client/features/proposals/proposals-api";
import type { TextKey, TextValues } from "~/client/i18n/catalogue";
import { formatCalendarDay, formatWeekdayDateTime, isolated } from "~/client/i18n/formats";
import { bareAddress, splitAddresses } from "~/client/shared/address-list";
import type { WriteCapability } from "~/client/shared/circle/send-mode";
import {
  type EventTimes,
  fromTypedTimes,
  type TypedTimes,
  toTypedTimes,
  typedTimesSchema,
} from "~/client/shared/event-times";

/** The draft is the card's only action. */
export const CIRCLE_DRAFT_ACTION = 0;

/**
 * May be null or missing, but another type, such as a number, makes the whole evidence unreadable.
 */
const text = z.string().nullish();
const evidenceSchema = z.object({
  draft: z.enum(["mail", "message", "event_create", "event_update"]),
  to: text,
  address: text,
  chat_id: z.union([z.string(), z.number()]).nullish(),
});

/** What a member prepared and the owner has yet to decide. */
export type WaitingDraft = { id: string } & (
  | {
      kind: "mail";
      /** As the owner calls them. */
      recipient: string;
      mail: PreparedMail;
      /** The message that is answered. */
      replyTo: string | null;
      files: readonly string[];
    }
  | { kind: "message"; chatId: string; chatTitle: string; text: string }
  | { kind: "event_create" | "event_update"; event: PreparedEvent }
);

/** Null for a card that is none, or can't be read. */
export function toWaitingDraft({ id, kind, evidence, actions }: Proposal): WaitingDraft | null {
  // `safeParse` doesn't throw: bad evidence leaves `data` undefined and the card becomes null, so
  // one such card can't take the whole list down.
  const { data } = evidenceSchema.safeParse(evidence);
  const action = actions[CIRCLE_DRAFT_ACTION];
  if (kind !== CIRCLE_DRAFT_KIND || !data || !action) return null;
  const mail = preparedMail(action);
  switch (data.draft) {
    case "mail":
      return {
        id,
        kind: data.draft,
        recipient: recipientOf(mail, data),
        mail,
        replyTo: action.reply_to ?? null,
        files: action.attachments.map(({ filename }) => filename),
      };
    // The id may arrive as a number, and places compare it strictly as a string, so 42 becomes
    // "42". An empty name in the evidence falls back to the recipient in the action.
    case "message":
      return {
        id,
        kind: data.draft,
        chatId: String(data.chat_id ?? ""),
        chatTitle: data.to || mail.to,
        text: mail.body,
      };
    default:
      // Takes the raw `evidence`, because the parsed `data` has lost every key its schema doesn't
      // list, such as the `before` of a changed event.
      return action.event ? { id, kind: data.draft, event: preparedEvent(action.event, evidence) } : null;
  }
}

function recipientOf({ to }: PreparedMail, evidence: z.infer<typeof evidenceSchema>): string {
  const address = bareAddress(splitAddresses(to)[0] ?? "");
  const isNamed = !address || address.toLowerCase() === evidence.address?.toLowerCase();
  return (isNamed && evidence.to) || address;
}

/** Where drafts are listed: all of them, or those that belong to what is open. */
export type WaitingPlace =
  | { kind: "everywhere" }
  | { kind: "mail"; messageIds: readonly string[] }
  | { kind: "chat"; chatId: string }
  | { kind: "calendar" };

export function isWaitingIn(place: WaitingPlace, draft: WaitingDraft): boolean {
  if (place.kind === "everywhere") return true;
  // A mail that answers nothing has no message to stand beside, so it is listed only under
  // "everywhere".
  if (draft.kind === "mail") {
    return place.kind === "mail" && draft.replyTo !== null && place.messageIds.includes(draft.replyTo);
  }
  if (draft.kind === "message") return place.kind === "chat" && place.chatId === draft.chatId;
  return place.kind === "calendar";
}

/**
 * `satisfies` makes a new kind of draft without a capability a type error.
 */
export const draftKindCapability = {
  mail: "mail.write",
  message: "messengers.write",
  event_create: "calendar.write",
  event_update: "calendar.write",
} satisfies Record<WaitingDraft["kind"], WriteCapability>;

/* Rows */

interface WaitingLine {
  title: { key: TextKey; values: TextValues };
  detail: string;
}

/**
 * Skips blank lines: "\n  Hello \nBye" gives "Hello", and text with nothing but blanks gives "".
 */
const firstLine = (words: string) =>
  words
    .split("\n")
    .map((line) => line.trim())
    .find(Boolean) ?? "";

export function waitingDraftLine(draft: WaitingDraft): WaitingLine {
  if (draft.kind === "mail") {
    const key = draft.replyTo === null ? "circle:waiting.kinds.email" : "circle:waiting.kinds.reply";
    return {
      title: { key, values: { to: isolated(draft.recipient) } },
      detail: draft.mail.subject || firstLine(draft.mail.body),
    };
  }
  // The title stays a key with its values, so whoever draws the row translates it.
  if (draft.kind === "message") {
    return {
      title: { key: "circle:waiting.kinds.message", values: { chat: isolated(draft.chatTitle) } },
      detail: firstLine(draft.text),
    };
  }
  const { title, start, all_day, location } = draft.event;
  // An all-day event is a calendar day, cut from the text without passing through a time zone,
  // which could move it to the day before.
  const when = all_day ? formatCalendarDay(start.slice(0, 10)) : formatWeekdayDateTime(start);
  return {
    title: {
      key:
        draft.kind === "event_create" ? "circle:waiting.kinds.newEvent" : "circle:waiting.kinds.eventChange",
      values: { title: isolated(title) },
    },
    detail: [when, location].filter(Boolean).join(" · "),
  };
}

/* Forms */

type WaitingError = Extract<TextKey, `circle:waiting.errors.${string}`>;
const errorKey = (name: string) => `circle:waiting.errors.${name}` as WaitingError;

const changedText = (before: string, limit: Parameters<typeof draftText>[1]) =>
  draftText(before, limit, errorKey("tooLong"));

/**
 * Adds to the limit that the text may not be empty; `error` names the message for that case alone.
 */
const filledText = (before: string, limit: Parameters<typeof draftText>[1], error: string) =>
  changedText(before, limit).refine((value) => value !== "", errorKey(error));

/**
 * Recipients that nobody changed pass even without an "@", so an old draft can be saved after an
 * edit elsewhere. Otherwise each one needs an "@". An empty list passes here, which suits cc and
 * bcc; `to` refuses it separately.
 */
const addresses = (before: string) =>
  draftText(before, "recipients", errorKey("addresses")).refine(
    (value) => value === before || splitAddresses(value).every((recipient) => recipient.includes("@")),
    errorKey("addresses"),
  );

export const waitingMailSchema = (before: PreparedMail) =>
  z.object({
    to: addresses(before.to).refine((value) => value !== "", errorKey("addresses")),
    cc: addresses(before.cc),
    bcc: addresses(before.bcc),
    subject: changedText(before.subject, "subject"),
    body: filledText(before.body, "mail", "body"),
  });

export const waitingMessageSchema = (before: { body: string }) =>
  z.object({ body: filledText(before.body, "message", "body") });

interface WaitingEventValues extends TypedTimes {
  title: string;
  location: string;
}

/**
 * The counterpart of `waitingEvent`. The description isn't part of the form, so it appears in
 * neither.
 */
export const waitingEventValues = (event: PreparedEvent): WaitingEventValues => ({
  ...toTypedTimes(event),
  title: event.title,
  location: event.location,
});

/**
 * Both halves must hold. The times are a schema of their own because date, start and end are
 * judged together and against the event as it was.
 */
export const waitingEventSchema = (event: PreparedEvent) =>
  z
    .object({
      title: filledText(event.title, "title", "title"),
      location: changedText(event.location, "location"),
    })
    .and(
      typedTimesSchema(event, {
        date: errorKey("date"),
        time: errorKey("time"),
        endBeforeStart: errorKey("endBeforeStart"),
      }),
    );

/** The event as it was typed. */
export const waitingEvent = (
  event: PreparedEvent,
  { title, location, ...times }: WaitingEventValues,
): EventTimes & { title: string; location: string } => ({ title, location, ...fromTypedTimes(times, event) });

/**
 * The empty array makes `flatMap` skip a card that gave null. As a constant of the module this
 * keeps one identity, so a query that selects with it needn't run it again at each render.
 */
export const readWaitingDrafts = (proposals: readonly Proposal[]): WaitingDraft[] =>
  proposals.flatMap((proposal) => toWaitingDraft(proposal) ?? []);
