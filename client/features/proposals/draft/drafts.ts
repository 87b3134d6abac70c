import { addDays, dateKey, parseDateKey, timeKey } from "~/client/shared/times";
import { evidencePart, textIn } from "../proposal/evidence";
import {
  type DraftEvent,
  type DraftFile,
  EVENT_DRAFT_ACTION_KINDS,
  MAIL_DRAFT_CHANNELS,
  MESSAGE_DRAFT_CHANNELS,
  type Proposal,
  type ProposalAction,
} from "../proposals-api";

/** What an action would send in the user's name, or write into a calendar. */
export type ProposalDraft = {
  /** The action's place on its card. */
  index: number;
  action: ProposalAction;
} & ({ variant: "mail" | "message" } | { variant: "event"; event: DraftEvent });

const isOneOf = (list: readonly string[], value: string | undefined) => list.some((one) => one === value);

/** The drafts of a card, in the order of its actions. */
export function readDrafts({ actions, evidence }: Proposal): ProposalDraft[] {
  return actions.flatMap((action, index): ProposalDraft[] => {
    const { kind, channel, event } = action;
    if (kind === "draft_reply") {
      return [{ index, action, variant: isOneOf(MESSAGE_DRAFT_CHANNELS, channel) ? "message" : "mail" }];
    }
    if (!event || !isOneOf(EVENT_DRAFT_ACTION_KINDS, kind)) return [];
    return [{ index, action, variant: "event", event: wholeEvent(event, evidence) }];
  });
}

/** A change names only what is new: the rest is the event as it was. */
function wholeEvent(event: DraftEvent, evidence: Proposal["evidence"]): DraftEvent {
  const before = evidencePart(evidence, "before");
  const hasTimes = Boolean(event.start && event.end);
  return {
    ...event,
    title: event.title ?? textIn(before.title) ?? textIn(evidence.event_title),
    location: event.location ?? textIn(before.location),
    ...(!hasTimes && {
      start: textIn(before.start),
      end: textIn(before.end),
      all_day: before.all_day === true,
    }),
  };
}

/** A draft that is kept by the service can be changed there before anybody sends it. */
export const isSavedDraft = ({ variant, action }: ProposalDraft): boolean =>
  variant === "event" || isOneOf([...MAIL_DRAFT_CHANNELS, ...MESSAGE_DRAFT_CHANNELS], action.channel);

/* An event that takes whole days ends on the day after its last one. People name the last one. */

const isAllDay = ({ all_day, start }: DraftEvent): boolean =>
  all_day ?? start?.length === "2026-10-14".length;

export function moveDay(date: string, days: number): string {
  const day = parseDateKey(date);
  return day ? dateKey(addDays(day, days)) : date;
}

/** The last day of an event that takes whole days. A single day may come without an end of its own. */
function lastDay(start: string, end: string): string {
  const last = moveDay(end, -1);
  return last < start ? start : last;
}

/** When an event begins and ends, as people say it. */
export function eventTimes(event: DraftEvent): { start: string; end: string; allDay: boolean } {
  const { start = "", end = "" } = event;
  const allDay = isAllDay(event);
  if (!allDay) return { start, end, allDay };
  const day = start.slice(0, 10);
  return { start: day, end: end && lastDay(day, end.slice(0, 10)), allDay };
}

/* Forms */

export interface MailDraftValues {
  to: string;
  cc: string;
  bcc: string;
  subject: string;
  body: string;
  files: DraftFile[];
}

export interface EventDraftValues {
  title: string;
  allDay: boolean;
  /** A day, or a day and a time of this device. */
  start: string;
  end: string;
  location: string;
  description: string;
}

export const mailDraftValues = ({ action }: ProposalDraft): MailDraftValues => ({
  to: action.to ?? "",
  cc: action.cc ?? "",
  bcc: action.bcc ?? "",
  subject: action.subject ?? "",
  body: action.body ?? "",
  files: action.attachments,
});

export function eventDraftValues(event: DraftEvent): EventDraftValues {
  const { start, end, allDay } = eventTimes(event);
  const localTime = (moment: string) => {
    if (allDay || moment.length <= 10) return moment;
    const date = new Date(moment);
    return Number.isNaN(date.getTime()) ? "" : `${dateKey(date)}T${timeKey(date)}`;
  };
  return {
    title: event.title ?? "",
    allDay,
    start: localTime(start),
    end: localTime(end),
    location: event.location ?? "",
    description: event.description ?? "",
  };
}
