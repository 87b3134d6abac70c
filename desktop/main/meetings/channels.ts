/*
 * Joins the page's meeting requests to one recorder and one watcher that live as long as the
 * process. Requests come in through handle, which checks them and returns the result, while
 * progress, detected calls and a capture that ended go to the page as separate messages. Work that
 * needs macOS refuses elsewhere before it starts. The status is put together anew for each
 * request.
 */
import { existsSync } from "node:fs";
import { shell, type WebContents } from "electron";
import { readSessionAccount } from "~/desktop/main/auth/session-account";
import { handle } from "~/desktop/main/ipc/serve";
import {
  isMacOS,
  MAC_MIC_SETTINGS_URL,
  macScreenSettingsUrl,
  mediaAccessStatus,
} from "~/desktop/main/system/os";
import { watchMainDocument } from "~/desktop/main/window/document-watch";
import { sendToRenderer } from "~/desktop/main/window/main-window";
import type { MeetingPermission, MeetingsStatus } from "~/desktop/shared/contracts/meetings";
import { listMeetingApps } from "./meeting-apps";
import { WHISPER_MODEL } from "./model-files";
import { createMeetingRecorder } from "./recorder";
import { sidecarPath } from "./sidecar";
import { createMeetingWatcher } from "./watcher";
import { stopAllWhisper } from "./whisper";
import { downloadModels, modelDownloading, modelInstalled } from "./whisper-model";

/**
 * The page sends a key of this table and never an address, so openExternal gets one of these two
 * values.
 */
const SETTINGS_PANES = {
  microphone: MAC_MIC_SETTINGS_URL,
  "screen-recording": macScreenSettingsUrl,
} as const;

const recorder = createMeetingRecorder((end) => sendToRenderer("meetings:capture-ended", end));

/**
 * The function is handed over without its object, so isBusy must not depend on this.
 */
const watcher = createMeetingWatcher({
  isBusy: recorder.isBusy,
  onDetected: (app) => sendToRenderer("meetings:detected", app),
});

export function registerMeetingsHandlers() {
  handle("meetings:status", status);

  handle("meetings:list-apps", async () => {
    requireMac();
    return { apps: await listMeetingApps() };
  });

  handle("meetings:start", async ({ context, pids, account }, { page }) => {
    requireMac();
    // The page is watched before the recorder starts, so a page that goes away during the start
    // still ends the recording, and the start then fails.
    endRecordingWithDocument(page);
    return recorder.start(context, pids, await ownerOf(account));
  });

  handle("meetings:append-mic", ({ recordingId, pcm }) => recorder.appendMic(recordingId, pcm));

  handle("meetings:stop", ({ recordingId }) => recorder.stop(recordingId));

  handle("meetings:transcribe", ({ recordingId, language }) => {
    requireMac();
    if (!modelInstalled()) throw new Error("the transcription model is not downloaded");
    // The page's call stays open until the transcript is there; the percentages travel on their
    // own channel meanwhile.
    return recorder.transcribe(recordingId, language, (percent) =>
      sendToRenderer("meetings:progress", { kind: "transcribe", recordingId, percent }),
    );
  });

  handle("meetings:download-model", () => {
    requireMac();
    return downloadModels((percent) =>
      sendToRenderer("meetings:progress", { kind: "model", recordingId: null, percent }),
    );
  });

  handle("meetings:pending", async ({ account }) => ({
    recordings: recorder.pending(await ownerOf(account)),
  }));

  handle("meetings:save-notes", ({ recordingId, userNotes }) => recorder.saveNotes(recordingId, userNotes));

  handle("meetings:forget", ({ recordingId }) => recorder.forget(recordingId));

  handle("meetings:set-watching", ({ enabled }) => {
    // Without a capture program, a request to enable stops the watcher instead of failing; the
    // page learns the outcome from watching in the status.
    if (enabled && captureReady()) watcher.start();
    else watcher.stop();
  });

  handle("meetings:dismiss", ({ source }) => watcher.dismiss(source));

  handle("meetings:open-settings", async ({ pane }) => {
    requireMac();
    await shell.openExternal(SETTINGS_PANES[pane]);
  });
}

/** Runs before the application quits. What was recorded so far is kept. */
export function shutdownMeetings() {
  watcher.stop();
  // A transcription cut off here fails and its recording keeps its earlier stage, so it can be
  // asked for again.
  stopAllWhisper();
  recorder.end("the application quits");
}

/** Who has chosen not to stay signed in is known to the page alone. */
const ownerOf = async (account: string | null = null) => (await readSessionAccount()) ?? account;

const captureReady = () => isMacOS && existsSync(sidecarPath("capture"));

function status(): MeetingsStatus {
  return {
    supported: isMacOS,
    captureReady: captureReady(),
    whisperReady: isMacOS && existsSync(sidecarPath("whisper")),
    model: {
      id: WHISPER_MODEL.id,
      installed: modelInstalled(),
      sizeBytes: WHISPER_MODEL.sizeBytes,
      downloading: modelDownloading(),
    },
    microphone: permission("microphone"),
    screenRecording: permission("screen"),
    watching: watcher.isWatching(),
    recording: recorder.current(),
  };
}

function permission(device: "microphone" | "screen"): MeetingPermission {
  const access = mediaAccessStatus(device);
  // The page is not told of "restricted": it gets "denied", and the other values pass unchanged.
  return access === "restricted" ? "denied" : access;
}

function requireMac() {
  if (!isMacOS) throw new Error("meeting notes are available on macOS only");
}

/**
 * Pages that already have their listeners. Without this set each start would add another pair;
 * being weak, it does not keep a closed page in memory.
 */
const watchedPages = new WeakSet<WebContents>();

/** A page that is gone can neither send the microphone's sound nor stop the recording. */
function endRecordingWithDocument(page: WebContents) {
  if (watchedPages.has(page)) return;
  watchedPages.add(page);
  const end = () => recorder.end("the page that recorded is gone");
  // Only a replaced document ends the recording; one that is about to leave, or stays after all,
  // does not.
  watchMainDocument(page, { onLeaving() {}, onStayed() {}, onReplaced: end });
  page.once("destroyed", end);
}
