/*
 * Drives the built client inside the desktop application, against a test service, from the first
 * click to the saved meeting. A test prepares the Mac, starts the application, signs in through
 * `enter`, and then moves the page by its buttons or by `controls`. What the page says is compared
 * with what `platform` reports from the application and with the track files under the desk's
 * home. Faults are brought about from outside: programs removed, downloads cut, answers refused,
 * the disk filled.
 */
import { rmSync } from "node:fs";
import { join } from "node:path";
import { expect, type Page } from "@playwright/test";
import { WHISPER_MODEL } from "~/desktop/main/meetings/model-files";
import { mountSmallDisk } from "~/desktop/main/meetings/testing/small-disk";
import type { Platform } from "~/desktop/shared/platform";
import { cast } from "~/service/sample/cast";
import { alert, button, heading } from "../journey";
import type { MeetingControls } from "../pages/meetings";
import type { TestService } from "../service";
import type { Desk } from "./desk";
import { dying, installModels, macOf, secondsOf, silent, trackOf } from "./mac";
import type { Preview } from "./preview";
import { builtClient, test as servedDesk } from "./served-desk";

declare const platform: Platform;
/** The recorder of the page, for what has no button yet. */
declare const controls: MeetingControls;

/**
 * The variables that a test hands to `mac.start` win over those that `macOf` sets, which is how
 * single tests choose another process or another platform.
 */
const test = servedDesk.extend<{ mac: Desk }>({
  mac: async ({ desk }, use) => use(macOf(desk)),
});

const pagesFolder = join(import.meta.dirname, "../../dist/tests");
const emptyPage = "/pages/empty";

/** Shows the meetings to somebody who signs in on this Mac. */
async function enter(page: Page, service: TestService, email: string = service.samplePerson.email) {
  // Only the email varies, so anybody who enters here must share the sample person's password.
  const answer = await fetch(`${service.url}/v1/auth/login`, {
    method: "POST",
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify({ ...service.samplePerson, email }),
  });
  const { access_token: token, refresh_token: refreshToken } = await answer.json();
  // The application gives its bridge to pages of its own address alone.
  await page.context().route("https://orvik/pages/**", (route) => {
    // The address's path is looked up below `dist/tests`: `/pages/meetings.html` becomes
    // `dist/tests/pages/meetings.html`. The part after `#` is not in the path.
    const { pathname } = new URL(route.request().url());
    return route.fulfill(pathname === emptyPage ? { body: "" } : { path: join(pagesFolder, pathname) });
  });
  // The session has to be stored before the meetings load, and the bridge that stores it needs a
  // page of this address. The stop in between also makes the next `goto` a full load if the
  // meetings were open already, where a mere change of the hash would keep the old page running.
  await page.goto(`https://orvik${emptyPage}`);
  await page.evaluate((session) => platform.auth.setSession(session), { token, refreshToken });
  await page.goto("https://orvik/pages/meetings.html#/meetings");
  await expect(heading(page, "Meetings")).toBeVisible();
}

/**
 * Gives an expectation that asks again until it holds, so a matcher must follow and be awaited.
 */
const phase = (page: Page) => expect.poll(() => page.evaluate(() => controls.phase()));
const pending = async (page: Page) => (await page.evaluate(() => platform.meetings.pending())).recordings;

/** Takes notes of the call that goes on. The user has told everybody. */
async function record(page: Page) {
  await button(page, "Take notes").click();
  await phase(page).toBe("consent");
  // `void` drops the promise, so that the test can watch the phases while the start is still going
  // on.
  await page.evaluate(() => void controls.start());
  await phase(page).toBe("recording");
}

/** Waits until the microphone has been heard for so long, and says in which recording. */
async function hear(page: Page, { home }: Desk, seconds: number): Promise<string> {
  // Takes the first recording in the list, so it suits a moment when the user has just one.
  const [recording] = await pending(page);
  const { recordingId = "" } = recording ?? {};
  // Length stands for time: 16,000 samples of two bytes make 32,000 bytes a second, so 4 seconds
  // need more than 128,000 bytes.
  await expect.poll(() => trackOf(home, recordingId, "me").length).toBeGreaterThan(seconds * 32_000);
  return recordingId;
}

/**
 * Comes back before the stop is through. Callers wait for what the page shows next.
 */
const stop = (page: Page) => page.evaluate(() => void controls.stop());

