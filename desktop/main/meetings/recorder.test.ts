/*
 * Drives one recorder through whole recordings, with test programs in place of the capture and
 * transcription programs and real files below the recordings folder. The process ids given to
 * start choose how the capture program behaves, and the language chooses how the transcriber does.
 * The tests share the recorder and the list of ended captures, so each must leave the recorder
 * idle for the next one.
 */
import {
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  utimesSync,
  writeFileSync,
} from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { app } from "electron";
import { afterEach, expect, test, vi } from "vitest";
import type { MeetingContext, MeetingsCaptureEnded } from "~/desktop/shared/contracts/meetings";
import { createMeetingRecorder } from "./recorder";
import { recordingsRoot, trackPath } from "./recording-store";
import { provideTestPrograms } from "./testing/programs";
import { mountSmallDisk } from "./testing/small-disk";
import { wavHeader } from "./wav-writer";
import { stopAllWhisper } from "./whisper";

vi.mock("electron", () => import("~/desktop/main/testing/fake-electron"));

provideTestPrograms();

const context: MeetingContext = {
  title: "Weekly",
  source: "zoom",
  calendarEventId: null,
  calendarProvider: null,
  meetingUrl: null,
  attendees: [],
};
/**
 * 32,000 bytes count as one second of sound; they are not zero, so they differ from silence.
 */
const second = Buffer.alloc(32_000, 1);
/**
 * Gives the bytes of sound behind the 44-byte header, and first checks that the header states
 * exactly that length.
 */
const soundOf = (recordingId: string, track: "me" | "them") => {
  const file = readFileSync(trackPath(recordingId, track));
  expect(file.subarray(0, 44)).toEqual(wavHeader(file.length - 44));
  return file.length - 44;
};

const ended: MeetingsCaptureEnded[] = [];
const recorder = createMeetingRecorder((end) => ended.push(end));

afterEach(() => {
  // Emptied in place, because the recorder's callback keeps pushing to this same array.
  ended.length = 0;
  rmSync(recordingsRoot(), { recursive: true, force: true });
});

test("a meeting is recorded on both sides, transcribed and forgotten", async () => {
  const { recordingId, systemAudio, systemAudioError } = await recorder.start(context, [100, 7]);
  expect({ systemAudio, systemAudioError }).toEqual({ systemAudio: true, systemAudioError: null });
  await expect(recorder.start(context, [])).rejects.toThrow("a meeting is already being recorded");
  await expect(recorder.stop("another")).rejects.toThrow("not recording");
  await expect(recorder.transcribe(recordingId, "", () => {})).rejects.toThrow("still recording");
  expect(() => recorder.forget(recordingId)).toThrow("still recording");

  recorder.appendMic(recordingId, second.toString("base64"));
  // Sound for another recording is ignored without an error; the track below still holds 32,000
  // bytes, not 64,000.
  recorder.appendMic("another", second.toString("base64"));
  recorder.saveNotes(recordingId, "Ask about the budget");
  const { endedAt, durationS } = await recorder.stop(recordingId);
  expect(durationS).toBeGreaterThan(0);
  expect(soundOf(recordingId, "me")).toBe(32_000);
  expect(soundOf(recordingId, "them")).toBeGreaterThan(0);

  const percents: number[] = [];
  const transcript = await recorder.transcribe(recordingId, "", (percent) => percents.push(percent));
  // Progress never falls, and 100 is reported twice.
  expect(percents).toEqual([25, 50, 75, 100, 100]);
  expect(transcript.language).toBe("en");
  expect(transcript.segments.map(({ speaker, text }) => `${speaker}: ${text}`)).toEqual([
    "them: Thank you all for coming.",
    "me: I will send the report.",
  ]);
  // A transcribed recording stays in the list, with its notes and transcript, until it is
  // forgotten.
  expect(recorder.pending()).toMatchObject([
    { recordingId, endedAt, stage: "transcribed", userNotes: "Ask about the budget", ...transcript },
  ]);

  recorder.forget(recordingId);
  expect(recorder.pending()).toEqual([]);
});

