import { onUserLeft } from "~/client/base/session";
import { requirePlatformBridge } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import { type LocalRecording, userNotesMaxLength } from "~/desktop/shared/contracts/meetings";
import { forgetRecording, keepNotes, readLocalRecordings, saveNotes } from "./local-recordings";
import { idleRecorder, type RecorderEvent, type RecorderOffer } from "./phases";
import { failureOf } from "./recorder-error";
import { happen, RecorderStore } from "./recorder-store";
import { type Recording, startRecording } from "./recording";
import { tellUser } from "./tell-user";
import { transcribeAndUpload } from "./transcribe-and-upload";

/* The page records one meeting at a time. What may happen when stands in `phases.ts`. */

const MEETING_NOTES_SAVE_MS = 1500;

let running: Recording | null = null;
let notesTimer: ReturnType<typeof setTimeout> | undefined;
/** Aborted when a start is given up or its user leaves; whatever comes of it later is nobody's news. */
let work = new AbortController();

function beginWork() {
  work = new AbortController();
  const { signal } = work;
  return { signal, tell: (event: RecorderEvent) => !signal.aborted && happen(event) };
}

export function propose(offer: RecorderOffer): void {
  happen({ type: "proposed", offer });
}

/** Records what was proposed. Only for a user who has said that everybody in the call knows. */
export async function start(): Promise<void> {
  const { offer } = RecorderStore.getState();
  if (!offer || !happen({ type: "confirmed" })) return;
  const { signal, tell } = beginWork();
  try {
    const recording = await startRecording({
      context: offer.context,
      pids: offer.pids,
      signal,
      onHeard(change) {
        if (tell({ type: "heard", ...change })) tellOfSilence(change);
      },
      onCutOff(cause) {
        const isDiskFull = String(cause).includes("ENOSPC");
        const cutOff = isDiskFull ? "diskFull" : "unknown";
        if (tell({ type: "cutOff", cutOff })) void tellUser(`cutOff.${cutOff}`);
        void stop();
      },
    });
    const { stop: _, ...started } = recording;
    if (!tell({ type: "started", ...started })) {
      // The user has given up, or left, while it began. Nobody wants what was heard until now.
      await recording.stop();
      return await forgetRecording(recording.recordingId).catch(reportError);
    }
    running = recording;
    tellOfSilence({ ...started, systemAudio: started.systemAudio || offer.pids.length === 0 });
  } catch (error) {
    tell({ type: "failed", error: failureOf(error) });
  }
}

function tellOfSilence({ systemAudio, microphone }: Partial<Pick<Recording, "systemAudio" | "microphone">>) {
  if (systemAudio === false) void tellUser("pill.micOnly");
  if (microphone === false) void tellUser("pill.microphoneSilent");
}

/** Notes what the user types meanwhile. */
export function setNotes(text: string): void {
  const notes = text.slice(0, userNotesMaxLength);
  const { recordingId } = RecorderStore.getState();
  if (!happen({ type: "noted", notes }) || recordingId === null) return;
  const noted = { recordingId, userNotes: notes };
  void keepNotes(noted);
  clearTimeout(notesTimer);
  notesTimer = setTimeout(() => void saveNotes(noted), MEETING_NOTES_SAVE_MS);
}

/** Ends the recording and makes a meeting of it. A start that is under way is given up. */
export async function stop(): Promise<void> {
  if (RecorderStore.getState().phase === "arming") return dismiss();
  const recordingId = running?.recordingId;
  if (recordingId === undefined) return;
  const { tell } = beginWork();
  await endRecording();
  const recordings = await readLocalRecordings().catch((error: unknown) => {
    reportError(error);
    return [];
  });
  const recording = recordings.find((one) => one.recordingId === recordingId);
  if (!recording) return void tell({ type: "failed", error: "transcribe" });
  clearTimeout(notesTimer);
  const { notes: userNotes } = RecorderStore.getState();
  if (tell({ type: "stopped" })) await transcribeAndUpload({ ...recording, userNotes }, tell);
}

/** Afterwards both sides and the notes are on the disk. Asked for again meanwhile, it has nothing left to end. */
async function endRecording(): Promise<void> {
  const ending = running;
  running = null;
  await Promise.all([saveTypedNotes(), ending?.stop()]);
}

async function saveTypedNotes(): Promise<void> {
  clearTimeout(notesTimer);
  const { phase, recordingId, notes: userNotes } = RecorderStore.getState();
  if (phase === "recording" && recordingId !== null) await saveNotes({ recordingId, userNotes });
}

/** Takes up a recording that is still on this Mac. Returns the meeting's identifier, or null when that failed. */
export async function retry(recording: LocalRecording): Promise<string | null> {
  if (!happen({ type: "retried", recordingId: recording.recordingId })) return null;
  return transcribeAndUpload(recording, beginWork().tell);
}

/** Drops the offer. A meeting that is being recorded has to be stopped. */
export function dismiss(): void {
  const { offer } = RecorderStore.getState();
  if (!happen({ type: "dismissed" })) return;
  work.abort();
  if (offer?.origin !== "watcher") return;
  requirePlatformBridge().meetings.dismiss({ source: offer.context.source }).catch(reportError);
}

// A recording ends with its user's session, and nothing of it is left for the next one.
onUserLeft(() => {
  work.abort();
  void endRecording();
  RecorderStore.setState(idleRecorder, true);
});

// Whoever leaves the page has no time to wait for the notes.
addEventListener("pagehide", () => void saveTypedNotes());
