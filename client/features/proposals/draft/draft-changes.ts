/*
 * Turns what is typed into a draft form into a checked set of changes. The schemas judge the
 * values against those from before the editing, and the patch functions then compare the same two
 * sets to pick what is sent. Event times are plain strings throughout, a day or a day with
 * minutes, and the all-day switch converts between the two. They become instants with an offset
 * only in the patch.
 */
import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";
import { changedTexts } from "~/client/shared/changed-texts";
import { toLocalIsoWithOffset } from "~/client/shared/times";
import type { DraftChanges } from "../drafts-api";
import type { DraftFile } from "../proposals-api";
import { type EventDraftValues, type MailDraftValues, moveDay } from "./drafts";

/** Without its times, an event lasts whole days; with them again, it takes the first hour of a working day. */
export function toggleAllDay({ start, end }: EventDraftValues, allDay: boolean): Partial<EventDraftValues> {
  // The first ten characters are the day in either form: "2025-03-04T14:30" and "2025-03-04" both
  // give "2025-03-04".
  const day = start.slice(0, 10);
  // With no times there is nothing to convert, and the absent keys tell the form to leave its
  // fields alone.
  if (!start && !end) return { allDay };
  if (allDay) return { allDay, start: day, end: end.slice(0, 10) };
  // The end moves to the first day too: 4 to 6 March becomes 4 March, 09:00 to 10:00.
  return { allDay, start: `${day}T09:00`, end: `${day}T10:00` };
}

/* Only what will be sent is checked: a text that was too long before can stay as it is. */

type DraftError = Extract<TextKey, `feed:proactivity.proposals.draft.errors.${string}`>;
/**
 * The cast hides a misspelt name from the type check, so each name used here needs its text in the
 * catalogue.
 */
const errorKey = (name: string) => `feed:proactivity.proposals.draft.errors.${name}` as DraftError;

/**
 * With a limit of 300, an old text of 350 characters passes untouched, but fails once it is edited
 * to 340. Spaces at the ends don't count.
 */
const changedText = (before: string, limit: number) =>
  z.string().refine((text) => text === before || text.trim().length <= limit, errorKey("tooLong"));

/**
 * Unlike the length, emptiness is checked even where nothing changed.
 */
const filledBody = (before: string, limit: number) =>
  changedText(before, limit).refine((text) => text.trim() !== "", errorKey("bodyRequired"));

/**
 * Measured by string length, where an emoji counts as two or more. The forms take their input
 * limits from here as well.
 */
export const draftLimits = {
  recipients: 2000,
  subject: 300,
  mail: 20_000,
  message: 4096,
  title: 300,
  location: 500,
  description: 5000,
} as const;

/**
 * A recipient is required even if the draft came without one. The files pass unchecked: `z.custom`
 * without a test accepts any value.
 */
export const mailDraftSchema = (before: MailDraftValues) =>
  z.object({
    to: changedText(before.to, draftLimits.recipients).refine(
      (text) => text.trim() !== "",
      errorKey("toRequired"),
    ),
    cc: changedText(before.cc, draftLimits.recipients),
    bcc: changedText(before.bcc, draftLimits.recipients),
    subject: changedText(before.subject, draftLimits.subject),
    body: filledBody(before.body, draftLimits.mail),
    files: z.custom<DraftFile[]>(),
  });

export const messageDraftSchema = (before: { body: string }) =>
  z.object({ body: filledBody(before.body, draftLimits.message) });

/**
 * Both patterns have a fixed width with the largest unit first, so comparing two such strings as
 * text also compares them in time.
 */
const dayPattern = /^\d{4}-\d{2}-\d{2}$/;
const timePattern = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}$/;

/**
 * A title can't be emptied, but one that was empty from the start may stay so.
 */
export const eventDraftSchema = (before: EventDraftValues) =>
  z
    .object({
      title: changedText(before.title, draftLimits.title).refine(
        (title) => before.title === "" || title.trim() !== "",
        errorKey("titleRequired"),
      ),
      allDay: z.boolean(),
      start: z.string(),
      end: z.string(),
      location: changedText(before.location, draftLimits.location),
      description: changedText(before.description, draftLimits.description),
    })
    .superRefine(({ allDay, start, end }, { addIssue }) => {
      // An event may have no times at all; with just one of them, the other is reported below.
      if (start === "" && end === "") return;
      const pattern = allDay ? dayPattern : timePattern;
      const missing = (["start", "end"] as const).find((name) => !pattern.test({ start, end }[name]));
      // Only the first unreadable field gets a message, so the order is compared once both are
      // readable. An equal start and end pass, as a single whole day needs.
      if (missing) addIssue({ code: "custom", path: [missing], message: errorKey("dateRequired") });
      else if (end < start) addIssue({ code: "custom", path: ["end"], message: errorKey("endBeforeStart") });
    });

/* What the service is told of a changed draft. */

export function mailDraftPatch(before: MailDraftValues, after: MailDraftValues): DraftChanges {
  const ids = ({ files }: MailDraftValues) => files.map(({ id }) => id);
  // The order counts too. When the ids differ, the patch carries the whole remaining list, which
  // is empty once the last file is removed.
  const keepsFiles = ids(before).join() === ids(after).join();
  return {
    ...changedTexts(before, after, ["to", "cc", "bcc", "subject", "body"]),
    ...(!keepsFiles && { attachments: ids(after) }),
  };
}

export function eventDraftPatch(before: EventDraftValues, after: EventDraftValues): DraftChanges {
  const { allDay, start, end } = after;
  // The three belong together: a change to one sends start, end and `all_day` anew.
  const keepsTimes = allDay === before.allDay && start === before.start && end === before.end;
  return {
    ...changedTexts(before, after, ["title", "location", "description"]),
    ...(!keepsTimes && start && end && wireTimes(after)),
  };
}

function wireTimes({ allDay, start, end }: EventDraftValues): DraftChanges {
  // The form names the last day, the patch the day after it: an event on 4 March alone goes out
  // with 5 March as its end.
  if (allDay) return { start, end: moveDay(end, 1), all_day: true };
  // A time without an offset is read in the browser's own time zone.
  const instant = (time: string) => toLocalIsoWithOffset(new Date(time));
  return { start: instant(start), end: instant(end), all_day: false };
}
