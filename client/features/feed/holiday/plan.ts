/*
 * Turns the evidence of a holiday clash into a plan, keeps what the owner chooses for each
 * meeting, and builds the change to be sent. The plan is read leniently, so that one bad field
 * doesn't cost the whole of it. A choice starts from startingChoice, passes through the choose
 * functions, which return new objects, and ends in holidayChange once isValidChoice holds.
 * rowStatus then joins the meeting's own state with the latest request to say what its row shows.
 */
import { z } from "zod";
import { listOf, validItems } from "~/client/api/valid-items";
import { minutesOf } from "~/client/shared/times";
import { buildWallClock, parseWallClock, timeOfMinutes, zoneOffset } from "~/client/shared/wall-clock";
import {
  HOLIDAY_ACTIONS,
  HOLIDAY_CLASH_KIND,
  type HolidayAction,
  type HolidayChange,
  type HolidayResult,
  type Proposal,
} from "../proposals-api";

/**
 * A missing or malformed text becomes "", so the code below treats "" as absent.
 */
const text = z.string().catch("");
const texts = z.array(z.string()).catch([]);
/**
 * Has no fallback of its own: an unknown action fails a note, whereas a meeting falls back to
 * "keep".
 */
const action = z.enum(HOLIDAY_ACTIONS);

const noteSchema = z.object({
  /** The action that it goes with. */
  action,
  body: text,
  /** "decline" when it goes to the organiser, otherwise to the guests. */
  via: text,
  to: texts,
});
export type HolidayNote = z.infer<typeof noteSchema>;

const meetingStates = ["pending", "moved", "cancelled", "declined", "kept", "gone"] as const;

/**
 * A meeting without an id fails, since holidayChange names it by that id. A malformed move_to
 * counts as no proposal.
 */
const meetingSchema = z.object({
  id: z.string().min(1),
  title: text,
  start: text,
  end: text,
  state: z.enum(meetingStates).catch("pending"),
  action: action.catch("keep"),
  options: z.unknown().transform((options) => validItems(options, action)),
  move_to: z
    .object({ start: text, end: text, free: z.boolean().catch(true) })
    .optional()
    .catch(undefined),
  moved_to: z.object({ start: text }).optional().catch(undefined),
  notes: listOf(noteSchema),
  mine: z.boolean().catch(false),
  organizer: text,
  people: z.array(z.unknown()).catch([]),
});
export type HolidayMeeting = z.infer<typeof meetingSchema>;

const planSchema = z.object({
  name: text,
  /** The days off. */
  first_day: text,
  last_day: text,
  meetings: z.unknown().transform((meetings) => validItems(meetings, meetingSchema)),
});

/** What the assistant suggests for the meetings that fall on a holiday. */
export type HolidayPlan = z.infer<typeof planSchema>;

/**
 * On a failed parse data is undefined, so evidence that isn't an object gives no plan instead of
 * throwing.
 */
export const readHolidayPlan = ({ kind, evidence }: Proposal): HolidayPlan | undefined =>
  kind === HOLIDAY_CLASH_KIND ? planSchema.safeParse(evidence.holiday).data : undefined;

/**
 * Keeping a meeting has no note, even if the plan holds one for it. If several notes share an
 * action, the first counts.
 */
export const noteFor = ({ notes }: HolidayMeeting, wanted: HolidayAction): HolidayNote | undefined =>
  wanted === "keep" ? undefined : notes.find((note) => note.action === wanted);

/* What the owner chooses */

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

/**
 * Without a proposed slot the meeting's own times are the start, so that the owner can still try a
 * move. A slot from 10:00 to 10:45 gives 45 minutes.
 */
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
    minutes: minutesOf(end) - minutesOf(start),
    body: noteFor(meeting, meeting.action)?.body ?? "",
  };
}

export function chooseAction(
  meeting: HolidayMeeting,
  choice: HolidayChoice,
  chosen: HolidayAction,
): HolidayChoice {
  // Choosing the same action again must not reset the body, which may have been edited. A
  // different action replaces it with its own note, but the times stay.
  if (chosen === choice.action) return choice;
  return { ...choice, action: chosen, body: noteFor(meeting, chosen)?.body ?? "" };
}

/**
 * With 45 minutes, a start of 14:00 puts the end at 14:45. A length of zero or less can't be kept,
 * so the end stays where it is.
 */
export const chooseStart = (choice: HolidayChoice, start: string): HolidayChoice => ({
  ...choice,
  start,
  end: choice.minutes > 0 ? timeOfMinutes(minutesOf(start) + choice.minutes) : choice.end,
});

