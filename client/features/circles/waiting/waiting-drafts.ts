import { z } from "zod";
import type { DraftChanges } from "~/client/features/proposals/drafts-api";
import {
  CIRCLE_DRAFT_KIND,
  type Proposal,
  type ProposalAction,
} from "~/client/features/proposals/proposals-api";
import type { TextKey, TextValues } from "~/client/i18n/catalogue";
import { formatCalendarDay, formatWeekdayDateTime, isolated } from "~/client/i18n/formats";
import { bareAddress, splitAddresses } from "~/client/shared/address-list";
import { changedTexts } from "~/client/shared/changed-texts";
import type { WriteCapability } from "~/client/shared/circle/send-mode";
import {
  changedTimes,
  type EventTimes,
  type TypedTimes,
  toTypedTimes,
  typedTimesSchema,
} from "~/client/shared/event-times";

/** The draft is the card's only action. */
export const CIRCLE_DRAFT_ACTION = 0;

const text = z.string().nullish();
const eventBeforeSchema = z.object({
  title: text,
  start: text,
  end: text,
  all_day: z.boolean().nullish(),
  location: text,
});

const evidenceSchema = z.object({
  draft: z.enum(["mail", "message", "event_create", "event_update"]),
  to: text,
  address: text,
  chat_id: z.union([z.string(), z.number()]).nullish(),
  event_title: text,
  before: eventBeforeSchema.nullish(),
});

interface WaitingEvent extends EventTimes {
  title: string;
  location: string;
}

/** What a member prepared and the owner has yet to decide. */
export type WaitingDraft = { id: string } & (
  | {
      kind: "mail";
      /** As the owner calls them. */
      recipient: string;
      to: string;
      cc: string;
      bcc: string;
      subject: string;
      body: string;
      /** The message that is answered. */
      replyTo: string | null;
      files: readonly string[];
    }
  | { kind: "message"; chatId: string; chatTitle: string; text: string }
  | { kind: "event_create" | "event_update"; event: WaitingEvent }
);

/** Null for a card that is none, or can't be read. */
export function toWaitingDraft({ id, kind, evidence, actions }: Proposal): WaitingDraft | null {
  const { data } = evidenceSchema.safeParse(evidence);
  const action = actions[CIRCLE_DRAFT_ACTION];
  if (kind !== CIRCLE_DRAFT_KIND || !data || !action) return null;
  if (data.draft === "mail") return { id, kind: data.draft, ...mailOf(action, data) };
  if (data.draft === "message") {
    return {
      id,
      kind: data.draft,
      chatId: String(data.chat_id ?? ""),
      chatTitle: data.to || action.to || "",
      text: action.body ?? "",
    };
  }
  const { event } = action;
  if (!event) return null;
  const { before, event_title } = data;
  return {
    id,
    kind: data.draft,
    event: {
      title: event.title ?? before?.title ?? event_title ?? "",
      start: event.start ?? before?.start ?? "",
      end: event.end ?? before?.end ?? "",
      all_day: event.all_day ?? before?.all_day ?? false,
      location: event.location ?? before?.location ?? "",
    },
  };
}

function mailOf(action: ProposalAction, evidence: z.infer<typeof evidenceSchema>) {
  const { to = "", cc = "", bcc = "", subject = "", body = "", reply_to, attachments } = action;
  const address = bareAddress(splitAddresses(to)[0] ?? "");
  const isNamed = !address || address.toLowerCase() === evidence.address?.toLowerCase();
  return {
    recipient: (isNamed && evidence.to) || address,
    to,
    cc,
    bcc,
    subject,
    body,
    replyTo: reply_to ?? null,
    files: attachments.map(({ filename }) => filename),
  };
}

/** Where drafts are listed: all of them, or those that belong to what is open. */
export type WaitingPlace =
  | { kind: "everywhere" }
  | { kind: "mail"; messageIds: readonly string[] }
  | { kind: "chat"; chatId: string }
  | { kind: "calendar" };

export function isWaitingIn(place: WaitingPlace, draft: WaitingDraft): boolean {
  if (place.kind === "everywhere") return true;
  if (draft.kind === "mail") {
    return place.kind === "mail" && draft.replyTo !== null && place.messageIds.includes(draft.replyTo);
  }
  if (draft.kind === "message") return place.kind === "chat" && place.chatId === draft.chatId;
  return place.kind === "calendar";
}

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
      detail: draft.subject.trim() || firstLine(draft.body),
    };
  }
  if (draft.kind === "message") {
    return {
      title: { key: "circle:waiting.kinds.message", values: { chat: isolated(draft.chatTitle) } },
      detail: firstLine(draft.text),
    };
  }
  const { title, start, all_day, location } = draft.event;
  const when = all_day ? formatCalendarDay(start.slice(0, 10)) : formatWeekdayDateTime(start);
  return {
    title: {
      key:
        draft.kind === "event_create" ? "circle:waiting.kinds.newEvent" : "circle:waiting.kinds.eventChange",
      values: { title: isolated(title) },
    },
    detail: [when, location.trim()].filter(Boolean).join(" · "),
  };
}

/* Forms. Only what was changed is checked and sent: the rest came from elsewhere and can stay as it is. */

type WaitingError = Extract<TextKey, `circle:waiting.errors.${string}`>;
const errorKey = (name: string) => `circle:waiting.errors.${name}` as WaitingError;

const changedText = (before: string, limit: number) =>
  z
    .string()
    .trim()
    .refine((value) => value === before.trim() || value.length <= limit, errorKey("tooLong"));

const filledText = (before: string, limit: number, error: string) =>
  changedText(before, limit).refine((value) => value !== "", errorKey(error));

const addresses = (before: string) =>
  z
    .string()
    .trim()
    .refine(
      (value) =>
        value === before.trim() ||
        (value.length <= 2000 && splitAddresses(value).every((recipient) => recipient.includes("@"))),
      errorKey("addresses"),
    );

export const waitingMailSchema = (before: WaitingMailValues) =>
  z.object({
    to: addresses(before.to).refine((value) => value !== "", errorKey("addresses")),
    cc: addresses(before.cc),
    bcc: addresses(before.bcc),
    subject: changedText(before.subject, 300),
    body: filledText(before.body, 20_000, "body"),
  });
export type WaitingMailValues = Record<"to" | "cc" | "bcc" | "subject" | "body", string>;

export const waitingMessageSchema = (before: { body: string }) =>
  z.object({ body: filledText(before.body, 4096, "body") });

export interface WaitingEventValues extends TypedTimes {
  title: string;
  location: string;
}

export const waitingEventValues = (event: WaitingEvent): WaitingEventValues => ({
  ...toTypedTimes(event),
  title: event.title,
  location: event.location,
});

export const waitingEventSchema = (event: WaitingEvent) =>
  z.object({ title: filledText(event.title, 300, "title"), location: changedText(event.location, 500) }).and(
    typedTimesSchema(event, {
      date: errorKey("date"),
      time: errorKey("time"),
      endBeforeStart: errorKey("endBeforeStart"),
    }),
  );

export const waitingEventChanges = (event: WaitingEvent, after: WaitingEventValues): DraftChanges => ({
  ...changedTexts(event, after, ["title", "location"]),
  ...changedTimes(event, after),
});

export const readWaitingDrafts = (proposals: readonly Proposal[]): WaitingDraft[] =>
  proposals.flatMap((proposal) => toWaitingDraft(proposal) ?? []);
