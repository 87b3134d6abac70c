/*
 * Reads a holiday proposal's evidence into a plan and works out what each row of the card should
 * say. The schemas replace many unusable values with harmless ones, so a flaw in one field needn't
 * cost the plan.
 */
import { z } from "zod";
import { listOf, validItems } from "~/client/api/valid-items";
import { HOLIDAY_CLASH_KIND, type Proposal } from "../proposals-api";
import { type HolidayAction, type HolidayChange, type HolidayResult, holidayActions } from "./holiday-api";

const text = z.string().catch("");
const texts = listOf(z.string());
const action = z.enum(holidayActions);

const noteSchema = z.object({
  /** The action that it goes with. */
  action,
  body: text,
  /** "decline" when it goes to the organiser, otherwise to the guests. */
  via: text,
  to: texts,
});
type HolidayNote = z.infer<typeof noteSchema>;

const meetingStates = ["pending", "moved", "cancelled", "declined", "kept", "gone"] as const;

/**
 * The id must not be empty, because choices and rows are keyed by it. An unknown state reads as
 * pending and an unknown action as "keep", which changes nothing.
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
 * Gives undefined both for another kind of proposal and for evidence that doesn't parse.
 */
export const readHolidayPlan = ({ kind, evidence }: Proposal): HolidayPlan | undefined =>
  kind === HOLIDAY_CLASH_KIND ? planSchema.safeParse(evidence.holiday).data : undefined;

/**
 * The first note for the action counts if there are several.
 */
export const noteFor = ({ notes }: HolidayMeeting, wanted: HolidayAction): HolidayNote | undefined =>
  wanted === "keep" ? undefined : notes.find((note) => note.action === wanted);

/* What has become of each meeting */

export type HolidayRowStatus =
  | { kind: "planned"; action: HolidayAction; at?: string | undefined; hasNote: boolean }
  | { kind: "sending"; action: HolidayAction }
  | { kind: "failed"; action: HolidayAction }
  | { kind: "done"; state: Exclude<HolidayMeeting["state"], "pending">; at?: string | undefined };

interface HolidayProgress {
  /** The latest change that was sent for a meeting, and what came of it. */
  sent?: HolidayChange | undefined;
  result?: HolidayResult | undefined;
  isSending: boolean;
}

/**
 * The order matters. A running attempt hides an earlier failure, and the state in the plan
 * outranks the result of the last attempt. That result fills the gap while the plan still says
 * pending: a move that succeeded shows the start that was sent.
 */
export function rowStatus(
  meeting: HolidayMeeting,
  { sent, result, isSending }: HolidayProgress,
): HolidayRowStatus {
  if (isSending && sent) return { kind: "sending", action: sent.action };
  if (meeting.state !== "pending") {
    return { kind: "done", state: meeting.state, at: meeting.moved_to?.start };
  }
  // Names the action that was tried, which may differ from the suggested one.
  if (result?.outcome === "failed") return { kind: "failed", action: sent?.action ?? meeting.action };
  if (result)
    return { kind: "done", state: result.outcome, at: sent?.action === "move" ? sent.start : undefined };
  // Nothing has been sent or settled, so the row shows the suggestion.
  return {
    kind: "planned",
    action: meeting.action,
    at: meeting.move_to?.start,
    hasNote: noteFor(meeting, meeting.action) !== undefined,
  };
}
