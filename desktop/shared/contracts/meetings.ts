/*
 * Describes how meetings are detected, recorded, transcribed and kept until they are forgotten.
 * Starting yields a `recordingId`, which the later requests for microphone samples, stopping,
 * transcribing, notes and forgetting carry back. Pushes report progress, a detected app and a
 * capture that ended by itself. The small schemas at the top are shared, so a change to one of
 * them alters several messages at once.
 */
import { z } from "zod";
import { emptyRecordSchema, nonEmptyTextSchema, nothingSchema } from "./pieces";

const meetingSourceSchema = z.enum(["zoom", "meet", "teams", "telemost", "other"]);
export type MeetingSource = z.infer<typeof meetingSourceSchema>;

/** A restricted permission is reported as denied here. */
const permissionSchema = z.enum(["granted", "denied", "not-determined", "unknown"]);
export type MeetingPermission = z.infer<typeof permissionSchema>;

/**
 * Process ids start at 1, so 0 and negative numbers fail, but the list itself may be empty.
 */
const pidsSchema = z.array(z.int().positive());

const meetingAppSchema = z.object({
  source: meetingSourceSchema,
  name: nonEmptyTextSchema,
  pids: pidsSchema,
});
export type MeetingApp = z.infer<typeof meetingAppSchema>;

const recordingRefSchema = z.object({ recordingId: nonEmptyTextSchema });

/**
 * The calendar fields and the address must be present but may be null, which lets a meeting
 * without a calendar event be described in the same shape.
 */
const meetingContextSchema = z.object({
  title: z.string(),
  source: meetingSourceSchema,
  calendarEventId: z.string().nullable(),
  calendarProvider: z.string().nullable(),
  meetingUrl: z.string().nullable(),
  attendees: z.array(z.string()),
});
export type MeetingContext = z.infer<typeof meetingContextSchema>;

/**
 * Both times may be fractions, such as 1.5, and 0 is allowed for the start of the recording.
 */
const transcriptSegmentSchema = z.object({
  start: z.number().nonnegative(),
  end: z.number().nonnegative(),
  speaker: z.enum(["me", "them"]),
  text: z.string(),
});
export type TranscriptSegment = z.infer<typeof transcriptSegmentSchema>;

/**
 * `endedAt` and `segments` must be present but may be null, so a recording fits this shape before
 * it has ended or been transcribed. `account` differs: it may be left out, but null and an empty
 * text are refused.
 */
export const localRecordingSchema = z.object({
  recordingId: nonEmptyTextSchema,
  context: meetingContextSchema,
  startedAt: nonEmptyTextSchema,
  endedAt: nonEmptyTextSchema.nullable(),
  stage: z.enum(["recording", "recorded", "transcribed"]),
  userNotes: z.string(),
  language: z.string(),
  segments: z.array(transcriptSegmentSchema).nullable(),
  /** Whose recording it is; one that names nobody is everybody's. */
  account: nonEmptyTextSchema.optional(),
});
export type LocalRecording = z.infer<typeof localRecordingSchema>;

export const meetingsStatusRequestSchema = emptyRecordSchema;
/**
 * Gathers readiness, the model, both permissions and the current recording in one answer.
 * `recording` is null when there is none, so its fields can be read only after that check.
 */
export const meetingsStatusResponseSchema = z.object({
  supported: z.boolean(),
  captureReady: z.boolean(),
  whisperReady: z.boolean(),
  model: z.object({
    id: nonEmptyTextSchema,
    installed: z.boolean(),
    sizeBytes: z.int().nonnegative(),
    downloading: z.boolean(),
  }),
  microphone: permissionSchema,
  screenRecording: permissionSchema,
  watching: z.boolean(),
  recording: z
    .object({
      recordingId: nonEmptyTextSchema,
      source: meetingSourceSchema,
      startedAt: nonEmptyTextSchema,
      systemAudio: z.boolean(),
    })
    .nullable(),
});
export type MeetingsStatus = z.infer<typeof meetingsStatusResponseSchema>;

export const meetingsListAppsRequestSchema = emptyRecordSchema;
export const meetingsListAppsResponseSchema = z.object({
  apps: z.array(meetingAppSchema),
});

