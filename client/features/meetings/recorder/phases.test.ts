/*
 * Runs lists of events through `recorderAfter`, beginning with the idle state, and checks the
 * phase or the whole state that comes out. No store or microphone takes part.
 */
import { expect, test } from "vitest";
import { idleRecorder, type RecorderEvent, recorderAfter } from "./phases";

const proposed: RecorderEvent = {
  type: "proposed",
  offer: {
    context: {
      title: "Weekly",
      source: "zoom",
      calendarEventId: null,
      calendarProvider: null,
      meetingUrl: null,
      attendees: [],
    },
    pids: [7],
    origin: "manual",
  },
};
const confirmed: RecorderEvent = { type: "confirmed" };
const started: RecorderEvent = {
  type: "started",
  recordingId: "r",
  startedAt: "now",
  systemAudio: true,
  microphone: true,
};
const recording = [proposed, confirmed, started];

// Each row holds a title, the events in order and the phase they must end in. An event without an
// entry for the current phase changes nothing, so in the first row `started` leaves the phase at
// `consent`.
test.each<[string, RecorderEvent[], string]>([
  ["nothing is recorded before everybody knows", [proposed, started], "consent"],
  [
    "a start that was given up doesn't begin late",
    [proposed, confirmed, { type: "dismissed" }, started],
    "idle",
  ],
  ["what is being recorded can't be dismissed", [...recording, { type: "dismissed" }], "recording"],
  ["nor can another call take its place", [...recording, proposed], "recording"],
  [
    "the next one needs its own yes",
    [...recording, { type: "failed", error: "transcribe" }, confirmed],
    "failed",
  ],
])("%s", (_, events, phase) => {
  expect(events.reduce(recorderAfter, idleRecorder).phase).toBe(phase);
});

test("a new offer forgets what became of the last recording", () => {
  const fate: RecorderEvent[] = [
    { type: "cutOff", cutOff: "diskFull" },
    { type: "failed", error: "transcribe" },
  ];
  // From `failed` a new offer is let in and builds on the idle facts, so recordingId, cutOff and
  // error must be back at their first values. Only the phase and the offer may differ.
  const state = [...recording, ...fate, proposed].reduce(recorderAfter, idleRecorder);
  expect(state).toEqual({ ...idleRecorder, phase: "consent", offer: state.offer });
});
