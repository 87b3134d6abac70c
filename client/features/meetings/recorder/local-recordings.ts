import { z } from "zod";
import { removeDeviceValue } from "~/client/base/device-storage";
import { readUserValue, writeUserValue } from "~/client/base/kept-for-user";
import { AuthSessionStore } from "~/client/base/session";
import { requirePlatformBridge } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import type { LocalRecording } from "~/desktop/shared/contracts/meetings";

/*
 * The recordings on this Mac. The notes are written beside the sound with a delay, and what was typed last is kept
 * here until then: a page that crashes has no time for it.
 */

const notesKey = "orvik.meetings.notes";

const keptNotesSchema = z.object({ recordingId: z.string(), userNotes: z.string() });
type KeptNotes = z.infer<typeof keptNotesSchema>;

export const keepNotes = (notes: KeptNotes): boolean => writeUserValue(notesKey, notes);

/** Also when the disk has no room for them, the notes go with the recording. */
export async function saveNotes(notes: KeptNotes): Promise<void> {
  await requirePlatformBridge().meetings.saveNotes(notes).catch(reportError);
}

/** Whose recordings this page makes and shows. */
export const recordingOwner = () => ({ account: AuthSessionStore.getState().accountId ?? undefined });

/** The signed-in user's recordings, the oldest first, with all that was noted. */
export async function readLocalRecordings(): Promise<LocalRecording[]> {
  const { recordings } = await requirePlatformBridge().meetings.pending(recordingOwner());
  const kept = keptNotesSchema.safeParse(readUserValue(notesKey)).data;
  const noted = recordings.find(({ recordingId }) => recordingId === kept?.recordingId);
  if (!kept || !noted || noted.stage === "recording") return recordings;
  if (noted.userNotes !== kept.userNotes) await saveNotes(kept);
  return recordings.map((recording) =>
    recording === noted ? { ...noted, userNotes: kept.userNotes } : recording,
  );
}

export async function forgetRecording(recordingId: string): Promise<void> {
  await requirePlatformBridge().meetings.forget({ recordingId });
  if (keptNotesSchema.safeParse(readUserValue(notesKey)).data?.recordingId === recordingId) {
    removeDeviceValue(notesKey);
  }
}
