/*
 * Checks the pure parts of the calendar: guessing a category, finding the days an event touches,
 * placing events in a day's column and turning a drag into new times. Pixels and minutes are tied
 * together by the scale of 0.8 pixels a minute. Tests that depend on the clock set TZ before they
 * build a date, because texts without an offset are read in the device's zone.
 */
import { afterEach, describe, expect, test } from "vitest";
import type { CalendarEvent } from "./calendar-api";
import { eventCategoryOf } from "./events/event-category";
import { eventDayKeys } from "./events/event-days";
import { eventTimeRangeLabel } from "./events/event-times";
import { layoutDayEvents, pixelsOf, withDragged } from "./grid/place-events";
import { draggedSpan } from "./grid/use-event-drag";

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

/**
 * The cast lets a test name only the fields it is about; the optional ones stay undefined.
 */
const event = (fields: Partial<CalendarEvent>) =>
  ({
    id: "e",
    provider: "google",
    title: "",
    start: "",
    end: "",
    all_day: false,
    ...fields,
  }) as CalendarEvent;

// Words count only when whole: "Run 5k" is health but "runway" is not, and "Dungym" doesn't match
// on its ending. A chosen category beats the words, and an orvik event without orvik_item is a
// reminder whatever its title says.
test.each([
  [{ title: "Обед с командой" }, "food"],
  [{ title: "Lunch meeting" }, "food"],
  [{ title: "Zoom call" }, "meeting"],
  [{ title: "ДР коллеги" }, "birthday"],
  [{ title: "друг" }, "other"],
  [{ title: "Run 5k" }, "health"],
  [{ title: "runway" }, "other"],
  [{ title: "Dungym" }, "other"],
  [{ title: "Plans", location: "Online" }, "meeting"],
  [{ title: "Dinner", category: "work" }, "work"],
  [{ title: "Birthday", provider: "orvik" }, "reminder"],
] as const)("%o is %s", (fields, category) => {
  expect(eventCategoryOf(event(fields))).toBe(category);
});

test("an event touches the days on which something of it happens", () => {
  process.env.TZ = "Asia/Dubai";
  const daysOf = (start: string, end: string, all_day = false) =>
    eventDayKeys(event({ start, end, all_day }));
  // The end of a whole-day event is the day after its last, so the 3rd is left out.
  expect(daysOf("2026-05-01", "2026-05-03", true)).toEqual(["2026-05-01", "2026-05-02"]);
  // Dubai is four hours ahead of UTC: this runs from 23:00 to midnight, and an end at exactly
  // 00:00 doesn't touch the next day. One hour more, as below, does.
  expect(daysOf("2026-05-01T19:00:00Z", "2026-05-01T20:00:00Z")).toEqual(["2026-05-01"]);
  expect(daysOf("2026-05-01T19:00:00Z", "2026-05-01T21:00:00Z")).toEqual(["2026-05-01", "2026-05-02"]);
  expect(daysOf("soon", "later")).toEqual([]);
});

