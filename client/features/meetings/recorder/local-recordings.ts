import { z } from "zod";
import { keepRecords } from "~/client/base/kept-records";
import { AuthSessionStore } from "~/client/base/session";
import { requirePlatformBridge } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import type { LocalRecording } from "~/desktop/shared/contracts/meetings";

/*
 * The recordings on this Mac. The notes are written beside the sound with a delay, and what was typed last is kept
 * here until then: a page that crashes has no time for it.
 */

const typedNotes = keepRecords("orvik-meeting-notes", z.string());

interface TypedNotes {
  recordingId: string;
  userNotes: string;
}

export const keepNotes = ({ recordingId, userNotes }: TypedNotes) => typedNotes.write(recordingId, userNotes);

/** Also when the disk has no room for them, the notes go with the recording. */
export async function saveNotes(notes: TypedNotes): Promise<void> {
  await requirePlatformBridge().meetings.saveNotes(notes).catch(reportError);
}

/** Whose recordings this page makes and shows. */
export const recordingOwner = () => ({ account: AuthSessionStore.getState().accountId ?? undefined });

/** The signed-in user's recordings, the oldest first, with all that was noted. */
export async function readLocalRecordings(): Promise<LocalRecording[]> {
  const { recordings } = await requirePlatformBridge().meetings.pending(recordingOwner());
  return Promise.all(recordings.map(withTypedNotes));
}

async function withTypedNotes(recording: LocalRecording): Promise<LocalRecording> {
  const { recordingId, stage } = recording;
  const userNotes = typedNotes.read(recordingId) ?? recording.userNotes;
  if (stage === "recording" || userNotes === recording.userNotes) return recording;
  await saveNotes({ recordingId, userNotes });
  return { ...recording, userNotes };
}

export async function forgetRecording(recordingId: string): Promise<void> {
  await requirePlatformBridge().meetings.forget({ recordingId });
  typedNotes.drop(recordingId);
}