test("a call becomes a meeting with notes, and what was promised in it a task", async ({ mac, service }) => {
  installModels(mac.home);
  // The event lasts from now for an hour, so the call falls within it.
  const [now, later] = [0, 3_600_000].map((ms) => new Date(Date.now() + ms).toISOString());
  service.controls.calendarOf(service.samplePerson.email).add({
    title: "Terrazzo with Samir",
    start: now ?? "",
    end: later ?? "",
    meeting_url: "https://zoom.us/j/42",
  });
  const { page } = await mac.start(builtClient);
  // The wait is set up before the page loads, or the answer could pass unnoticed. Notes are taken
  // only after it has come, because the meeting is later looked for by the event's title.
  const calendar = page.waitForResponse(/calendar\/events/);
  await enter(page, service);
  await calendar;

  await button(page, "Take notes").click();
  await phase(page).toBe("consent");
  // Nobody listens before everybody in the call knows.
  expect((await page.evaluate(() => platform.meetings.status())).recording).toBeNull();
  // `record` isn't used here, since the check above belongs between consent and start.
  await page.evaluate(() => void controls.start());
  await expect(page.getByText("Taking notes")).toBeVisible();
  // The clock starts when the recording is known to run and is read before the stop, so the
  // microphone's track can't rightly be shorter. After 4.3 seconds it must hold more than 4.2.
  const startedAt = performance.now();
  await page.evaluate(() => controls.setNotes("Six millimetres"));
  const recordingId = await hear(page, mac, 4);

  // The recording's files go with the upload: it waits until somebody has listened.
  service.controls.fail({ path: "/v1/meetings", method: "POST", how: { kind: "refuse", status: 503 } });
  const seconds = (performance.now() - startedAt) / 1000;
  await stop(page);
  await expect(alert(page, "The notes couldn't be saved. The recording is kept")).toBeVisible();
  expect(secondsOf(mac.home, recordingId, "them")).toBeGreaterThan(3);
  expect(secondsOf(mac.home, recordingId, "me")).toBeGreaterThan(seconds - 0.1);
  // Sound that got lost between two beeps would show as a longer gap, even if the track's length
  // were right.
  expect(longestSilence(trackOf(mac.home, recordingId, "me"))).toBeLessThan(0.7);

  // This time the service takes the meeting, so the same recording goes through.
  await button(page, "Transcribe and save").click();
  await page.getByRole("link", { name: /Terrazzo with Samir/ }).click();
  await expect(heading(page, "Summary")).toBeVisible();
  await expect(page.getByRole("textbox", { name: "Your notes" })).toHaveValue("Six millimetres");
  // Once the meeting is saved, the application has no recording left to offer.
  expect(await pending(page)).toEqual([]);
  await expect(page.getByRole("link", { name: "In the Feed" })).toBeVisible();

  // Keeps the digest from opening over the feed. The storage belongs to the address and the tab,
  // so it outlasts the `goto` that follows.
  await page.evaluate(() => sessionStorage.setItem("orvik.proactivity.seen", "1"));
  await page.goto("https://orvik/feed?q=send%20the%20report");
  await page.getByRole("link", { name: "Send the report" }).click();
  await expect(page.getByRole("link", { name: "Open the meeting" })).toBeVisible();
});

/** In seconds. The microphone of a test beeps again and again. */
function longestSilence(track: Buffer): number {
  // Skips the 44 bytes of the header and copies the rest. Without the copy, `buffer` would be the
  // memory behind the whole file, header included.
  const samples = new Int16Array(new Uint8Array(track.subarray(44)).buffer);
  let longest = 0;
  let since = 0;
  samples.forEach((sample, position) => {
    // Quiet samples are passed over, except the last, which closes a silence at the end. Since
    // `since` begins at 0, silence at the start counts too. With one loud sample at 8,000 of
    // 16,000, the gaps are 8,000 and 7,999, so the answer is 0.5.
    if (Math.abs(sample) < 500 && position < samples.length - 1) return;
    longest = Math.max(longest, position - since);
    since = position;
  });
  return longest / 16_000;
}

