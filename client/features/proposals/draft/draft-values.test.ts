/*
 * Follows an event's times from the service's shape into the form's fields and back, and tests
 * which values the draft schemas accept. The event tests turn a prepared event into form values,
 * alter a copy as a user would, and compare the resulting patch. Where an expected value depends
 * on an offset, the test sets the zone to Berlin first.
 */
import { afterEach, describe, expect, test } from "vitest";
import { draftChanges } from "../prepared-draft";
import {
  type EventDraftValues,
  eventDraftContent,
  eventDraftSchema,
  eventDraftValues,
  mailDraftSchema,
  toggleAllDay,
} from "./draft-values";

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

/**
 * Takes the same path as the event form: both sides become content for the service before they are
 * compared.
 */
const eventDraftPatch = (before: EventDraftValues, after: EventDraftValues) =>
  draftChanges(eventDraftContent(before), eventDraftContent(after));

const texts = { location: "", description: "" };
const timed = {
  ...texts,
  title: "Fitting",
  start: "2026-10-23T08:00:00Z",
  end: "2026-10-23T09:00:00Z",
  all_day: false,
};
/**
 * A single whole day: its stored end is the day after, here across the turn of the year.
 */
const oneDay = { ...texts, title: "Fair", start: "2026-12-31", end: "2027-01-01", all_day: true };

describe("an event's times", () => {
  test("take the offset of their new day", () => {
    process.env.TZ = "Europe/Berlin";
    const before = eventDraftValues(timed);
    expect(before).toMatchObject({ start: "2026-10-23T10:00", end: "2026-10-23T11:00" });
    // Berlin leaves summer time on 25 October 2026, so 10:00 is +02:00 on the 23rd but +01:00 on
    // the 26th.
    const after = { ...before, start: "2026-10-26T10:00", end: "2026-10-26T11:00" };
    expect(eventDraftPatch(before, after)).toEqual({
      start: "2026-10-26T10:00:00+01:00",
      end: "2026-10-26T11:00:00+01:00",
      all_day: false,
    });
  });

  test("name the last of whole days, and send the day after", () => {
    const before = eventDraftValues(oneDay);
    expect(before).toMatchObject({ allDay: true, start: "2026-12-31", end: "2026-12-31" });
    expect(eventDraftPatch(before, { ...before, title: "Stone fair" })).toEqual({ title: "Stone fair" });
    expect(eventDraftPatch(before, { ...before, end: "2027-01-01" })).toMatchObject({ end: "2027-01-02" });
  });

  test("lose their hours with 'all day' and get a working hour back", () => {
    process.env.TZ = "Europe/Berlin";
    const before = eventDraftValues(timed);
    const whole = { ...before, ...toggleAllDay(before, true) };
    expect(eventDraftPatch(before, whole)).toEqual({
      start: "2026-10-23",
      end: "2026-10-24",
      all_day: true,
    });
    expect(toggleAllDay(whole, false)).toMatchObject({ start: "2026-10-23T09:00", end: "2026-10-23T10:00" });
  });
});

test("only what was changed is checked", () => {
  const long = "x".repeat(600);
  const event = eventDraftValues({ ...timed, location: long });
  const passes = (change: object) => eventDraftSchema(event).safeParse({ ...event, ...change }).success;
  // In order: nothing changed, an over-long location made longer, a title of one space, and an end
  // without its hour on an event that has hours.
  expect(
    [{}, { location: `${long}y` }, { title: " " }, { end: event.start.slice(0, 10) }].map(passes),
  ).toEqual([true, false, false, false]);
  const mail = {
    to: "Lind, Anna <anna@example.com>",
    cc: "",
    bcc: "",
    subject: long,
    body: "Hello",
    files: [],
  };
  expect(mailDraftSchema(mail).safeParse(mail).success).toBe(true);
  expect(mailDraftSchema(mail).safeParse({ ...mail, body: " \n" }).success).toBe(false);
});