test.each([
  { pid: 200, message: "capture exited (1)" },
  { pid: 201, message: "screen recording is not allowed" },
])("the microphone alone is recorded when the capture fails with: $message", async ({ pid, message }) => {
  const { recordingId, ...answer } = await recorder.start(context, [pid]);
  expect(answer).toMatchObject({ systemAudio: false, systemAudioError: message });
  recorder.appendMic(recordingId, second.toString("base64"));
  await recorder.stop(recordingId);
  expect(soundOf(recordingId, "me")).toBe(32_000);
  // The other side's track exists all the same, as a header without sound.
  expect(soundOf(recordingId, "them")).toBe(0);
});

test.each([
  { pid: 202, reason: "process-exited" },
  { pid: 203, reason: "error" },
])("the recording outlives a capture program that dies: $reason", async ({ pid, reason }) => {
  const { recordingId, systemAudio } = await recorder.start(context, [pid]);
  expect(systemAudio).toBe(true);
  // The program dies after start has answered, so its end has to be waited for.
  await vi.waitFor(() => expect(ended).toEqual([{ recordingId, reason, message: null }]));
  expect(recorder.current()).toMatchObject({ recordingId, systemAudio: false });
  await recorder.stop(recordingId);
  expect(soundOf(recordingId, "them")).toBe(32_000);
  // Stopping afterwards does not report the end of the capture a second time.
  expect(ended).toHaveLength(1);
});

test("a capture program that is deaf and silent is started and stopped all the same", async () => {
  // Only these two are faked; the other timing functions stay real while the child process runs.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  try {
    const started = recorder.start(context, [102]);
    // It is in progress from the beginning, so nothing takes it for a leftover.
    expect(recorder.pending()).toMatchObject([{ stage: "recording", endedAt: null }]);
    expect(recorder.isBusy()).toBe(true);
    // A program that reports nothing holds the start up for at most 4 seconds, and then counts as
    // capturing.
    await vi.advanceTimersByTimeAsync(4_000);
    const { recordingId, systemAudio } = await started;
    expect(systemAudio).toBe(true);

    const stopped = recorder.stop(recordingId);
    // From the moment of the stop nothing is current, yet the recording cannot be forgotten until
    // the program is gone, which takes 8 seconds here: at 7,999 ms it is still refused.
    expect(recorder.current()).toBeNull();
    await vi.advanceTimersByTimeAsync(7_999);
    expect(() => recorder.forget(recordingId)).toThrow("still recording");
    await vi.advanceTimersByTimeAsync(1);
    await stopped;
    expect(recorder.pending()).toMatchObject([{ stage: "recorded" }]);
  } finally {
    // Runs also when an expectation fails, so that the fake clock does not reach the next tests.
    vi.useRealTimers();
  }
});

test("an account knows of its own recordings, and of those that name nobody", async () => {
  for (const account of ["maya", null]) {
    const { recordingId } = await recorder.start(context, [], account);
    await recorder.stop(recordingId);
  }
  // One recording belongs to maya and one to nobody. So maya sees both, while lina and a caller
  // without an account see only the one that names nobody.
  const known = ["maya", "lina", null].map((account) => recorder.pending(account).length);
  expect(known).toEqual([2, 1, 1]);
});

test("a recording that ends while it starts is closed, and the start fails", async () => {
  const started = recorder.start(context, [100]);
  recorder.end("the page is gone");
  await expect(started).rejects.toThrow("the recording ended while it was starting");
  // The start fails before the files are closed, so the test waits until the recorder is idle; the
  // recording itself is kept.
  await vi.waitFor(() => expect(recorder.isBusy()).toBe(false));
  expect(recorder.pending()).toMatchObject([{ stage: "recorded" }]);
});

