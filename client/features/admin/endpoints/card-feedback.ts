/*
 * Declares the requests with which staff go through the notes on cards and turn them into lessons.
 * A note comes with the filtered list, can be given a drafted lesson, and is then decided, with
 * the text of a lesson where there is one. Lessons have a list of their own and can be revoked.
 * Deciding and revoking refresh both lists and the dashboard, while drafting only replaces the one
 * note.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import { CARD_FEEDBACK_STATUSES, type CardFeedbackStatus, LESSON_SCOPES } from "../card-feedback-search";
import { dashboardPath } from "./dashboard";

const CARD_FEEDBACK_STALE_MS = 30_000;
const CARD_LESSONS_STALE_MS = 60_000;
export const LESSON_MAX = 200;

const feedbackItemSchema = z.object({
  id: z.string(),
  status: z.enum(CARD_FEEDBACK_STATUSES),
  note: z.string(),
  created_at: z.string(),
  account: z.object({ id: z.string(), email: z.string().nullable() }),
  /** Who wrote it, where that is a member of the account's circle. */
  member_name: z.string().nullish(),
  card: z.object({
    kind: z.string(),
    title: z.string(),
    source: z.string().nullish(),
    evidence: z.record(z.string(), z.unknown()).nullish(),
    created_at: z.string().nullish(),
    reason: z.string().nullish(),
  }),
  draft_lesson: z.string().nullish(),
  lesson: z.object({ text: z.string() }).nullish(),
  decided_at: z.string().nullish(),
  decided_by: z.string().nullish(),
});
export type FeedbackItem = z.infer<typeof feedbackItemSchema>;

/**
 * A count that the answer leaves out reads as 0, so the numbers can be shown without a check. The
 * default covers only a missing value: null or a text still fails the parse.
 */
const count = z.number().default(0);
const feedbackListSchema = z.object({
  items: answerList(feedbackItemSchema),
  counts: z.object({ pending: count, everyone: count, person: count, denied: count }),
  kinds: listOf(z.string()),
});

const feedbackPath = "/v1/admin/card-feedback";
const lessonsPath = "/v1/admin/card-lessons";

type CardFeedbackFilter = { status: CardFeedbackStatus; kind?: string | undefined };

export const { useQuery: useCardFeedbackQuery } = defineQuery({
  // The filter is part of what identifies the query, so each pair of status and kind has an answer
  // of its own. The mutations below name the bare feedbackPath, without a filter.
  path: (filter: CardFeedbackFilter) => [feedbackPath, filter],
  answer: feedbackListSchema,
  staleTime: CARD_FEEDBACK_STALE_MS,
});

/** How many notes wait for a decision, once that is known. */
export function usePendingCardFeedbackCount(): number | undefined {
  const pending = { status: "pending" } as const;
  // Reads the ordinary list for pending notes, with no kind, and picks one number out of it, so it
  // can share its answer with a list shown under the same filter. The result is undefined until
  // the first answer, which isn't the same as 0.
  return useCardFeedbackQuery(pending, { query: { select: ({ counts }) => counts.pending } }).data;
}

/**
 * A scope that isn't known here is read as "person", so the lesson is still listed and can be
 * revoked.
 */
const lessonSchema = z.object({
  id: z.string(),
  text: z.string(),
  kind: z.string(),
  scope: z.enum(LESSON_SCOPES).catch("person"),
  account: z.object({ email: z.string().nullable() }).nullish(),
  created_at: z.string(),
});
export type CardLesson = z.infer<typeof lessonSchema>;

type CardLessonsFilter = { kind?: string; account_id?: string };

export const { useQuery: useCardLessonsQuery } = defineQuery({
  path: (filter: CardLessonsFilter) => [lessonsPath, filter],
  answer: answerList(lessonSchema),
  staleTime: CARD_LESSONS_STALE_MS,
});

type Note = Pick<FeedbackItem, "id">;

/**
 * Spread into the mutations that decide a note and revoke a lesson.
 */
const changesNotes = { refreshes: [feedbackPath, lessonsPath, dashboardPath] };

export const { useMutation: useDraftCardLessonMutation } = defineMutation({
  name: "draftCardLesson",
  path: ({ id }: Note) => apiPath`/v1/admin/card-feedback/${id}/draft`,
  answer: feedbackItemSchema,
  // The answer is the whole note, so it takes the place of the one with the same id, and no
  // refresh is declared.
  keeps: (note) => ({ path: feedbackPath, id: note.id, change: note }),
});

/** A lesson goes along where somebody is to be taught. */
type Decision = Note & { decision: CardFeedbackStatus; lesson?: string | undefined };

export const { useMutation: useDecideCardFeedbackMutation } = defineMutation({
  name: "decideCardFeedback",
  path: ({ id }: Decision) => apiPath`/v1/admin/card-feedback/${id}/decide`,
  // The id stays out of the body because the path has it already. A decision without a lesson
  // leaves that field undefined, and JSON drops it.
  body: ({ decision, lesson }) => ({ decision, lesson }),
  answer: z.unknown(),
  // It isn't where it was any more.
  keeps: (_, { id }) => ({ path: feedbackPath, id, change: null }),
  ...changesNotes,
});

export const { useMutation: useRevokeCardLessonMutation } = defineMutation({
  name: "revokeCardLesson",
  path: ({ id }: Pick<CardLesson, "id">) => apiPath`/v1/admin/card-lessons/${id}/revoke`,
  answer: z.unknown(),
  ...changesNotes,
});
