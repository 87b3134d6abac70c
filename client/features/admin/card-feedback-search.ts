import { z } from "zod";

/* What the address says of the card feedback. The first script of every page knows it, so that it needs nothing else. */

/** What users wrote, and what was learnt from it. */
const CARD_FEEDBACK_VIEWS = ["feedback", "lessons"] as const;

/** What became of a note, in the order of the tabs: waiting, taught everyone, taught this person, denied. */
export const CARD_FEEDBACK_STATUSES = ["pending", "everyone", "person", "denied"] as const;
export type CardFeedbackStatus = (typeof CARD_FEEDBACK_STATUSES)[number];

/** Whom a lesson teaches. */
export const LESSON_SCOPES = ["everyone", "person"] as const;
export type LessonScope = (typeof LESSON_SCOPES)[number];

const word = z.string().min(1).optional().catch(undefined);

/** Left out, it is the first view, and what waits for a decision. */
export const cardFeedbackSearchSchema = z.object({
  view: z.enum(CARD_FEEDBACK_VIEWS).optional().catch(undefined),
  status: z.enum(CARD_FEEDBACK_STATUSES).optional().catch(undefined),
  /** Of cards, in both views. */
  kind: word,
  /** The note on screen. */
  item: word,
  scope: z.enum(LESSON_SCOPES).optional().catch(undefined),
});
export type CardFeedbackSearch = z.infer<typeof cardFeedbackSearchSchema>;