test("a recording that a crash cut off is finished by the next listing", () => {
  const recordingId = "0b5e7c1a-3f52-4d0e-9a77-1c2d3e4f5a6b";
  const record = {
    recordingId,
    context,
    startedAt: "2026-03-01T10:00:00.000Z",
    endedAt: null,
    stage: "recording",
    userNotes: "",
    language: "",
    segments: null,
  };
  const writtenAt = new Date("2026-03-01T10:30:00Z");
  // Only the first folder gets a record; the others must not show up in the list. Where the file
  // system ignores case, the upper-case name is the same folder, and recursive keeps mkdirSync
  // from failing.
  for (const name of [recordingId, recordingId.toUpperCase(), recordingId.replace("0b5e", "0000")]) {
    mkdirSync(join(recordingsRoot(), name), { recursive: true });
  }
  writeFileSync(join(recordingsRoot(), recordingId, "meta.json"), JSON.stringify(record));
  // The header claims no sound although 32,000 bytes follow, as after a crash; the listing has to
  // correct it.
  writeFileSync(trackPath(recordingId, "me"), Buffer.concat([wavHeader(0), second]));
  utimesSync(trackPath(recordingId, "me"), writtenAt, writtenAt);

  // The end is taken from the last write to the track, 10:30, as the record has none.
  const finished = { ...record, stage: "recorded", endedAt: writtenAt.toISOString() };
  expect(recorder.pending()).toEqual([finished]);
  // A second listing finds the recording finished and must not change it again.
  expect(recorder.pending()).toEqual([finished]);
  expect(soundOf(recordingId, "me")).toBe(32_000);
});

test("a transcriber that fails or is stopped leaves the recording as it was", async () => {
  const { recordingId } = await recorder.start(context, []);
  recorder.appendMic(recordingId, second.toString("base64"));
  await recorder.stop(recordingId);
  await expect(recorder.transcribe(recordingId, "xx", () => {})).rejects.toThrow(
    "transcription failed (exit 3)",
  );

  // The first progress report stops the transcriber, so the run is cut off midway.
  const transcript = recorder.transcribe(recordingId, "yy", stopAllWhisper);
  // The second request fails in the same way as the first, although its own language would not
  // make the transcriber fail.
  const askedAgain = recorder.transcribe(recordingId, "", () => {});
  for (const stopped of await Promise.allSettled([transcript, askedAgain])) {
    expect(stopped).toMatchObject({ reason: new Error("transcription failed (exit killed)") });
  }
  expect(recorder.pending()).toMatchObject([{ stage: "recorded", segments: null }]);
  // No unfinished output is left behind, and without process ids there is no track of the other
  // side.
  expect(readdirSync(join(recordingsRoot(), recordingId)).sort()).toEqual(["me.wav", "meta.json"]);
});

test("what was recorded stays usable when the disk fills up", async ({ skip }) => {
  const disk = mkdtempSync(join(tmpdir(), "orvik-small-disk-"));
  const removeDisk = mountSmallDisk(disk);
  // Where no small disk can be mounted, the test is skipped.
  if (!removeDisk) return skip();
  const getPath = vi.spyOn(app, "getPath").mockReturnValue(disk);
  try {
    const { recordingId } = await recorder.start(context, []);
    const record = () => {
      // Up to 60 seconds, or 1,920,000 bytes, which is more than the disk holds.
      for (let count = 0; count < 60; count++) recorder.appendMic(recordingId, second.toString("base64"));
    };
    expect(record).toThrow("ENOSPC");
    expect(record).toThrow("ENOSPC");
    // The failed write has ended the recording by itself; stop still answers for it.
    expect(recorder.current()).toBeNull();
    await expect(recorder.stop(recordingId)).resolves.toMatchObject({ recordingId });
    // Notes that do not fit are refused, and the record that was there stays readable.
    expect(() => recorder.saveNotes(recordingId, "x".repeat(50_000))).toThrow("ENOSPC");
    expect(recorder.pending()).toMatchObject([{ recordingId, stage: "recorded" }]);
    expect(soundOf(recordingId, "me")).toBeGreaterThan(25 * 32_000);
    await expect(recorder.start(context, [])).rejects.toThrow("ENOSPC");

    // Forgetting has to work on a full disk too, as it is what frees the space.
    recorder.forget(recordingId);
    expect(recorder.pending()).toEqual([]);
  } finally {
    getPath.mockRestore();
    // The disk is removed before the folder it was mounted on is deleted.
    removeDisk();
    rmSync(disk, { recursive: true });
  }
});
