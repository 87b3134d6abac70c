import { noteSignIn } from "~/client/base/session";
import { requirePlatformBridge } from "~/client/platform/bridge";
import { reportError } from "~/client/platform/report-error";
import type { LocalRecording } from "~/desktop/shared/contracts/meetings";
import { createMeeting, type MeetingUpload } from "../meetings-api";
import { forgetRecording } from "./local-recordings";
import type { RecorderEvent } from "./phases";
import { failAs, failureOf } from "./recorder-error";

type Transcript = Pick<LocalRecording, "segments" | "language">;

/**
 * Makes a meeting of a recording, which is then gone from this Mac. What was done once isn't done again: a recording
 * that has its transcript is only sent. Returns the meeting's identifier, or null when something failed.
 */
export async function transcribeAndUpload(
  recording: LocalRecording,
  tell: (event: RecorderEvent) => void,
): Promise<string | null> {
  const isSameSignIn = noteSignIn();
  try {
    const transcript = recording.segments ? recording : await transcribe(recording, tell);
    tell({ type: "transcribed" });
    // Whoever has signed in meanwhile must not get what others said in confidence.
    if (!isSameSignIn()) return failAs("upload")(new Error("another session has begun"));
    const { id } = await createMeeting(uploadOf(recording, transcript), recording).catch(failAs("upload"));
    // A recording that stays behind may be sent again: it remains the same meeting.
    await forgetRecording(recording.recordingId).catch(reportError);
    tell({ type: "uploaded", meetingId: id });
    return id;
  } catch (error) {
    tell({ type: "failed", error: failureOf(error) });
    return null;
  }
}

async function transcribe(
  { recordingId, language }: LocalRecording,
  tell: (event: RecorderEvent) => void,
): Promise<Transcript> {
  const { meetings } = requirePlatformBridge();
  const stopListening = meetings.onProgress(({ kind: stage, percent }) =>
    tell({ type: "progressed", progress: { stage, percent } }),
  );
  try {
    const { model } = await meetings.status().catch(failAs("model"));
    if (!model.installed) {
      tell({ type: "progressed", progress: { stage: "model", percent: 0 } });
      await meetings.downloadModel().catch(failAs("model"));
    }
    tell({ type: "progressed", progress: { stage: "transcribe", percent: 0 } });
    return await meetings.transcribe({ recordingId, language }).catch(failAs("transcribe"));
  } finally {
    stopListening();
  }
}

function uploadOf(
  { context, startedAt, endedAt, userNotes }: LocalRecording,
  { segments, language }: Transcript,
): MeetingUpload {
  return {
    title: context.title,
    source: context.source,
    started_at: startedAt,
    ended_at: endedAt ?? new Date().toISOString(),
    language,
    transcript: segments ?? [],
    user_notes: userNotes,
    attendees: context.attendees,
    calendar_event_id: context.calendarEventId,
    calendar_provider: context.calendarProvider,
    meeting_url: context.meetingUrl,
  };
}
