import { z } from "zod";

const text = z.string();

const spoken = z.strictObject({
  start: z.number().nonnegative(),
  end: z.number().nonnegative(),
  speaker: z.enum(["me", "them"]),
  text,
});
export type Spoken = z.infer<typeof spoken>;

/** What comes of a recording: the text alone, never the sound. */
export const meetingUpload = z.strictObject({
  title: text,
  source: z.enum(["zoom", "meet", "teams", "telemost", "other"]),
  started_at: z.iso.datetime(),
  ended_at: z.iso.datetime(),
  language: text,
  transcript: z.array(spoken),
  user_notes: text,
  attendees: z.array(text),
  calendar_event_id: text.nullable(),
  calendar_provider: text.nullable(),
  meeting_url: text.nullable(),
});
type MeetingUpload = z.infer<typeof meetingUpload>;

type ActionItem = {
  text: string;
  owner: string;
  due: string;
  /** The task that was made of it. */
  task_id: string;
};

export type MeetingNotes = {
  summary: string;
  key_points: string[];
  decisions: string[];
  action_items: ActionItem[];
  open_questions: string[];
  /** A message to those who took part. */
  follow_up: string;
};

export type Meeting = Omit<MeetingUpload, "ended_at"> & {
  id: string;
  duration_s: number;
  status: "processing" | "ready" | "failed";
  /** Why there are no notes. */
  error: string | null;
  notes: MeetingNotes | null;
};

/** As lists show it. */
export const listed = ({ id, title, source, duration_s, started_at, status, notes }: Meeting) => ({
  id,
  title,
  source,
  duration_s,
  started_at,
  status,
  summary: notes?.summary ?? "",
});