/** Whose recordings are meant, where the device keeps no session that tells. */
const userSchema = z.object({ account: nonEmptyTextSchema.optional() });

/** Without `pids`, only the microphone is recorded. */
export const meetingsStartRequestSchema = userSchema.extend({
  context: meetingContextSchema,
  pids: pidsSchema,
});
/**
 * A start can succeed without system audio: `systemAudio` is then false, and `systemAudioError`
 * has room for the reason or is null.
 */
export const meetingsStartResponseSchema = z.object({
  recordingId: nonEmptyTextSchema,
  startedAt: nonEmptyTextSchema,
  systemAudio: z.boolean(),
  systemAudioError: z.string().nullable(),
});

/** `pcm` is Base64 of 16-bit little-endian mono samples at 16 kHz. */
export const meetingsAppendMicRequestSchema = z.object({
  recordingId: nonEmptyTextSchema,
  pcm: z.string(),
});
export const meetingsAppendMicResponseSchema = nothingSchema;

export const meetingsStopRequestSchema = recordingRefSchema;
export const meetingsStopResponseSchema = z.object({
  recordingId: nonEmptyTextSchema,
  endedAt: nonEmptyTextSchema,
  durationS: z.number().nonnegative(),
});

/** An empty `language` lets the transcriber detect it. */
export const meetingsTranscribeRequestSchema = z.object({
  recordingId: nonEmptyTextSchema,
  language: z.string(),
});
/**
 * Returns a language beside the segments, because the request may have left it to be detected.
 */
export const meetingsTranscribeResponseSchema = z.object({
  segments: z.array(transcriptSegmentSchema),
  language: z.string(),
});

export const meetingsDownloadModelRequestSchema = emptyRecordSchema;
export const meetingsDownloadModelResponseSchema = nothingSchema;

/**
 * `account` is optional, so an empty record is a valid request, while an empty `account` is
 * refused.
 */
export const meetingsPendingRequestSchema = userSchema;
export const meetingsPendingResponseSchema = z.object({
  recordings: z.array(localRecordingSchema),
});

/**
 * Exported so that other code can apply the same limit before it sends: 50,000 UTF-16 code units
 * pass, 50,001 fail.
 */
export const userNotesMaxLength = 50_000;
export const meetingsSaveNotesRequestSchema = z.object({
  recordingId: nonEmptyTextSchema,
  userNotes: z.string().max(userNotesMaxLength),
});
export const meetingsSaveNotesResponseSchema = nothingSchema;

export const meetingsForgetRequestSchema = recordingRefSchema;
export const meetingsForgetResponseSchema = nothingSchema;

export const meetingsSetWatchingRequestSchema = z.object({
  enabled: z.boolean(),
});
export const meetingsSetWatchingResponseSchema = nothingSchema;

/**
 * Holds the source alone and no process id, so all apps reported as `other` share one value here.
 */
export const meetingsDismissRequestSchema = z.object({
  source: meetingSourceSchema,
});
export const meetingsDismissResponseSchema = nothingSchema;

export const meetingsOpenSettingsRequestSchema = z.object({
  pane: z.enum(["microphone", "screen-recording"]),
});
export const meetingsOpenSettingsResponseSchema = nothingSchema;

/**
 * `recordingId` may be null because a model download belongs to no recording. `percent` runs from
 * 0 to 100, so a half is sent as 50; 0.5 also passes but means half a percent.
 */
export const meetingsProgressPushSchema = z.object({
  kind: z.enum(["model", "transcribe"]),
  recordingId: z.string().nullable(),
  percent: z.number().min(0).max(100),
});

/**
 * Has the shape of an entry in the app list, so both can be handled alike.
 */
export const meetingsDetectedPushSchema = meetingAppSchema;

export const meetingsCaptureEndedPushSchema = z.object({
  recordingId: nonEmptyTextSchema,
  reason: z.enum(["error", "process-exited"]),
  message: z.string().nullable(),
});
export type MeetingsCaptureEnded = z.infer<typeof meetingsCaptureEndedPushSchema>;
