/*
 * Turns short hand-written log lines into the activity records of the two sample circles. Each
 * line gives a day, a time, a person and what they did, and becomes one record or, with several
 * summaries, a run of them spaced 22 seconds apart. Nothing is sorted afterwards, so the
 * newest-first order rests on the order of the lines and on the reversal within each run.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, type Person } from "~/service/sample/cast";
import type { Activity, Deed } from "../store";

const { maya, lina, karim, dalia } = cast;

/**
 * The day counts from the clock's own day: 0 is today, -1 yesterday. A null area is for the
 * membership itself and gives an action such as "circle.joined", where mail would give
 * "mail.prepared".
 */
type Line = [
  day: number,
  time: string,
  who: Person,
  verb: Deed["verb"],
  area: Deed["area"],
  ...summaries: string[],
];

/** How long somebody takes for each of several changes that they make in one go. */
const changeMs = 22_000;

/** The newest first. Several summaries are changes in one go. */
const mayasLog: Line[] = [
  [0, "10:06", lina, "prepared", "mail", "A darker grout, and two boards to look at"],
  [
    0,
    "09:41",
    lina,
    "changed",
    "calendar",
    "Teak & Co., samples",
    "Mrs Nasser, grout and fronts",
    "Tiles with Omar",
    "Studio weekly",
    "First tiles, Nasser kitchen",
    "Call Al Noor",
    "Choose the worktop",
  ],
  [0, "08:12", karim, "added", "tasks", "Car registration, papers in the glove box"],
  [0, "08:09", karim, "declined", "needs_you", "A reminder for the school evening"],
  [-1, "18:52", karim, "changed", "tasks", "Noor's swimming bag"],
  [-1, "16:20", lina, "added", "memory", "Quote 2231 from Al Noor is the one to beat"],
  [-1, "11:05", lina, "added", "calendar", "Samir, ten minutes by phone"],
  [-1, "10:58", lina, "deleted", "calendar", "Samir, an hour at the studio"],
  [-2, "21:14", karim, "opened", null],
  [-2, "21:13", karim, "joined", null],
  [-3, "12:31", lina, "prepared", "messengers", "Warehouse 14: who has the key to the yard?"],
  [-5, "17:45", lina, "prepared", "mail", "The handrail comes a week later"],
  [
    -6,
    "16:04",
    lina,
    "changed",
    "calendar",
    "Oak samples, Al Noor Joinery",
    "Worktop template, Nasser kitchen",
    "Plumber, Nasser kitchen",
    "Electrician, Nasser kitchen",
    "Fitting, Nasser kitchen",
    "Ovens and taps, Nasser kitchen",
    "Last coat, Nasser kitchen",
    "Handrail, Warehouse 14",
    "Kiln room, Warehouse 14",
    "Second stair, Warehouse 14",
    "Fire door, Warehouse 14",
    "Floor paint, Warehouse 14",
    "Three offers for the lift",
    "Hearing at the Permit Office",
    "Curtains, Marina flat",
    "Pendants, Marina flat",
    "Photographs, Marina flat",
    "Linen with Aigul",
    "Lamps with Tariq",
    "Accounts for October",
    "Portfolio, first pages",
    "Paper for the plotter",
    "Yusuf's first morning",
    "Dalia and the baby, lunch",
    "Lisbon, what to bring",
    "Studio closed",
  ],
  [-6, "16:01", lina, "opened", null],
  [-9, "09:22", lina, "added", "tasks", "Ask for the balcony lock"],
  [-12, "17:30", dalia, "changed", null],
  [-12, "16:48", dalia, "prepared", "mail", "Five things for Yusuf"],
  [-13, "10:15", dalia, "prepared", "calendar", "Handing over, half an hour each"],
  [-13, "10:02", dalia, "added", "contacts", "Yusuf Demir"],
  [-14, "09:11", lina, "joined", null],
];

const omarsLog: Line[] = [
  [0, "09:20", maya, "prepared", "mail", "Sand for the yard, Thursday"],
  [-1, "17:36", maya, "prepared", "calendar", "Crane, two hours"],
  [-4, "12:10", maya, "changed", "tasks", "Order more masks"],
  [-11, "08:40", maya, "joined", null],
];

/** What members did before the service's first day was half over. */
export function sampleActivity({ since }: Clock) {
  // Keeps the lines in the order they were written. A new line belongs where its time falls, and a
  // long run must end before the line above it begins.
  const logOf = (lines: Line[]) => lines.flatMap(activitiesOf);

  // The id is made from person, day, time and position, so two lines for the same person at the
  // same minute would share ids.
  function activitiesOf([day, time, who, verb, area, ...summaries]: Line): Activity[] {
    const startedAt = Date.parse(since(day, time));
    // A line without summaries, such as "joined", still needs one record. An empty list would give
    // none.
    const deeds = summaries.length > 0 ? summaries : [""];
    // Times rise with the index, so the run is turned round to put the newest first. The seven
    // calendar changes from 09:41 end 6 × 22 = 132 seconds later, at 09:43:12, and that last one
    // leads.
    return deeds
      .map((summary, index) => ({
        id: idOf("activity", who.id, String(day), time, String(index)),
        memberName: who.name,
        at: startedAt + index * changeMs,
        verb,
        area,
        action: `${area ?? "circle"}.${verb}`,
        summary,
      }))
      .reverse();
  }

  // The arrays are new on each call. The store later puts fresh activity at their front, which
  // therefore doesn't carry over into another service.
  return { maya: logOf(mayasLog), omar: logOf(omarsLog) };
}
