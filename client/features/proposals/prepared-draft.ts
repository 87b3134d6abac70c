import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";
import { changedValues } from "~/client/shared/changed-values";
import type { EventTimes } from "~/client/shared/event-times";
import type { DraftChanges } from "./drafts-api";
import { textIn } from "./proposal/evidence";
import { type DraftEvent, draftEventSchema, type Proposal, type ProposalAction } from "./proposals-api";

/*
 * What was prepared to go out, or into a calendar, until somebody sends it. Its card and the list of the member who
 * wrote it show it in forms of their own; what it holds, how much, and what a change of it is stands here.
 */

export const EVENT_TITLE_MAX = 300;
export const EVENT_LOCATION_MAX = 500;
export const draftLimits = {
  recipients: 2000,
  subject: 300,
  mail: 20_000,
  message: 4096,
  title: EVENT_TITLE_MAX,
  location: EVENT_LOCATION_MAX,
  description: 5000,
} as const;

const trimmed = (text = "") => text.trim();

/** The texts of a mail or a message, as a form begins with them. */
export const preparedMail = ({ to, cc, bcc, subject, body }: ProposalAction) => ({
  to: trimmed(to),
  cc: trimmed(cc),
  bcc: trimmed(bcc),
  subject: trimmed(subject),
  body: trimmed(body),
});
export type PreparedMail = ReturnType<typeof preparedMail>;

export interface PreparedEvent extends EventTimes {
  title: string;
  location: string;
  description: string;
}

/** A change names only what is new: the rest is the event as it was. */
export function preparedEvent(event: DraftEvent, evidence: Proposal["evidence"]): PreparedEvent {
  const before = draftEventSchema.safeParse(evidence.before).data;
  const times = event.start && event.end ? event : (before ?? event);
  const { start = "", end = "", all_day = start.length === "2026-10-14".length } = times;
  return {
    title: trimmed(event.title ?? textIn(before?.title) ?? textIn(evidence.event_title)),
    location: trimmed(event.location ?? before?.location),
    description: trimmed(event.description),
    start,
    end,
    all_day,
  };
}

/** Checks a text of a draft. What nobody has changed came from elsewhere and can stay as it is, however long. */
export const draftText = (before: string, limit: keyof typeof draftLimits, tooLong: TextKey) =>
  z
    .string()
    .trim()
    .refine((text) => text === before || text.length <= draftLimits[limit], tooLong);

/** What was changed of a draft: only that is saved. An event's times go together. */
export function draftChanges(before: DraftChanges, after: DraftChanges): DraftChanges {
  const changes = changedValues(before, after);
  const { start, end, all_day } = after;
  const isMoved = "start" in changes || "end" in changes || "all_day" in changes;
  return isMoved ? { ...changes, start, end, all_day } : changes;
}
