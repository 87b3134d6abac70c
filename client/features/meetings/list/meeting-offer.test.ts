/*
 * Pins down two choices: which calendar event counts as the call going on now, and which running
 * application is taken for the other side of it. Both are tested with tables of cases against a
 * fixed time.
 */
import { expect, test } from "vitest";
import type { CalendarEvent } from "~/client/features/calendar/calendar-api";
import type { MeetingApp, MeetingSource } from "~/desktop/shared/contracts/meetings";
import { meetingOffer, pickCalendarEventNow } from "./meeting-offer";

/**
 * Fixed, so that the distances in minutes don't depend on when the tests run.
 */
const now = new Date("2026-10-14T10:20:00Z");

/** A call that starts so many minutes from now. */
const call = (minutes: number, more: Partial<CalendarEvent> = {}): CalendarEvent => ({
  id: String(minutes),
  provider: "google",
  orvik_item: null,
  title: `In ${minutes}`,
  start: new Date(now.getTime() + minutes * 60_000).toISOString(),
  end: "",
  all_day: false,
  location: null,
  description: null,
  category: null,
  meeting_url: "https://ZOOM.us/j/1",
  link: null,
  ...more,
});

// The ID of a call is its distance in minutes, so "-10" names the call that began ten minutes ago.
// That one still counts and -10.1 doesn't; ahead, 1.5 counts and 2.1 doesn't. Nearness ignores the
// direction, and of -1 and 1 the first in the list wins.
test.each([
  ["one that starts in a moment", [call(1.5)], "1.5"],
  ["none that starts later", [call(2.1)], undefined],
  ["one that began ten minutes ago", [call(-10)], "-10"],
  ["none from before", [call(-10.1)], undefined],
  ["the nearest one", [call(2), call(-1)], "-1"],
  ["the first of two as near", [call(-1), call(1)], "-1"],
  [
    "none without a link, and none that takes the day",
    [call(0, { meeting_url: null }), call(1, { all_day: true })],
    undefined,
  ],
])("of the calendar's calls counts %s", (_, events, id) => {
  expect(pickCalendarEventNow(events, now)?.id).toBe(id);
});

const app = (source: MeetingSource, pid: number): MeetingApp => ({ source, name: source, pids: [pid] });
const [zoom, teams, meet] = [app("zoom", 1), app("teams", 2), app("meet", 3)];

// Each row gives the event, the running applications, and the expected source and process IDs. The
// two can differ: a Zoom link with only Teams running keeps the source "zoom" but takes process 2.
test.each([
  ["the application of the link", call(0), [meet, teams, zoom], "zoom", [1]],
  ["another one, though the link says where", call(0), [teams], "zoom", [2]],
  ["the likeliest without a link", undefined, [meet, teams], "teams", [2]],
  [
    "the one that runs, for a link that nobody knows",
    call(0, { meeting_url: "https://call.example" }),
    [meet],
    "meet",
    [3],
  ],
  ["nobody, where none runs", undefined, [], "other", []],
])("the other side is %s", (_, event, apps, source, pids) => {
  // Compares only the named properties; others in the offer go unchecked.
  expect(meetingOffer(event, apps, "Meeting")).toMatchObject({ pids, context: { source } });
});
