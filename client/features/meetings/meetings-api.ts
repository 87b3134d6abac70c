import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import type { ScopedRequestOptions } from "~/client/api/request-options";
import { answerList, listOf } from "~/client/api/valid-items";
import type { LocalRecording, MeetingContext, TranscriptSegment } from "~/desktop/shared/contracts/meetings";

const meetingsPath = "/v1/meetings";

/** What was said in a meeting belongs to the one who recorded it, whatever circle is open. */
const request = { circle: "own" } satisfies ScopedRequestOptions;

const text = z.string().catch("");

const meetingFields = {
  id: z.string().min(1),
  title: text,
  /** Where it took place: "zoom", say. */
  source: text,
  started_at: text,
  duration_s: z.number().catch(0),
  /** "processing" while the service writes the notes; then "ready" or "failed". */
  status: text,
};

const listedMeetingSchema = z.object({ ...meetingFields, summary: text });
export type ListedMeeting = z.infer<typeof listedMeetingSchema>;

const actionItemSchema = z.object({
  text,
  owner: text,
  due: text,
  /** The task in the feed that the service has made of it. */
  task_id: text,
});
export type MeetingActionItem = z.infer<typeof actionItemSchema>;

const notesSchema = z.object({
  summary: text,
  key_points: listOf(z.string()),
  decisions: listOf(z.string()),
  action_items: listOf(actionItemSchema),
  open_questions: listOf(z.string()),
  /** A message to those who took part. */
  follow_up: text,
});
export type MeetingNotes = z.infer<typeof notesSchema>;

const spokenSchema = z.object({ start: z.number(), speaker: text, text });
export type SpokenSegment = z.infer<typeof spokenSchema>;

const meetingSchema = z.object({
  ...meetingFields,
  /** Why there are no notes. */
  error: text,
  notes: notesSchema.nullish().catch(null),
  user_notes: text,
  transcript: listOf(spokenSchema),
});
export type Meeting = z.infer<typeof meetingSchema>;

export const MEETINGS_LIST_LIMIT = 50;

export const { useQuery: useMeetingsList } = defineQuery({
  path: (parameters: { limit: number }) => [meetingsPath, parameters] as const,
  answer: z.object({ items: answerList(listedMeetingSchema) }),
  request,
});

const MEETING_PROCESSING_POLL_MS = 5_000;

const { useQuery: useMeetingRecord } = defineQuery({
  path: (id: string) => apiPath`/v1/meetings/${id}`,
  answer: meetingSchema,
  request,
});

/** A meeting, read again and again while its notes are being written. */
export const useMeeting = (id: string) =>
  useMeetingRecord(id, {
    query: {
      refetchInterval: ({ state: { data } }) =>
        data?.status === "processing" ? MEETING_PROCESSING_POLL_MS : false,
    },
  });

/** What the service gets of a recording: text, never sound. */
export interface MeetingUpload {
  title: string;
  source: MeetingContext["source"];
  started_at: string;
  ended_at: string;
  language: string;
  transcript: TranscriptSegment[];
  user_notes: string;
  attendees: string[];
  calendar_event_id: string | null;
  calendar_provider: string | null;
  meeting_url: string | null;
}

const { fetch: postMeeting } = defineMutation({
  name: "createMeeting",
  path: meetingsPath,
  body: (upload: MeetingUpload) => upload,
  answer: z.object({ id: meetingFields.id }),
  request,
  refreshes: [meetingsPath],
});

/** However often a recording is sent, one meeting comes of it. */
export const createMeeting = (upload: MeetingUpload, { recordingId }: Pick<LocalRecording, "recordingId">) =>
  postMeeting(upload, { headers: { "Idempotency-Key": recordingId } });

const changesMeeting = {
  answer: meetingSchema,
  keeps: (meeting: Meeting) => ({
    path: meetingsPath,
    id: meeting.id,
    change: meeting,
  }),
  request,
  refreshes: [meetingsPath],
};

export const { useMutation: useUpdateMeeting } = defineMutation({
  name: "updateMeeting",
  method: "PATCH",
  path: ({ id }: { id: string; user_notes: string }) => apiPath`/v1/meetings/${id}`,
  body: ({ user_notes }) => ({ user_notes }),
  ...changesMeeting,
});

/** Has the service write the notes anew, from the transcript and the user's own notes. */
export const { useMutation: useRewriteNotes } = defineMutation({
  name: "rewriteNotes",
  path: (id: string) => apiPath`/v1/meetings/${id}/notes`,
  ...changesMeeting,
});

export const { useMutation: useDeleteMeeting } = defineMutation({
  name: "deleteMeeting",
  method: "DELETE",
  path: (id: string) => apiPath`/v1/meetings/${id}`,
  answer: z.unknown(),
  request,
  refreshes: [meetingsPath],
});
