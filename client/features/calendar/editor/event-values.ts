/*
 * Translates between an event and the values of the editor's form, in both directions. An event or
 * a day becomes starting values, the schema checks what was typed, and the result is compared with
 * the event so that only differences go out, either as changes or as a draft for the owner. The
 * comparison turns the event into form values again, so both sides have the same shape and an
 * absent location equals an empty one.
 */
import { z } from "zod";
import type { PreparedDraft } from "~/client/features/proposals/drafts-api";
import { EVENT_LOCATION_MAX, EVENT_TITLE_MAX } from "~/client/features/proposals/prepared-draft";
import type { TextKey } from "~/client/i18n/catalogue";
import { changedValues } from "~/client/shared/changed-values";
import { changedTimes, fromTypedTimes, toTypedTimes, typedTimesSchema } from "~/client/shared/event-times";
import { dateKey } from "~/client/shared/times";
import { timeOfMinutes } from "~/client/shared/wall-clock";
import {
  type CalendarEvent,
  EDITOR_CALENDAR_PROVIDERS,
  type EditorProvider,
  EVENT_CATEGORIES,
  type EventChanges,
} from "../calendar-api";
import { chosenCategoryOf } from "../events/event-category";

const NEW_EVENT_DURATION_MIN = 60;

type EditorError = Extract<TextKey, `calendar:editor.errors.${string}`>;
/**
 * The cast means that a misspelt name is not caught by the type check.
 */
const errorKey = (name: string) => `calendar:editor.errors.${name}` as EditorError;

const textsSchema = z.object({
  title: z.string().trim().min(1, errorKey("titleRequired")).max(EVENT_TITLE_MAX, errorKey("titleTooLong")),
  location: z.string().trim().max(EVENT_LOCATION_MAX),
  provider: z.enum(EDITOR_CALENDAR_PROVIDERS),
  /** "auto": by the event's words. */
  category: z.enum(["auto", ...EVENT_CATEGORIES]),
});

export const eventEditorSchema = (event: CalendarEvent | null) =>
  textsSchema.and(
    typedTimesSchema(event, {
      date: errorKey("dateInvalid"),
      time: errorKey("timeInvalid"),
      endBeforeStart: errorKey("endBeforeStart"),
    }),
  );
export type EventValues = z.infer<ReturnType<typeof eventEditorSchema>>;

/** The next full hour, as long as there is one today. */
function defaultEventTimes(now: Date): Pick<EventValues, "startTime" | "endTime"> {
  // At 14:20 this gives 15:00. At 23:10 the next full hour would be 1440 minutes, so the start is
  // held at 23:00 and the end comes to 1440, the close of the day.
  const start = Math.min((now.getHours() + 1) * 60, 23 * 60);
  return { startTime: timeOfMinutes(start), endTime: timeOfMinutes(start + NEW_EVENT_DURATION_MIN) };
}

export const newEventValues = (day: Date, provider: EditorProvider, now: Date): EventValues => ({
  title: "",
  provider,
  allDay: false,
  date: dateKey(day),
  ...defaultEventTimes(now),
  location: "",
  category: "auto",
});

export const eventToValues = (event: CalendarEvent): EventValues => ({
  ...toTypedTimes(event),
  title: event.title,
  provider: event.provider === "orvik" ? "google" : event.provider,
  location: event.location ?? "",
  category: chosenCategoryOf(event) ?? "auto",
});

/**
 * The provider is left out on purpose: an orvik event gets "google" in the form because the schema
 * allows only outside calendars, and that must not count as a change.
 */
const wordsOf = ({ title, location, category }: EventValues) => ({ title, location, category });

/** What was changed of an event. When it takes place counts as one thing. */
export const eventChanges = (event: CalendarEvent, values: EventValues): EventChanges => ({
  ...changedValues(wordsOf(eventToValues(event)), wordsOf(values)),
  ...changedTimes(event, values),
});

/** What a member asks the owner to write into the calendar; null where nothing would change. */
export function preparedEvent(event: CalendarEvent | null, values: EventValues): PreparedDraft | null {
  if (!event) {
    const { provider, title, location } = values;
    // With no earlier event there is nothing to compare, so the draft carries all the times.
    return { kind: "event_create", provider, title, location, ...fromTypedTimes(values, null) };
  }
  // Drafts carry no category. It is removed before the check for emptiness, so changing nothing
  // but the category gives null and no draft.
  const { category: _, ...changes } = eventChanges(event, values);
  if (Object.keys(changes).length === 0) return null;
  return { kind: "event_update", provider: event.provider, event_id: event.id, ...changes };
}
