/*
 * Checks an owner's decisions about the meetings that fall on a public holiday, carries them out
 * in the calendar and mails the notes that go with them. The plan is read from the card's
 * evidence, every change is checked against it, and only then is the first one made. Failures are
 * gathered per meeting, so the rest still go through. What comes back is a new proposal with the
 * states brought up to date; storing it is left to the caller.
 */
import { z } from "zod";
import { Refusal } from "~/service/core/refusal";
import { sendMail } from "~/service/mail/send";
import type { World } from "~/service/world";
import type { Proposal } from "./store";

/**
 * Loose objects let unknown keys through, so a plan that is parsed and written back to the
 * evidence loses none of its fields.
 */
const meetingSchema = z.looseObject({
  id: z.string(),
  title: z.string(),
  start: z.string(),
  state: z.string(),
  options: z.array(z.string()),
  move_to: z.looseObject({ start: z.string(), end: z.string(), free: z.boolean() }).optional(),
  notes: z.array(z.looseObject({ action: z.string(), to: z.array(z.string()) })),
});
export type Meeting = z.infer<typeof meetingSchema>;

export const planSchema = z.looseObject({
  name: z.string(),
  first_day: z.string(),
  last_day: z.string(),
  meetings: z.array(meetingSchema),
  /** Those that fell on it before other days were off. */
  spared: z.array(meetingSchema).default([]),
});
type Plan = z.infer<typeof planSchema>;

/**
 * Spread into each change but "keep", whose strict object therefore refuses a note.
 */
const note = { note: z.boolean(), body: z.string().max(5000).optional() };
const changeSchema = z.discriminatedUnion("action", [
  z.strictObject({ meeting: z.string(), action: z.literal("keep") }),
  z.strictObject({ meeting: z.string(), action: z.literal("cancel"), ...note }),
  z.strictObject({ meeting: z.string(), action: z.literal("decline"), ...note }),
  z.strictObject({
    meeting: z.string(),
    action: z.literal("move"),
    start: z.iso.datetime({ offset: true }),
    end: z.iso.datetime({ offset: true }),
    ...note,
  }),
]);
type Change = z.infer<typeof changeSchema>;

export const holidayChanges = z.strictObject({ changes: z.array(changeSchema) });

const outcomes = { move: "moved", cancel: "cancelled", decline: "declined", keep: "kept" } as const;

const refused = (code: string) => new Refusal(422, { code: `holiday_${code}` });

/** Changes the meetings as the owner approved, and tells of each what became of it. A failed one may be tried again. */
export function approveHoliday(
  world: World,
  ownerId: string,
  proposal: Proposal,
  changes: readonly Change[],
) {
  const checked = planSchema.safeParse(proposal.evidence.holiday);
  if (!checked.success) throw refused("not_a_plan");
  const plan = checked.data;
  if (changes.length === 0) throw refused("no_changes");
  // A Set drops repeated ids, so a smaller size means that one meeting was named twice.
  if (new Set(changes.map(({ meeting }) => meeting)).size < changes.length) throw refused("change_twice");
  // All checks come before the first change, so a refusal here leaves the calendar untouched.
  for (const change of changes) check(plan, change);

  const { stubborn = [] } = proposal.inner;
  // A meeting listed as stubborn fails without its event being touched. Its id is taken off the
  // list below once it was tried, so the next attempt reaches the calendar.
  const results = changes.map((change) => {
    const { meeting, action } = change;
    const error = stubborn.includes(meeting) ? "calendar_failed" : failureOf(world, ownerId, plan, change);
    return error ? { meeting, outcome: "failed", error } : { meeting, outcome: outcomes[action] };
  });
  // Results stand in the order of the changes, so the index pairs them. Failed changes send no
  // note and leave their meeting pending.
  const made = changes.filter((_, index) => results[index]?.outcome !== "failed");
  for (const change of made) sendNote(world, ownerId, plan, change);

  const meetings = plan.meetings.map((meeting) => {
    const change = made.find((one) => one.meeting === meeting.id);
    if (!change) return meeting;
    // For other actions this is false, and spreading false adds nothing.
    const moved = change.action === "move" && { moved_to: { start: change.start } };
    return { ...meeting, state: outcomes[change.action], ...moved };
  });
  return {
    results,
    proposal: {
      ...proposal,
      evidence: { ...proposal.evidence, holiday: { ...plan, meetings } },
      inner: {
        ...proposal.inner,
        stubborn: stubborn.filter((id) => !changes.some(({ meeting }) => meeting === id)),
      },
    },
    isDecided: meetings.every(({ state }) => state !== "pending"),
    isKept: meetings.every(({ state }) => state === "kept"),
  };
}

function check({ meetings, first_day, last_day }: Plan, change: Change) {
  const meeting = meetings.find(({ id }) => id === change.meeting);
  if (!meeting) throw refused("meeting_unknown");
  if (meeting.state !== "pending") throw new Refusal(409, { code: "holiday_meeting_done" });
  if (!meeting.options.includes(change.action)) throw refused("action_not_allowed");
  if (change.action === "keep") return;
  if (change.note && !change.body?.trim()) throw refused("note_empty");
  if (change.action !== "move") return;
  if (Date.parse(change.end) <= Date.parse(change.start)) throw refused("time_invalid");
  // The day is read as written, in the change's own offset. ISO dates sort as text, so plain
  // comparison is enough.
  const day = change.start.slice(0, 10);
  if (day >= first_day && day <= last_day) throw refused("time_on_holiday");
}

/** Makes the change in the calendar. Returns why it can't, if it can't. */
function failureOf(world: World, ownerId: string, { meetings }: Plan, change: Change): string | undefined {
  if (change.action === "keep") return undefined;
  const event = world.events.all(ownerId).find(({ id }) => id === change.meeting);
  if (!event) return "holiday_meeting_gone";
  const planned = meetings.find(({ id }) => id === event.id);
  // Compares moments, not text: 10:00+04:00 equals 06:00Z. An event that was moved since the plan
  // was made is left alone.
  if (Date.parse(planned?.start ?? "") !== Date.parse(event.start)) return "holiday_meeting_changed";
  try {
    if (change.action === "move") {
      world.events.put(ownerId, { ...event, start: change.start, end: change.end });
    } else world.events.remove(ownerId, event.id);
    return undefined;
  } catch (error) {
    // A refusal becomes the error of this one change; anything else ends the whole approval.
    if (error instanceof Refusal) return error.details.code;
    throw error;
  }
}

function sendNote(world: World, ownerId: string, { meetings }: Plan, change: Change) {
  if (change.action === "keep" || !change.note) return;
  const meeting = meetings.find(({ id }) => id === change.meeting);
  const to = noteOf(meeting, change.action)?.to ?? [];
  sendMail(world, ownerId, { to: to.join(", "), subject: meeting?.title ?? "", text: change.body ?? "" });
}

const noteOf = (meeting: Meeting | undefined, action: string) =>
  meeting?.notes.find((one) => one.action === action);