test("a microphone that can't be had is named, and nothing is recorded", async ({ mac, service }) => {
  const { page, ask } = await mac.start(builtClient);
  await enter(page, service);
  // Here the start is awaited, so one that fails must show its message and still resolve. The next
  // attempt also needs the button to be back.
  const attempt = async (message: string) => {
    await button(page, "Take notes").click();
    await phase(page).toBe("consent");
    await page.evaluate(() => controls.start());
    await expect(alert(page, message)).toBeVisible();
  };

  await ask("setMediaAccess", { device: "microphone", access: "denied" });
  await attempt("ORVIK can't use the microphone. Allow it in System Settings.");
  // The system has to allow the microphone again, so that the faults below come from the browser's
  // own request.
  await ask("setMediaAccess", { device: "microphone", access: "granted" });
  for (const [fault, message] of [
    ["NotFoundError", "No microphone found."],
    ["NotReadableError", "The microphone couldn't start."],
  ] as const) {
    // The replacement stays until the page is loaded anew, and each round puts its own in place of
    // the last. The name of the exception is what tells the cases apart.
    await page.evaluate((name) => {
      navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException("", name));
    }, fault);
    await attempt(message);
  }

  // The system may ask its user for the microphone, who can give up meanwhile.
  await page.evaluate(() => {
    // A promise that never settles holds the start where it is, as an unanswered question of the
    // system would.
    navigator.mediaDevices.getUserMedia = () => new Promise(() => {});
  });
  await button(page, "Take notes").click();
  await phase(page).toBe("consent");
  await page.evaluate(() => void controls.start());
  await expect(page.getByText("Starting…")).toBeVisible();
  await stop(page);
  await phase(page).toBe("idle");
  expect(await pending(page)).toEqual([]);
});

test("a start that was given up leaves nothing, and the next one begins", async ({ mac, service }) => {
  const { page } = await mac.start({
    ...builtClient,
    ORVIK_TEST_PROCESSES: JSON.stringify([{ pid: silent, name: "zoom.us" }]),
  });
  await enter(page, service);
  await button(page, "Take notes").click();
  await phase(page).toBe("consent");
  await page.evaluate(() => void controls.start());
  const running = () => page.evaluate(async () => (await platform.meetings.status()).recording);
  // Gives up only when the application already has a recording, so there is something to clean up.
  await expect.poll(running).not.toBeNull();
  await stop(page);
  await record(page);
  // The list must have exactly one entry: a trace of the first start would make it two.
  await expect.poll(() => pending(page)).toMatchObject([{ stage: "recording" }]);
});

test("whoever falls silent is named at once", async ({ mac, service }) => {
  const { page, ask } = await mac.start({
    ...builtClient,
    ORVIK_TEST_PROCESSES: JSON.stringify([{ pid: dying, name: "zoom.us" }]),
  });
  await enter(page, service);
  // The user looks at the call.
  await page.evaluate(() => {
    // Makes the page believe that the user is elsewhere, for the notification that is expected
    // below.
    document.hasFocus = () => false;
  });
  await record(page);
  await expect(alert(page, "Only your side — allow the meeting app's sound in Settings")).toBeVisible();
  await expect.poll(() => ask("notifications")).toHaveLength(1);

  // From now on the capture program is missing altogether, not just ended. The next recording must
  // still begin, with the microphone alone.
  rmSync(join(mac.home, "data", "preview-resources", "mac-audio-capture"), { recursive: true });
  await stop(page);
  await expect(alert(page, "The transcription model couldn't be downloaded.")).toBeVisible();
  await expect(page.getByText("This build lacks programs that record or transcribe calls.")).toBeVisible();
  await record(page);
  await expect(alert(page, "Only your side is being recorded.")).toBeVisible();
});

test("whatever fails after a call, trying again makes one meeting of it", async ({ mac, service }) => {
  const whisper = join(mac.home, "data", "preview-resources", "whisper");
  // Promises 1,000,000 bytes, sends 100,000 and cuts the line after 200 ms, so the download can't
  // be complete.
  mac.answers[new URL(WHISPER_MODEL.url).pathname] = (_request, response) => {
    response.writeHead(200, { "Content-Length": 1_000_000 }).write("x".repeat(100_000));
    setTimeout(() => response.destroy(), 200);
  };
  const { page } = await mac.start(builtClient);
  await enter(page, service);
  await record(page);
  await stop(page);
  await expect(alert(page, "The transcription model couldn't be downloaded.")).toBeVisible();

  // The models are in place now, so the next try gets past the download and meets the missing
  // program.
  installModels(mac.home);
  const again = () => button(page, "Transcribe and save").click();
  rmSync(whisper, { recursive: true });
  await again();
  await expect(alert(page, "Transcription failed. The recording is kept")).toBeVisible();

  // Called for its side effect: it installs the programs again. The desk that it returns isn't
  // needed.
  macOf(mac);
  // The service has the meeting, but the answer doesn't arrive.
  service.controls.fail({ path: "/v1/meetings", method: "POST", how: { kind: "cut-body" } });
  await again();
  await expect(alert(page, "The notes couldn't be saved. The recording is kept")).toBeVisible();
  await again();
  await phase(page).toBe("saved");
  await expect(button(page, "Transcribe and save")).toBeHidden();
  // The service got the meeting twice, once with its answer cut off. A second link would mean that
  // it was saved as two.
  await expect(page.getByRole("link", { name: /^Meeting / })).toHaveCount(1);
});

