import { readdirSync } from "node:fs";
import { join } from "node:path";
import { expect, type Page } from "@playwright/test";
import { WHISPER_MODEL } from "~/desktop/main/meetings/model-files";
import { mountSmallDisk } from "~/desktop/main/meetings/testing/small-disk";
import type { MeetingContext } from "~/desktop/shared/contracts/meetings";
import type { Platform } from "~/desktop/shared/platform";
import { type Answer, type Desk, test as desktop } from "./desk";
import { dying, installModels, macOf, secondsOf, talking, talkingFast } from "./mac";

/**
 * Exists in the page alone. The functions given to `page.evaluate` run there and can't see the
 * test's variables, so identifiers and requests are passed as arguments.
 */
declare const platform: Platform;

const context: MeetingContext = {
  title: "Weekly",
  source: "zoom",
  calendarEventId: null,
  calendarProvider: null,
  meetingUrl: null,
  attendees: [],
};
const zoom = { source: "zoom", name: "zoom.us", pids: [talking] };

const test = desktop.extend<{ mac: Desk }>({
  mac: async ({ desk }, use) => use(macOf(desk)),
});

const status = (page: Page) => page.evaluate(() => platform.meetings.status());
const pending = async (page: Page) => (await page.evaluate(() => platform.meetings.pending())).recordings;
const startRecording = (page: Page, pids: number[]) =>
  page.evaluate((request) => platform.meetings.start(request), { context, pids });

/** Sends the microphone's sound as the page does: one piece a second, here without the wait. */
const speak = (page: Page, recordingId: string, seconds: number) =>
  page.evaluate(
    async ([id, count]) => {
      // One second of sound: 32,000 bytes of value 1, which make 16,000 samples. `btoa` turns each
      // character into one byte.
      const pcm = btoa("\u0001".repeat(32_000));
      // Each piece is awaited before the next is sent, which keeps their order and lets a failed
      // write reject the whole call.
      for (let second = 0; second < count; second++)
        await platform.meetings.appendMic({ recordingId: id, pcm });
    },
    [recordingId, seconds] as const,
  );

test("a meeting is offered, recorded on both sides, transcribed on the device and forgotten", async ({
  mac: { home, start },
}) => {
  // Done before the start, so that the first status already finds the model installed.
  installModels(home);
  const { page, ask } = await start();
  expect(await status(page)).toMatchObject({
    supported: true,
    captureReady: true,
    whisperReady: true,
    model: { installed: true, downloading: false },
    recording: null,
  });
  await page.evaluate(() => platform.meetings.openSettings({ pane: "screen-recording" }));
  expect(await ask("openedOutside")).toEqual([expect.stringContaining("Privacy_ScreenCapture")]);

  const offered = await page.evaluate(async () => {
    // The listener is there before watching begins, or an early offer would be lost.
    const detected = new Promise((resolve) => platform.meetings.onDetected(resolve));
    await platform.meetings.setWatching({ enabled: true });
    return detected;
  });
  expect(offered).toEqual(zoom);
  expect(await page.evaluate(() => platform.meetings.listApps())).toEqual({ apps: [zoom] });

  const { recordingId, systemAudio } = await startRecording(page, [talking]);
  expect(systemAudio).toBe(true);
  await speak(page, recordingId, 3);
  expect((await status(page)).recording).toMatchObject({ recordingId, source: "zoom", systemAudio: true });
  await page.evaluate((id) => platform.meetings.stop({ recordingId: id }), recordingId);
  // Exactly 3, since the test itself sent 96,000 bytes. The other side comes from the capture
  // program at its own pace, so only its presence is checked.
  expect(secondsOf(home, recordingId, "me")).toBe(3);
  expect(secondsOf(home, recordingId, "them")).toBeGreaterThan(0);

  const { percents, transcript } = await page.evaluate(async (id) => {
    const percents: number[] = [];
    // Listens before the transcription starts, so that the first step is counted too.
    platform.meetings.onProgress(({ percent }) => percents.push(percent));
    const transcript = await platform.meetings.transcribe({ recordingId: id, language: "" });
    return { percents, transcript };
  }, recordingId);
  expect(percents).toEqual([25, 50, 75, 100, 100]);
  expect(transcript.segments.map(({ speaker }) => speaker)).toEqual(["them", "me"]);
  // A transcribed recording stays in the list, with its transcript, until it is forgotten.
  expect(await pending(page)).toMatchObject([{ recordingId, stage: "transcribed", ...transcript }]);

  await page.evaluate((id) => platform.meetings.forget({ recordingId: id }), recordingId);
  expect(readdirSync(join(home, "data", "meetings"))).toEqual([]);
});

