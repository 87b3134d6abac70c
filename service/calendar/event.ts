import { z } from "zod";
import { Refusal } from "~/service/core/refusal";

/** Calendars of other services, which somebody connects. */
export const outsideCalendars = ["google", "outlook"] as const;
export type OutsideCalendar = (typeof outsideCalendars)[number];

export const eventCategories = [
  "birthday",
  "travel",
  "health",
  "food",
  "meeting",
  "work",
  "personal",
  "reminder",
  "other",
] as const;

export type CalendarEvent = {
  id: string;
  provider: OutsideCalendar | "orvik";
  /** In ORVIK's own calendar: an event, or what it only reminds of. */
  orvik_item?: "event" | "reminder";
  title: string;
  /** An instant; of an event that takes whole days a date, the end's being the day after the last. */
  start: string;
  end: string;
  all_day: boolean;
  location: string;
  description: string;
  category?: (typeof eventCategories)[number] | null;
  meeting_url?: string;
  /** The event's page in its own calendar. */
  link?: string;
  /** Who is invited, as "Name <address>". */
  attendees?: string[];
  /** What the client isn't told. */
  inner?: {
    /** How its calendar names it, where that isn't `id`: two calendars may use the same name. */
    name?: string;
    /** The zone in which the event is planned, if it isn't the sample people's. */
    zone?: string;
    /** It was ORVIK's own until it was sent to this calendar. */
    isCopy?: boolean;
    /** Its calendar doesn't let go of it. */
    isStubborn?: boolean;
    /** Until when its owner doesn't want to be asked about its guests. */
    askAgainAt?: number;
  };
};

/** What an event has when nobody says anything else. */
export const plainEvent = { provider: "google", all_day: false, location: "", description: "" } as const;

const moment = z.union([z.iso.datetime({ offset: true }), z.iso.date()]);

/** What somebody writes of an event. */
export const eventFields = {
  title: z.string().trim().min(1).max(300),
  location: z.string().max(500),
  start: moment,
  end: moment,
  all_day: z.boolean(),
};

/** The same in a request to a calendar, where no place is none. */
export const writtenEvent = z.strictObject({ ...eventFields, location: eventFields.location.nullable() });
type WrittenEvent = z.infer<typeof writtenEvent>;

type EventTimes = Pick<CalendarEvent, "start" | "end" | "all_day">;

const isDate = (value: string) => /^\d{4}-\d{2}-\d{2}$/.test(value);

export function checkEventTimes({ start, end, all_day }: EventTimes) {
  const length = Date.parse(end) - Date.parse(start);
  if (isDate(start) !== all_day || isDate(end) !== all_day || length < 0 || (all_day && length === 0)) {
    throw new Refusal(422, { code: "invalid_event_time" });
  }
}

/** From one time to just before another, in the zone of the one who asks. */
export type Window = { from: string; to: string };

/** Whether any of the event lies in the window. */
export function touches({ start, end, all_day }: EventTimes, window: Window): boolean {
  if (all_day) return `${end}T00:00` > window.from.slice(0, 16) && `${start}T00:00` < window.to.slice(0, 16);
  const [from, to] = [Date.parse(window.from), Date.parse(window.to)];
  return Date.parse(start) < to && Math.max(Date.parse(end), Date.parse(start) + 1) > from;
}

/** The event with what a request says anew; the rest stays. */
export function changedEvent(event: CalendarEvent, change: Partial<WrittenEvent>): CalendarEvent {
  const { location = event.location, ...more } = change;
  const changed = { ...event, ...more, location: location ?? "" };
  checkEventTimes(changed);
  return changed;
}

const homeZone = "Asia/Dubai";

/** As the client reads it: some calendars write an event's times in its own zone, the others in UTC. */
export function answerOf({ inner, ...stored }: CalendarEvent) {
  const event = { ...stored, id: inner?.name ?? stored.id };
  if (event.all_day) return event;
  const write = event.provider === "google" ? inZone(inner?.zone ?? homeZone) : inUtc;
  return { ...event, start: write(event.start), end: write(event.end) };
}

const inUtc = (moment: string) => new Date(moment).toISOString();

/** Made once for each zone: a format takes longer to make than a time to write. */
const formats = new Map<string, Intl.DateTimeFormat>();

const inZone = (timeZone: string) => (moment: string) => {
  const format =
    formats.get(timeZone) ??
    new Intl.DateTimeFormat("sv", {
      year: "numeric",
      month: "2-digit",
      day: "2-digit",
      hour: "2-digit",
      minute: "2-digit",
      second: "2-digit",
      timeZoneName: "longOffset",
      timeZone,
    });
  formats.set(timeZone, format);
  const [date, time, zone = ""] = format.format(new Date(moment)).split(" ");
  return `${date}T${time}${zone.slice(3).replace("−", "-") || "+00:00"}`;
};