/**
 * The new length is what the next chooseStart keeps. It may turn out negative here; isValidChoice
 * refuses that for a move.
 */
export const chooseEnd = (choice: HolidayChoice, end: string): HolidayChoice => ({
  ...choice,
  end,
  minutes: minutesOf(end) - minutesOf(choice.start),
});

/**
 * One day serves both times, so a move from 23:30 to 00:15 is invalid: 15 isn't more than 1410.
 * Other actions ignore the times.
 */
export const isValidChoice = ({ action: chosen, day, start, end }: HolidayChoice): boolean =>
  chosen !== "move" || (day !== "" && minutesOf(end) > minutesOf(start));

/** Whether a note goes along. An emptied one doesn't. */
export const noteGoes = (meeting: HolidayMeeting, choice: HolidayChoice): boolean =>
  noteFor(meeting, choice.action) !== undefined && choice.body.trim() !== "";

/** Only the proposed time was held against the calendar. */
export function availability(meeting: HolidayMeeting, choice: HolidayChoice): "free" | "busy" | "unchecked" {
  const proposed = startingChoice(meeting);
  // Compares values, so going back to the proposed time by hand brings its answer back.
  const isProposed = (["day", "start", "end"] as const).every((part) => choice[part] === proposed[part]);
  if (!meeting.move_to || !isProposed) return "unchecked";
  return meeting.move_to.free ? "free" : "busy";
}

/** What is sent. The zone is the owner's: the meeting itself names only an offset, which may not hold on the new day. */
export function holidayChange(meeting: HolidayMeeting, choice: HolidayChoice, zone: string): HolidayChange {
  const { action: chosen, body } = choice;
  if (chosen === "keep") return { meeting: meeting.id, action: chosen };
  // An emptied or missing note is sent as an explicit false, without a body.
  const note = noteGoes(meeting, choice) ? ({ note: true, body } as const) : ({ note: false } as const);
  if (chosen !== "move") return { meeting: meeting.id, action: chosen, ...note };
  const offset = newOffset(meeting, choice, zone);
  // Both ends get the offset found for the start.
  const at = (time: string) => buildWallClock({ day: choice.day, time, offset });
  return { meeting: meeting.id, action: chosen, ...note, start: at(choice.start), end: at(choice.end) };
}

/**
 * If the zone gives the meeting's present offset, its offset at the new time is used: +02:00 in
 * Europe/Berlin in October becomes +01:00 in November. If it doesn't, the meeting follows another
 * zone, so the proposed slot's offset is taken, then the meeting's own, then +00:00.
 */
function newOffset({ start, move_to }: HolidayMeeting, { day, start: time }: HolidayChoice, zone: string) {
  const before = parseWallClock(start);
  if (before && zoneOffset(zone, before) === before.offset) {
    return zoneOffset(zone, { day, time }) ?? before.offset;
  }
  return parseWallClock(move_to?.start ?? "")?.offset ?? before?.offset ?? "+00:00";
}

/* What has become of each meeting */

export type HolidayRowStatus =
  | { kind: "planned"; action: HolidayAction; at?: string | undefined; hasNote: boolean }
  | { kind: "sending"; action: HolidayAction }
  | { kind: "failed"; action: HolidayAction }
  | { kind: "done"; state: Exclude<HolidayMeeting["state"], "pending">; at?: string | undefined };

export interface HolidayProgress {
  /** The latest change that was sent for a meeting, and what came of it. */
  sent?: HolidayChange | undefined;
  result?: HolidayResult | undefined;
  isSending: boolean;
}

/**
 * The order matters: a request on its way hides older news, then the meeting's own state wins over
 * the local result, which bridges the time until the meeting is read anew.
 */
export function rowStatus(
  meeting: HolidayMeeting,
  { sent, result, isSending }: HolidayProgress,
): HolidayRowStatus {
  if (isSending && sent) return { kind: "sending", action: sent.action };
  if (meeting.state !== "pending") {
    return { kind: "done", state: meeting.state, at: meeting.moved_to?.start };
  }
  if (result?.outcome === "failed") return { kind: "failed", action: sent?.action ?? meeting.action };
  // Only a move has a new time to show, and it is the one that was sent.
  if (result)
    return { kind: "done", state: result.outcome, at: sent?.action === "move" ? sent.start : undefined };
  return {
    kind: "planned",
    action: meeting.action,
    at: meeting.move_to?.start,
    hasNote: noteFor(meeting, meeting.action) !== undefined,
  };
}
