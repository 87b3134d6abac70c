import { minutesOfTime } from "~/client/shared/times";
import { buildWallClock, parseWallClock, timeOfMinutes, zoneOffset } from "~/client/shared/wall-clock";
import type { HolidayAction, HolidayChange } from "./holiday-api";
import { type HolidayMeeting, noteFor } from "./plan";

/** What the owner chooses for a meeting. */
export interface HolidayChoice {
  action: HolidayAction;
  /** Where the meeting would move. */
  day: string;
  start: string;
  end: string;
  /** The length that the meeting keeps while its start is tried out. */
  minutes: number;
  body: string;
}

/** By the meeting. */
export type HolidayChoices = Readonly<Record<string, HolidayChoice>>;

export function startingChoice(meeting: HolidayMeeting): HolidayChoice {
  const slot = meeting.move_to ?? meeting;
  const from = parseWallClock(slot.start);
  const start = from?.time ?? "";
  const end = parseWallClock(slot.end)?.time ?? "";
  return {
    action: meeting.action,
    day: from?.day ?? "",
    start,
    end,
    minutes: minutesOfTime(end) - minutesOfTime(start),
    body: noteFor(meeting, meeting.action)?.body ?? "",
  };
}

export function chooseAction(
  meeting: HolidayMeeting,
  choice: HolidayChoice,
  chosen: HolidayAction,
): HolidayChoice {
  if (chosen === choice.action) return choice;
  return { ...choice, action: chosen, body: noteFor(meeting, chosen)?.body ?? "" };
}

export const chooseStart = (choice: HolidayChoice, start: string): HolidayChoice => ({
  ...choice,
  start,
  end: choice.minutes > 0 ? timeOfMinutes(minutesOfTime(start) + choice.minutes) : choice.end,
});

export const chooseEnd = (choice: HolidayChoice, end: string): HolidayChoice => ({
  ...choice,
  end,
  minutes: minutesOfTime(end) - minutesOfTime(choice.start),
});

export const isValidChoice = ({ action: chosen, day, start, end }: HolidayChoice): boolean =>
  chosen !== "move" || (day !== "" && minutesOfTime(end) > minutesOfTime(start));

/** Whether a note goes along. An emptied one doesn't. */
export const noteGoes = (meeting: HolidayMeeting, choice: HolidayChoice): boolean =>
  noteFor(meeting, choice.action) !== undefined && choice.body.trim() !== "";

/** Only the proposed time was held against the calendar. */
export function availability(meeting: HolidayMeeting, choice: HolidayChoice): "free" | "busy" | "unchecked" {
  const proposed = startingChoice(meeting);
  const isProposed = (["day", "start", "end"] as const).every((part) => choice[part] === proposed[part]);
  if (!meeting.move_to || !isProposed) return "unchecked";
  return meeting.move_to.free ? "free" : "busy";
}

/** What is sent. The zone is the owner's: the meeting itself names only an offset, which may not hold on the new day. */
export function holidayChange(meeting: HolidayMeeting, choice: HolidayChoice, zone: string): HolidayChange {
  const { action: chosen, body } = choice;
  if (chosen === "keep") return { meeting: meeting.id, action: chosen };
  const note = noteGoes(meeting, choice) ? ({ note: true, body } as const) : ({ note: false } as const);
  if (chosen !== "move") return { meeting: meeting.id, action: chosen, ...note };
  const offset = newOffset(meeting, choice, zone);
  const at = (time: string) => buildWallClock({ day: choice.day, time, offset });
  return { meeting: meeting.id, action: chosen, ...note, start: at(choice.start), end: at(choice.end) };
}

function newOffset({ start, move_to }: HolidayMeeting, { day, start: time }: HolidayChoice, zone: string) {
  const before = parseWallClock(start);
  if (before && zoneOffset(zone, before) === before.offset) {
    return zoneOffset(zone, { day, time }) ?? before.offset;
  }
  return parseWallClock(move_to?.start ?? "")?.offset ?? before?.offset ?? "+00:00";
}
