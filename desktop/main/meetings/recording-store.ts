/*
 * Keeps each meeting recording in a folder of its own under the user's data, with a JSON record
 * beside a WAV track for each side of the call. The record on disk is the only state: a change
 * reads it, merges the new fields and writes it whole. Records pass the schema both when read and
 * when written. Listing also finishes records whose stage still says "recording" although the
 * caller does not name them as running.
 */
import { randomUUID } from "node:crypto";
import { readdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { app } from "electron";
import { replaceFileSync } from "~/desktop/main/files/replace-file";
import { errorFields, log } from "~/desktop/main/observability/log";
import { resolveInside } from "~/desktop/main/protocol/paths";
import {
  type LocalRecording,
  localRecordingSchema,
  type MeetingContext,
} from "~/desktop/shared/contracts/meetings";
import { repairWav } from "./wav-writer";

/** The microphone, and the other side of the call. */
export type Track = "me" | "them";

const tracks: readonly Track[] = ["me", "them"];
/**
 * The lower-case form that `randomUUID` gives. It guards the paths below and keeps other names in
 * the folder out of the listing.
 */
const recordingIdPattern = /^[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}$/;

export const recordingsRoot = () => join(app.getPath("userData"), "meetings");

/**
 * Tracks, records and removal all get their paths here, so an id such as "../x" throws before the
 * disk is touched.
 */
function recordingDir(recordingId: string): string {
  if (!recordingIdPattern.test(recordingId)) throw new Error("invalid recording id");
  return resolveInside(recordingsRoot(), recordingId);
}

export function trackPath(recordingId: string, track: Track): string {
  return join(recordingDir(recordingId), `${track}.wav`);
}

export function createRecording(
  context: MeetingContext,
  startedAt: string,
  account: string | null,
): LocalRecording {
  const recording: LocalRecording = {
    recordingId: randomUUID(),
    context,
    startedAt,
    endedAt: null,
    stage: "recording",
    userNotes: "",
    language: "",
    segments: null,
    ...(account !== null && { account }),
  };
  try {
    writeRecord(recording);
  } catch (error) {
    // Leaves no folder behind for a recording whose record was never stored.
    removeRecording(recording.recordingId);
    throw error;
  }
  return recording;
}

/** The stored recording, or null when there is none that can be read. */
export function readRecording(recordingId: string): LocalRecording | null {
  // The path is built inside the try, so an invalid id gives null as well, like a missing,
  // malformed or outdated record.
  try {
    const text = readFileSync(recordPath(recordingId), "utf8");
    return localRecordingSchema.parse(JSON.parse(text));
  } catch {
    return null;
  }
}

/**
 * Merges only top-level fields: a given `segments` replaces the old list whole. A missing record
 * throws, so a late change can't bring back a removed recording.
 */
export function updateRecording(recordingId: string, changes: Partial<LocalRecording>): LocalRecording {
  const recording = readRecording(recordingId);
  if (!recording) throw new Error("recording not found");
  const updated = { ...recording, ...changes };
  writeRecord(updated);
  return updated;
}

export function removeRecording(recordingId: string) {
  rmSync(recordingDir(recordingId), { recursive: true, force: true });
}

/**
 * Every stored recording, the oldest first. One that was cut off, by a crash or a quit, is finished on the way;
 * `inProgress` names those that still run.
 */
export function listRecordings(inProgress: ReadonlySet<string>): LocalRecording[] {
  return recordingIds()
    .map(readRecording)
    .filter((recording) => recording !== null)
    .map((recording) =>
      recording.stage === "recording" && !inProgress.has(recording.recordingId)
        ? finishInterrupted(recording)
        : recording,
    )
    .sort((a, b) => Date.parse(a.startedAt) - Date.parse(b.startedAt));
}

function recordingIds(): string[] {
  try {
    return readdirSync(recordingsRoot()).filter((name) => recordingIdPattern.test(name));
  } catch {
    // Nothing was ever recorded.
    return [];
  }
}

function finishInterrupted(recording: LocalRecording): LocalRecording {
  const { recordingId, startedAt } = recording;
  const paths = tracks.map((track) => trackPath(recordingId, track));
  // The last write to either track stands for the end: tracks written until 10:00 and 10:05 give
  // 10:05. A missing track adds nothing; without any, the recording ends when it started.
  const writtenAt = paths.flatMap((path) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? []);
  const endedAt = writtenAt.length > 0 ? new Date(Math.max(...writtenAt)).toISOString() : startedAt;
  const finished: LocalRecording = { ...recording, stage: "recorded", endedAt };
  try {
    // Repair comes before the record, because one that is stored as "recorded" is not picked up
    // here again.
    for (const path of paths) repairWav(path);
    writeRecord(finished);
    log.info("recovered an unfinished meeting recording", { recordingId });
  } catch (error) {
    // On a full disk the audio can still be used, and the next listing tries again.
    log.warn("unfinished meeting recording could not be saved", { recordingId, ...errorFields(error) });
  }
  return finished;
}

function recordPath(recordingId: string): string {
  return join(recordingDir(recordingId), "meta.json");
}

function writeRecord(recording: LocalRecording) {
  // A record that breaks the schema throws here, before the stored one is touched.
  const text = JSON.stringify(localRecordingSchema.parse(recording));
  replaceFileSync(recordPath(recording.recordingId), (draft) => writeFileSync(draft, text, { flush: true }));
}
