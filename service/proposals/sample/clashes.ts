/*
 * Builds sample calendar cards about clashes, with their days, links and texts worked out from the
 * stage's clock at the moment of the call. The cards carry no id or state. The placed step in
 * sample.ts adds these and makes the id from kind and title, so a new title also means a new id.
 */
import type { Clock } from "~/service/core/clock";
import { cast, projects } from "~/service/sample/cast";
import { nationalDay } from "~/service/sample/national-day";
import { holidayKey, holidayTitle } from "../holiday-names";
import type { SampleCard, Stage } from "../sample";
import { chatLink, dayLink } from "./links";

const { elena, huda, lina, stone } = cast;
const { marinaFlat } = projects;

/** Two people at once tomorrow, and the meetings that fall on a public holiday. */
export const clashCards = ({ clock, weekday }: Stage): SampleCard[] => [
  {
    kind: "conflict",
    title: "Two places at four tomorrow",
    reason: `Mrs Nasser has you until 16:00, and the ${marinaFlat.name} is 25 minutes away.`,
    source: "calendar",
    came: [0, "09:35"],
    evidence: {
      contacts: [huda.name, elena.name],
      insight: {
        context: [
          {
            kind: "clash",
            text: `Handover of the ${marinaFlat.name}, ${marinaFlat.handover.time}`,
            ref: { url: dayLink(clock.date(1)) },
          },
          { kind: "free_slot", text: "You are free from 16:30 to 19:00" },
          {
            kind: "chat",
            text: `${elena.name} comes straight from her shift`,
            ref: { url: chatLink(elena) },
          },
        ],
        next_step: { kind: "ask_to_move", text: "Ask her for half past four", action: 0 },
      },
    },
    actions: [
      {
        kind: "draft_reply",
        label: "Ask her",
        channel: "telegram",
        to: elena.name,
        body: "Elena, would half past four suit you too? I come straight from another kitchen.",
      },
      {
        kind: "ask",
        label: "Talk it over",
        prompt: `Who could be at the ${marinaFlat.name} on ${weekday(1)}?`,
      },
    ],
  },
  holidayClash(clock),
];

/**
 * Writes one note per action, with the same text and recipients in each. Given Huda and Lina with
 * "move" and "cancel", it returns two notes, both addressed to the two of them. Without actions
 * the list is empty.
 */
const notesOf = (people: { name: string; email: string }[], body: string, ...actions: string[]) =>
  actions.map((action) => ({ action, body, to: people.map(({ email }) => email) }));

/**
 * Lays out three meetings with different choices. The photographs can move and carry a free slot
 * in move_to, the weekly is to be cancelled, and the fair, which someone else organises, can only
 * be declined or kept. Each proposed action must be among that meeting's options. The fair's note
 * is written out because notesOf sets no via.
 */
function holidayClash(clock: Clock): SampleCard {
  // Days and meetings come from one call, so the new slot, 10:00 to 11:30 on the day in after,
  // fits the holiday's own dates.
  const { year, first, second, after, at, photographs, weekly, fair } = nationalDay(clock);

  // The 3 in the title is written by hand and has to match the number of meetings below. In each
  // meeting the spread comes first, so the fields after it win.
  return {
    kind: "holiday_clash",
    title: holidayTitle(3, "National Day"),
    source: "calendar",
    came: [0, "08:00"],
    actions: [{ kind: "holiday_plan", label: "Review" }],
    inner: { stubborn: [photographs.id], holiday: holidayKey({ holiday: "national_day", year }) },
    evidence: {
      holiday: {
        name: "National Day",
        first_day: first,
        last_day: second,
        meetings: [
          {
            ...photographs,
            state: "pending",
            action: "move",
            options: ["move", "cancel", "keep"],
            move_to: { start: at(after, "10:00"), end: at(after, "11:30"), free: true },
            notes: notesOf(
              [huda, lina],
              "The photographs would fall on National Day. May we come on the next working day, at the same hour?",
              "move",
              "cancel",
            ),
            mine: true,
            people: [huda.name, lina.name],
          },
          {
            ...weekly,
            state: "pending",
            action: "cancel",
            options: ["move", "cancel", "keep"],
            notes: notesOf([lina], "No weekly on National Day. Enjoy it.", "cancel"),
            mine: true,
            people: [lina.name],
          },
          {
            ...fair,
            state: "pending",
            action: "decline",
            options: ["decline", "keep"],
            notes: [
              {
                action: "decline",
                via: "decline",
                to: [stone.email],
                body: "Thank you for the invitation. That day belongs to the family.",
              },
            ],
            mine: false,
            organizer: stone.name,
            people: [],
          },
        ],
      },
    },
  };
}