test("what was recorded outlives the capture program, the page and the application", async ({
  mac: { home, start },
}) => {
  const { page, quit } = await start();
  const capture = await page.evaluate(
    async (request) => {
      // Set up before the start, because this program can end before the page has the start's
      // answer.
      const ended = new Promise((resolve) => platform.meetings.onCaptureEnded(resolve));
      const { recordingId } = await platform.meetings.start(request);
      return { recordingId, end: await ended };
    },
    { context, pids: [dying] },
  );
  expect(capture.end).toEqual({ recordingId: capture.recordingId, reason: "error", message: null });
  // The loss of one side doesn't end the recording: the microphone's sound is still taken below.
  expect((await status(page)).recording).toMatchObject({ systemAudio: false });
  await speak(page, capture.recordingId, 2);

  // No stop comes before the reload. The recording must be closed without the page's help.
  await page.reload();
  expect((await status(page)).recording).toBeNull();
  await expect
    .poll(() => pending(page))
    .toMatchObject([{ recordingId: capture.recordingId, stage: "recorded" }]);
  expect(secondsOf(home, capture.recordingId, "me")).toBe(2);
  // The second that the program delivered before it ended is kept.
  expect(secondsOf(home, capture.recordingId, "them")).toBe(1);

  const second = await startRecording(page, [talking]);
  await speak(page, second.recordingId, 4);
  await quit();
  const next = await start();
  // The empty object matches any recording. It holds the place of the first one, which must still
  // be listed, ahead of the second.
  expect(await pending(next.page)).toMatchObject([
    {},
    { recordingId: second.recordingId, stage: "recorded" },
  ]);
  expect(secondsOf(home, second.recordingId, "me")).toBe(4);
});

test("a recording that fills the disk ends, and what was recorded stays usable", async ({
  mac: { home, start },
}) => {
  const folder = join(home, "data", "meetings");
  const removeDisk = mountSmallDisk(folder);
  test.skip(removeDisk === null, "this user can't mount a small disk");
  try {
    const { page } = await start();
    const { recordingId } = await startRecording(page, []);
    // 60 seconds would be 1,920,000 bytes, more than the disk takes. The error of the failed write
    // reaches the page that sent the sound.
    await expect(speak(page, recordingId, 60)).rejects.toThrow("ENOSPC");
    expect((await status(page)).recording).toBeNull();
    expect(await pending(page)).toMatchObject([{ recordingId, stage: "recorded" }]);
    // The length is read from the header, so that must be right even though the last write failed.
    // More than 25 seconds means over 800,000 bytes.
    expect(secondsOf(home, recordingId, "me")).toBeGreaterThan(25);
  } finally {
    removeDisk?.();
  }
});

test("an hour of sound is taken as fast as it comes, with flat memory", async ({ mac: { home, start } }) => {
  // Gives the test three times the usual time.
  test.slow();
  const { page, ask } = await start();
  const { recordingId } = await startRecording(page, [talkingFast]);
  await speak(page, recordingId, 60);
  // Measured after the first minute, so that what the application needs once to get going doesn't
  // count as growth.
  const before = await ask("memory");
  for (let minute = 1; minute < 60; minute++) {
    await speak(page, recordingId, 60);
    // An hour of one track is 115,200,000 bytes, and the limit is 67,108,864. Sound that piled up
    // in memory would go past it well before the end.
    expect((await ask("memory")) - before).toBeLessThan(64 * 2 ** 20);
  }
  await page.evaluate((id) => platform.meetings.stop({ recordingId: id }), recordingId);
  // One minute before the loop and 59 in it make 3,600 seconds, with no piece lost on either side.
  expect(secondsOf(home, recordingId, "me")).toBe(3_600);
  expect(secondsOf(home, recordingId, "them")).toBe(3_600);
});

const otherBytes: Answer = (_request, response) => response.end("these are not the model's bytes");
/**
 * Announces ten times the bytes that it sends, then drops the connection.
 */
const brokenOff: Answer = (_request, response) => {
  response.writeHead(200, { "Content-Length": 1_000_000 }).write("x".repeat(100_000));
  setTimeout(() => response.destroy(), 200);
};

// The last entry is a part of the error's message: the application's own for a wrong checksum, and
// for a broken line the one that `fetch` gives in Node.
for (const [fault, answer, message] of [
  ["brings other bytes", otherBytes, `model checksum mismatch for ${WHISPER_MODEL.file}`],
  ["breaks off", brokenOff, "terminated"],
] as const) {
  test(`a model download that ${fault} says so and leaves nothing behind`, async ({
    mac: { home, answers, start },
  }) => {
    answers[new URL(WHISPER_MODEL.url).pathname] = answer;
    const { page } = await start();
    await expect(page.evaluate(() => platform.meetings.downloadModel())).rejects.toThrow(message);
    // The folder must exist, or reading it would throw, but no partial file may stay in it.
    expect(readdirSync(join(home, "data", "whisper"))).toEqual([]);
    expect((await status(page)).model).toMatchObject({ installed: false, downloading: false });
  });
}

test("other systems don't record meetings, and say so", async ({ mac: { start } }) => {
  const { page } = await start({ ORVIK_PREVIEW_PLATFORM: "linux" });
  expect(await status(page)).toMatchObject({ supported: false, captureReady: false, whisperReady: false });
  // The application itself refuses, so a page that asks in spite of the status gets an error and
  // no recording.
  await expect(startRecording(page, [])).rejects.toThrow("meeting notes are available on macOS only");
});
