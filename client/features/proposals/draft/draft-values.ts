/*
 * Converts prepared mails, messages and events into the values a form edits, checks those values,
 * and converts mails and events back into the fields the service takes. Each schema is built from
 * the values before editing, so that a text can be judged against what it was. Event times have
 * two shapes: the service's moments and exclusive end day, and the form's local clock times and
 * last day. eventDraftValues and eventDraftContent are opposite directions of that conversion and
 * have to change together.
 */
import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";
import { dateKey, timeKey, toLocalIsoWithOffset } from "~/client/shared/times";
import type { DraftChanges } from "../drafts-api";
import { draftText, type PreparedEvent, type PreparedMail, preparedMail } from "../prepared-draft";
import type { DraftFile, ProposalAction } from "../proposals-api";
import { moveDay, shownTimes } from "./drafts";

/* What the forms on a card hold, when that is right, and what the service is told of it. */

type DraftError = Extract<TextKey, `feed:proactivity.proposals.draft.errors.${string}`>;
/**
 * The cast vouches for the key, so a name that the catalogue lacks would still compile.
 */
const errorKey = (name: string) => `feed:proactivity.proposals.draft.errors.${name}` as DraftError;

const changedText = (before: string, limit: Parameters<typeof draftText>[1]) =>
  draftText(before, limit, errorKey("tooLong"));

const filledText = (before: string, limit: Parameters<typeof draftText>[1], error: string) =>
  changedText(before, limit).refine((text) => text !== "", errorKey(error));

export interface MailDraftValues extends PreparedMail {
  files: DraftFile[];
}

export const mailDraftValues = (action: ProposalAction): MailDraftValues => ({
  ...preparedMail(action),
  files: action.attachments,
});

export const mailDraftSchema = (before: MailDraftValues) =>
  z.object({
    to: filledText(before.to, "recipients", "toRequired"),
    cc: changedText(before.cc, "recipients"),
    bcc: changedText(before.bcc, "recipients"),
    subject: changedText(before.subject, "subject"),
    body: filledText(before.body, "mail", "bodyRequired"),
    files: z.custom<DraftFile[]>(),
  });

/**
 * The form holds whole file objects to show name and size, while the service gets the ids of those
 * that stay.
 */
export const mailDraftContent = ({ files, ...texts }: MailDraftValues): DraftChanges => ({
  ...texts,
  attachments: files.map(({ id }) => id),
});

export const messageDraftSchema = (before: { body: string }) =>
  z.object({ body: filledText(before.body, "message", "bodyRequired") });

export interface EventDraftValues {
  title: string;
  allDay: boolean;
  /** A day, or a day and a time of this device. */
  start: string;
  end: string;
  location: string;
  description: string;
}

export function eventDraftValues(event: PreparedEvent): EventDraftValues {
  const { title, location, description, all_day } = event;
  const { start, end } = shownTimes(event);
  const localTime = (moment: string) => {
    // Whole days have no zone and pass as they are. Ten characters is the length of 2026-10-23,
    // and an empty time passes here too.
    if (all_day || moment.length <= 10) return moment;
    const date = new Date(moment);
    // A time that cannot be read leaves its field empty instead of showing NaN.
    return Number.isNaN(date.getTime()) ? "" : `${dateKey(date)}T${timeKey(date)}`;
  };
  return { title, allDay: all_day, start: localTime(start), end: localTime(end), location, description };
}

const dayPattern = /^\d{4}-\d{2}-\d{2}$/;
const timePattern = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}$/;

export const eventDraftSchema = (before: EventDraftValues) =>
  z
    .object({
      title: changedText(before.title, "title").refine(
        (title) => before.title === "" || title !== "",
        errorKey("titleRequired"),
      ),
      allDay: z.boolean(),
      start: z.string(),
      end: z.string(),
      location: changedText(before.location, "location"),
      description: changedText(before.description, "description"),
    })
    .superRefine(({ allDay, start, end }, { addIssue }) => {
      // An event change may carry no times at all. One time without the other fails the pattern
      // below.
      if (start === "" && end === "") return;
      const pattern = allDay ? dayPattern : timePattern;
      const missing = (["start", "end"] as const).find((name) => !pattern.test({ start, end }[name]));
      // Both values have the same fixed width by now, so comparing them as text compares them in
      // time. An equal end passes, which a single whole day needs.
      if (missing) addIssue({ code: "custom", path: [missing], message: errorKey("dateRequired") });
      else if (end < start) addIssue({ code: "custom", path: ["end"], message: errorKey("endBeforeStart") });
    });

/** Without its times, an event lasts whole days; with them again, it takes the first hour of a working day. */
export function toggleAllDay({ start, end }: EventDraftValues, allDay: boolean): Partial<EventDraftValues> {
  const day = start.slice(0, 10);
  // Without this an event that has no times would get "T09:00", an hour without a day.
  if (!start && !end) return { allDay };
  if (allDay) return { allDay, start: day, end: end.slice(0, 10) };
  return { allDay, start: `${day}T09:00`, end: `${day}T10:00` };
}

export function eventDraftContent({ allDay, start, end, ...texts }: EventDraftValues): DraftChanges {
  // Unless both times are there, neither they nor all_day are sent.
  if (!start || !end) return texts;
  // Reverses the step back in shownTimes: a last day of 2026-12-31 goes out as 2027-01-01.
  if (allDay) return { ...texts, start, end: moveDay(end, 1), all_day: true };
  // A time without an offset is read in the device's zone, so it gets the offset that holds on its
  // own day.
  const instant = (time: string) => toLocalIsoWithOffset(new Date(time));
  return { ...texts, start: instant(start), end: instant(end), all_day: false };
}