describe("a day's column", () => {
  // Each event's id is its position in the arguments, and lanes are counted from 1 in the text.
  // Month 9 is October, as Date counts from 0.
  const lanesOf = (...times: [string, string][]) =>
    layoutDayEvents(
      times.map(([from, to], place) =>
        event({ id: String(place), start: `2026-10-14T${from}`, end: `2026-10-14T${to}` }),
      ),
      new Date(2026, 9, 14),
    ).map(({ event: { id }, lane, lanes }) => `${id}: ${lane + 1} of ${lanes}`);

  test("shares its width among what overlaps", () => {
    // The third begins just as the second ends, so it shares with nobody and gets the full width.
    expect(lanesOf(["10:00", "11:00"], ["10:30", "11:30"], ["11:30", "12:00"])).toEqual([
      "0: 1 of 2",
      "1: 2 of 2",
      "2: 1 of 1",
    ]);
    // The last two don't overlap each other, but both overlap the first. They use the second lane
    // in turn, so two lanes are enough for three events.
    expect(lanesOf(["09:00", "12:00"], ["09:00", "10:00"], ["10:00", "11:00"])).toEqual([
      "0: 1 of 2",
      "1: 2 of 2",
      "2: 2 of 2",
    ]);
  });

  test.each([
    ["Europe/Berlin", "2026-03-29", "2026-03-29T00:30Z", "2026-03-29T02:00Z", "01:30", 150],
    ["Asia/Dubai", "2026-03-29", "2026-03-29T00:30Z", "2026-03-29T02:00Z", "04:30", 90],
    ["Europe/Berlin", "2026-10-25", "2026-10-25T00:30Z", "2026-10-25T01:30Z", "02:30", 60],
    ["Europe/Berlin", "2026-10-25", "2026-10-24T21:00Z", "2026-10-25T03:00Z", "00:00", 240],
  ])("%s on %s draws %s to %s from %s, %i minutes high", (device, day, start, end, from, minutes) => {
    // In Berlin on 29 March the clock skips from 02:00 to 03:00, so 01:30 to 04:00 is drawn 150
    // minutes high though 90 pass. On 25 October both ends read 02:30, and the hour that passes
    // gives the height. The last case starts at 23:00 the day before and is cut at midnight.
    process.env.TZ = device;
    const [year = 0, month = 1, date] = day.split("-").map(Number);
    const [place] = layoutDayEvents([event({ start, end })], new Date(year, month - 1, date));
    const [hours = 0, rest = 0] = from.split(":").map(Number);
    expect(place).toMatchObject({ top: (hours * 60 + rest) * 0.8, height: minutes * 0.8 });
  });

  test.each([
    ["stretch", "2026-10-14T21:00", "2026-10-15T00:00", -60, "21:00–23:00"],
    ["stretch", "2026-10-25T00:30Z", "2026-10-25T01:30Z", 30, "02:30–04:00"],
    ["move", "2026-10-14T10:07", "2026-10-14T10:12", 900, "23:45–23:50"],
  ] as const)("%s of %s to %s by %i minutes gives %s", (mode, start, end, minutes, times) => {
    process.env.TZ = "Europe/Berlin";
    const from = new Date(start);
    const day = new Date(from.getFullYear(), from.getMonth(), from.getDate());
    const places = layoutDayEvents([event({ start, end })], day);
    // The drag starts from the drawn place. In the second case that is 02:30 with 60 minutes of
    // height, so the lower edge is at 03:30 and 30 more give 04:00. In the third, 900 minutes
    // would pass midnight, so the start is held at 23:45 and the five minutes of length are kept.
    const spans = places.map((place) => draggedSpan(place, day, mode, pixelsOf(minutes)));
    expect(spans.map((span) => eventTimeRangeLabel(event({}), span))).toEqual([times]);
  });

  test.each([
    { taken: 14, minutes: -180, drawn: ["14: 1140–1380"] },
    { taken: 14, minutes: 60, drawn: ["14: 1380–1440", "15: 0–180"] },
    { taken: 15, minutes: 180, drawn: ["15: 60–300"] },
    // It stays in the column where it was taken.
    { taken: 15, minutes: -600, drawn: ["14: 1215–1440", "15: 0–15"] },
  ])(
    "an event over midnight, taken on the $taken. and moved by $minutes minutes, is drawn where it will be",
    ({ taken, minutes, drawn }) => {
      const events = [event({ start: "2026-10-14T22:00", end: "2026-10-15T02:00" })];
      // The 13th and 16th have no places of their own; they show that the dragged event isn't
      // drawn where it doesn't reach.
      const columns = [13, 14, 15, 16].map((date) => {
        const day = new Date(2026, 9, date);
        return { date, day, places: date === 14 || date === 15 ? layoutDayEvents(events, day) : [] };
      });
      // Only the column where the event was taken yields the span. Taken on the 15th and moved by
      // -600, it is held with 15 minutes left in that column: 20:15 to 00:15, drawn as 1215–1440
      // and 0–15.
      const span = columns.flatMap(({ date, day, places }) =>
        date === taken ? places.map((place) => draggedSpan(place, day, "move", pixelsOf(minutes))) : [],
      )[0];
      if (!span || !events[0]) throw new Error("Nothing was taken.");
      const dragged = { event: events[0], span };
      expect(
        columns.flatMap(({ date, day, places }) =>
          withDragged(places, dragged, day).map(
            ({ top, until }) => `${date}: ${Math.round(top / pixelsOf(1))}–${until}`,
          ),
        ),
      ).toEqual(drawn);
    },
  );
});
