/*
 * Supplies the meetings that Maya's account starts with, and none for other accounts. The recorded
 * list holds what was said and what came of it, and placed turns each entry into a full Meeting
 * with times taken from the clock. These notes are written by hand and don't pass through
 * writeNotes, so they may say more than the transcript yields.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cardId } from "~/service/proposals/sample/links";
import { lightingPromise } from "~/service/proposals/sample/promises";
import { cast, projects } from "~/service/sample/cast";
import { taskIdOf } from "~/service/tasks/store";
import type { Meeting, MeetingNotes, Spoken } from "./meeting";

const { lina, maya, omar, rita, teak } = cast;
const { kitchen, warehouse } = projects;

/**
 * The union at the end makes each entry carry notes or an error, and placed tells the two apart by
 * whether "notes" is there. The pair in came is a day offset and a time, which clock.since
 * resolves.
 */
type Recorded = Pick<Meeting, "title" | "source"> & {
  came: [day: number, time: string];
  minutes: number;
  said?: [speaker: Spoken["speaker"], text: string][];
  user_notes?: string;
} & ({ notes: MeetingNotes } | { error: string });

/**
 * A task_id built from the promise's card ties an action item to the task of that card. An empty
 * one means that no task belongs to the item. Titles have to differ, as the ids are made from
 * them.
 */
const recorded: Recorded[] = [
  {
    title: "Studio weekly",
    source: "zoom",
    came: [-2, "09:00"],
    minutes: 44,
    said: [
      ["them", "Four of the six worktop makers have answered. Do we wait for the others?"],
      ["me", "Until Wednesday. Terrazzo is ahead."],
      ["them", `${omar.name} asks for the lighting plan again.`],
      ["me", "I will send it this week."],
    ],
    user_notes: "Terrazzo!",
    notes: {
      summary: `The ${kitchen.name} keeps to its budget, and ${warehouse.name} waits for its permit.`,
      key_points: ["Four of six worktop makers have answered", "The pendants leave Sharjah on Friday"],
      decisions: ["The worktop is chosen next Wednesday, whoever has answered by then"],
      action_items: [
        {
          text: `Send ${omar.name} the lighting plan`,
          owner: maya.name,
          due: "Wednesday",
          task_id: taskIdOf(cardId("commitment", lightingPromise)),
        },
        { text: "Draw the second stair", owner: lina.name, due: "", task_id: "" },
      ],
      open_questions: ["Who signs for the keys of the Marina flat?"],
      follow_up: `${omar.name} gets the lighting plan on Wednesday, and the worktop is settled a week later.`,
    },
  },
  {
    title: `${rita.name}, the guest room`,
    source: "meet",
    came: [-9, "14:00"],
    minutes: 31,
    said: [
      ["them", "The stairs are narrower than you remember."],
      ["me", "Then the bed comes in parts."],
    ],
    notes: {
      summary: "The bed has to come in parts, since the stairs are narrow. The tiles can wait for November.",
      key_points: ["The stairs are 72 cm wide"],
      decisions: ["The bed comes in parts"],
      action_items: [],
      open_questions: [],
      follow_up: "",
    },
  },
  {
    title: `${teak.name}, their offer`,
    source: "teams",
    came: [-13, "16:00"],
    minutes: 2,
    error: "hardly anything was said",
  },
];

/** The calls that Maya has had notes taken of. */
export const sampleMeetings =
  (clock: Clock) =>
  (accountId: string): Meeting[] =>
    accountId === maya.id ? recorded.map((meeting) => placed(meeting, clock)) : [];

/**
 * Whatever isn't named in the parameters lands in outcome, which is either the notes or the error.
 * It decides between "ready" and "failed", so a sample meeting is never left processing.
 */
function placed(
  { title, source, came, minutes, said = [], user_notes = "", ...outcome }: Recorded,
  clock: Clock,
) {
  // The minutes are shared out evenly: 44 minutes and four utterances give 660 seconds each, the
  // first from 0 to 660, the last from 1980 to 2640. The 1 prevents a division by zero when
  // nothing was said.
  const secondsEach = (minutes * 60) / Math.max(said.length, 1);
  return {
    id: idOf("meeting", title),
    title,
    source,
    started_at: clock.since(...came),
    duration_s: minutes * 60,
    language: "en",
    transcript: said.map(([speaker, text], position) => ({
      start: position * secondsEach,
      end: (position + 1) * secondsEach,
      speaker,
      text,
    })),
    user_notes,
    attendees: [],
    calendar_event_id: null,
    calendar_provider: null,
    meeting_url: null,
    ...("notes" in outcome
      ? { status: "ready" as const, error: null, notes: outcome.notes }
      : { status: "failed" as const, error: outcome.error, notes: null }),
  };
}
