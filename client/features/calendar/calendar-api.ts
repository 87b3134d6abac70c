import { z } from "zod";
import { recordWith } from "~/client/api/cached-records";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import type { ScopedRequestOptions } from "~/client/api/request-options";
import { answerList, listOf } from "~/client/api/valid-items";
import { type EventTimes, eventSpan } from "~/client/shared/event-times";
import { addDays, startOfDay, toLocalIsoWithOffset } from "~/client/shared/times";

/** Every answer about events lies here or below. */
export const eventsPath = "/v1/calendar/events";

export const EVENT_CATEGORIES = [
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
export type EventCategory = (typeof EVENT_CATEGORIES)[number];

/** Calendars outside that events are written to. */
export const EDITOR_CALENDAR_PROVIDERS = ["google", "outlook"] as const;
export type EditorProvider = (typeof EDITOR_CALENDAR_PROVIDERS)[number];

const providerSchema = z.enum([...EDITOR_CALENDAR_PROVIDERS, "orvik"]);
export type CalendarProvider = z.infer<typeof providerSchema>;

const text = z.string().nullish().catch(null);

const eventSchema = z.object({
  id: z.string().min(1),
  provider: providerSchema,
  /** Of the service's own calendar: "event", or anything else for a reminder. */
  orvik_item: text,
  title: z.string().catch(""),
  /** An instant; of an event that takes whole days a date, the end's being the day after the last. */
  start: z.string().catch(""),
  end: z.string().catch(""),
  all_day: z
    .boolean()
    .nullish()
    .catch(null)
    .transform((value) => value === true),
  location: text,
  description: text,
  /** What the user chose; see `chosenCategoryOf`. It is written back as it came. */
  category: text,
  meeting_url: text,
  /** The event's page in its own calendar. */
  link: text,
});
export type CalendarEvent = z.infer<typeof eventSchema>;

/** Names an event among those of all calendars. */
export const eventKey = ({ provider, id }: Pick<CalendarEvent, "provider" | "id">): string =>
  `${provider}:${id}`;

export const isOwnEvent = ({ provider, orvik_item }: CalendarEvent): boolean =>
  provider === "orvik" && orvik_item === "event";
export const isOwnReminder = (event: CalendarEvent): boolean =>
  event.provider === "orvik" && !isOwnEvent(event);

const providerStateSchema = z.object({
  provider: providerSchema,
  status: z.enum(["ok", "error", "not_connected"]).catch("ok"),
});

/** From one moment to just before another. */
export interface CalendarWindow {
  from: Date;
  to: Date;
}

const CALENDAR_STALE_MS = 30_000;

const windowParameters = ({ from, to }: CalendarWindow) => ({
  from: toLocalIsoWithOffset(from),
  to: toLocalIsoWithOffset(to),
});

const events = defineQuery({
  path: (window: CalendarWindow) => [eventsPath, windowParameters(window)] as const,
  answer: z.object({
    items: answerList(eventSchema),
    providers: answerList(providerStateSchema),
  }),
  staleTime: CALENDAR_STALE_MS,
});
export const { useQuery: useCalendarEvents, queryOptions: calendarEventsOptions } = events;

const changesEvents = { answer: z.unknown(), refreshes: [eventsPath] };

interface EventBody extends EventTimes {
  title: string;
  /** May be empty. */
  location: string;
}

export const { fetch: createEvent } = defineMutation({
  name: "createEvent",
  path: eventsPath,
  body: ({ location, ...event }: EventBody & { provider: EditorProvider }) => ({
    ...event,
    location: location || null,
  }),
  async twins({ provider, title, ...times }, options) {
    const day = startOfDay(eventSpan(times)?.start ?? new Date());
    const { items } = await events.fetch({ from: day, to: addDays(day, 1) }, options);
    return items
      .filter(
        (event) =>
          event.provider === provider &&
          event.title === title &&
          Date.parse(event.start) === Date.parse(times.start),
      )
      .map((event) => [event.id, event]);
  },
  ...changesEvents,
});

/** Where an event is changed or removed: each calendar has its own place. */
function eventPath({ provider, id }: Pick<CalendarEvent, "provider" | "id">): string {
  return provider === "orvik"
    ? apiPath`/v1/calendar/orvik-events/${id}`
    : apiPath`/v1/calendar/events/${provider}/${id}`;
}

/** Where an event stands in lists. Other calendars may have one with the same identifier. */
const placeOf = ({ provider, id }: CalendarEvent) => ({ path: eventsPath, id, where: { provider } });

export type EventChanges = Partial<EventBody> & { category?: EventCategory | "auto" };

interface EventChange {
  event: CalendarEvent;
  data: EventChanges;
}

/** What is changed shows at once, where it will be. */
const changesEvent = {
  name: "updateEvent",
  method: "PATCH",
  path: ({ event }: EventChange) => eventPath(event),
  shows: ({ event, data: { category, ...data } }: EventChange) => ({
    ...placeOf(event),
    change: { ...data, ...(category && { category: category === "auto" ? null : category }) },
  }),
  ...changesEvents,
} as const;

/** Moves an event to other times. */
export const { useMutation: useUpdateEvent } = defineMutation({
  ...changesEvent,
  body: ({ data }: EventChange) => data,
});

/** Changes an event in any way. Calendars take it as a whole. */
export const { fetch: updateWholeEvent } = defineMutation({
  ...changesEvent,
  async wholeBody({ event, data }: EventChange, options) {
    const { title, location, start, end, all_day, category } = {
      ...(await readEvent(event, options)),
      ...data,
    };
    const body = { title, location: location || null, start, end, all_day };
    return isOwnEvent(event) ? body : { ...body, category: category ?? "auto" };
  },
});

/** How far from its day an event that was moved elsewhere is looked for. */
const reachDays = 31;

/** Calendars outside give no single event. */
async function readEvent(
  { provider, id, start, end }: CalendarEvent,
  options: ScopedRequestOptions,
): Promise<CalendarEvent> {
  if (provider === "orvik") return orvikEvent.fetch(id, options);
  const window = { from: addDays(new Date(start), -reachDays), to: addDays(new Date(end), reachDays) };
  return recordWith({ provider, id }, (await events.fetch(window, options)).items);
}

export const { useMutation: useDeleteEvent } = defineMutation({
  name: "deleteEvent",
  method: "DELETE",
  path: (event: CalendarEvent) =>
    isOwnReminder(event) ? apiPath`/v1/schedules/${event.id}` : eventPath(event),
  shows: (event) => ({ ...placeOf(event), change: null }),
  ...changesEvents,
});

/** Deleting many events takes the calendars long. */
export const CLEAR_TIMEOUT_MS = 5 * 60_000;

const clearResultSchema = z.object({ deleted: z.number().catch(0), failed: z.number().catch(0) });

export const { useMutation: useClearEvents } = defineMutation({
  name: "clearEvents",
  method: "DELETE",
  path: ({ window, provider }: { window: CalendarWindow; provider: CalendarProvider | undefined }) =>
    [eventsPath, { ...windowParameters(window), provider }] as const,
  answer: answerList(clearResultSchema),
  request: { timeoutMs: CLEAR_TIMEOUT_MS },
  refreshes: [eventsPath],
});

/** Hands an event of the service's own calendar to a calendar outside, which invites its guests. */
export const { fetch: sendOrvikEvent, useMutation: useSendOrvikEvent } = defineMutation({
  name: "sendOrvikEvent",
  path: ({ eventId }: { eventId: string; provider: EditorProvider }) =>
    apiPath`/v1/calendar/orvik-events/${eventId}/send`,
  body: ({ provider }) => ({ provider }),
  ...changesEvents,
});

const invitesSchema = z.object({
  offer: z.enum(["connect", "send"]),
  providers: listOf(z.enum(EDITOR_CALENDAR_PROVIDERS)),
});

const orvikEvent = defineQuery({
  path: (eventId: string) => apiPath`/v1/calendar/orvik-events/${eventId}`,
  answer: eventSchema.extend({
    attendees: listOf(z.string()),
    /** What the service offers to do for the guests. */
    invites: invitesSchema.nullish().catch(null),
  }),
  staleTime: CALENDAR_STALE_MS,
});
export const { useQuery: useOrvikEvent } = orvikEvent;