test("a full disk ends the recording, and says so", async ({ mac, service }) => {
  // The small disk lies where recordings go, and must be there before the application starts.
  const removeDisk = mountSmallDisk(join(mac.home, "data", "meetings"));
  test.skip(removeDisk === null, "this user can't mount a small disk");
  try {
    const { page } = await mac.start(builtClient);
    await enter(page, service);
    await record(page);
    await expect(alert(page, "The disk is full, so the recording has ended.")).toBeVisible();
    expect(await pending(page)).toMatchObject([{ stage: "recorded" }]);
  } finally {
    // Runs after a failed test too, so that no mounted disk is left behind.
    removeDisk?.();
  }
});

/**
 * Each ending takes the running preview and returns the one to go on with: the same after a reload
 * or signing out, one with another page after a crash, and a newly started application after a
 * quit.
 */
const endings: Record<string, (preview: Preview, mac: Desk) => Promise<Preview>> = {
  "a reload": async (preview) => {
    await preview.page.reload();
    return preview;
  },
  "a crash of the page": async (preview) => {
    // Listens before the crash is asked for, or the event could be missed.
    const crashed = preview.page.waitForEvent("crash");
    const protocol = await preview.page.context().newCDPSession(preview.page);
    protocol.send("Page.crash").catch(() => {}); // The page can't answer.
    await crashed;
    return { ...preview, page: await preview.currentPage() };
  },
  "signing out": async (preview) => {
    await preview.page.evaluate(() => controls.signOut());
    // The recording has to be over in the application before somebody signs in again.
    const running = () => preview.page.evaluate(async () => (await platform.meetings.status()).recording);
    await expect.poll(running).toBeNull();
    return preview;
  },
  "a quit": async (preview, mac) => {
    await preview.quit();
    // Starts on the same home, so what the first application stored is found again.
    return mac.start(builtClient);
  },
};

for (const [ending, end] of Object.entries(endings)) {
  test(`${ending} in the middle of a call leaves sound and notes to their owner`, async ({
    mac,
    service,
  }) => {
    const first = await mac.start(builtClient);
    await enter(first.page, service);
    await record(first.page);
    const recordingId = await hear(first.page, mac, 2);
    // The ending follows at once, with no stop and no saving in between. The notes must already be
    // with the application by then.
    await first.page.evaluate(() => controls.setNotes("Ask for the oak by noon"));
    const { page } = await end(first, mac);

    await enter(page, service);
    await expect(button(page, "Transcribe and save")).toBeVisible();
    const [recording] = await pending(page);
    expect(recording).toMatchObject({ stage: "recorded", userNotes: "Ask for the oak by noon" });
    expect(secondsOf(mac.home, recordingId, "me")).toBeGreaterThan(2);

    // Somebody else on the same Mac can begin notes of their own, but doesn't get to see the
    // recording that is still there.
    await enter(page, service, cast.lina.email);
    await expect(button(page, "Take notes")).toBeEnabled();
    expect(await pending(page)).toEqual([]);
  });
}

test("whoever doesn't stay signed in on this Mac is the only one to see their recordings", async ({
  mac,
  service,
}) => {
  const { page } = await mac.start(builtClient);
  // The session is cleared once the meetings are shown. The page goes on with its user, while the
  // application no longer keeps a session for the next launch.
  const enterForNow = async (email?: string) => {
    await enter(page, service, email);
    await page.evaluate(() => platform.auth.clearSession());
  };
  await enterForNow();
  await record(page);
  await stop(page);
  await expect(button(page, "Transcribe and save")).toBeVisible();
  await enterForNow(cast.lina.email);
  await record(page);
  await stop(page);
  // Two recordings wait on this Mac by now, one of each person, and each of them sees one button.
  await expect(button(page, "Transcribe and save")).toHaveCount(1);
  await enter(page, service);
  await expect(button(page, "Transcribe and save")).toHaveCount(1);
});

test("on Windows one reads notes, and why there are no new ones", async ({ mac, service }) => {
  // Takes the place of the `darwin` that `macOf` sets.
  const { page } = await mac.start({ ...builtClient, ORVIK_PREVIEW_PLATFORM: "win32" });
  await enter(page, service);
  await expect(page.getByText("Meeting notes need the ORVIK app for Mac.")).toBeVisible();
  await expect(page.getByRole("link", { name: /Studio weekly/ })).toBeVisible();
  await expect(button(page, "Take notes")).toBeHidden();
});
