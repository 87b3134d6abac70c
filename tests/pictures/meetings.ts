/*
 * Lists four pictures of one page, the meetings list. "browser" and "notes" meet it as an ordinary
 * browser does, while "mac" and "failed" first go through onMac, which signs in over the API,
 * plants a made-up platform object and reloads. That object answers from the two constants at the
 * top, so the page finds a recording waiting and a model that isn't installed.
 */
import type { Page } from "@playwright/test";
import type { LocalRecording, MeetingsStatus } from "~/desktop/shared/contracts/meetings";
import type { Picture } from "../photograph";
import type { TestService } from "../service";

const status: MeetingsStatus = {
  supported: true,
  captureReady: true,
  whisperReady: true,
  model: { id: "large", installed: false, sizeBytes: 574_041_195, downloading: false },
  microphone: "granted",
  screenRecording: "denied",
  watching: true,
  recording: null,
};

const recording: LocalRecording = {
  recordingId: "r",
  context: {
    title: "Terrazzo with Samir",
    source: "zoom",
    calendarEventId: null,
    calendarProvider: null,
    meetingUrl: null,
    attendees: [],
  },
  startedAt: "2026-10-13T10:00:00Z",
  endedAt: "2026-10-13T10:40:00Z",
  stage: "recorded",
  userNotes: "",
  language: "",
  segments: null,
};

/** Lets the page believe that it is the application on a Mac, on whose disk a recording waits. */
async function onMac(page: Page, service: TestService) {
  const answer = await page.request.post(`${service.url}/v1/auth/login`, { data: service.samplePerson });
  const { access_token: token, refresh_token: refreshToken } = await answer.json();
  // The callback runs inside the browser before the page's own scripts, so it can't reach this
  // module's constants. They have to be passed in as its argument, and must be plain data that can
  // be serialised.
  await page.addInitScript(
    ([session, status, recording]) => {
      const nothing = async () => {};
      const meetings = {
        status: async () => status,
        pending: async () => ({ recordings: [recording] }),
        downloadModel: () => Promise.reject(new Error("no connection")),
        // Hands back a function rather than a promise, and never reports any progress.
        onProgress: () => nothing,
      };
      const auth = { getSession: async () => session, setSession: nothing, clearSession: nothing };
      Object.assign(globalThis, { platform: { auth, meetings } });
    },
    [{ token, refreshToken }, status, recording] as const,
  );
  // An added script only runs in documents loaded afterwards, so without this reload the open page
  // would stay without a platform.
  await page.reload();
}

const list = "/pages/meetings.html#/meetings";

export default [
  { name: "browser", address: list },
  { name: "mac", address: list, steps: (page, _text, service) => onMac(page, service) },
  {
    name: "failed",
    address: list,
    async steps(page, text, service) {
      await onMac(page, service);
      await page.getByRole("button", { name: text("meetings:pending.retry") }).click();
    },
  },
  {
    name: "notes",
    address: list,
    async steps(page, text) {
      await page.getByRole("link", { name: "Studio weekly" }).click();
      await page.getByRole("button", { name: text("meetings:detail.transcript") }).click();
    },
  },
] satisfies Picture[];
