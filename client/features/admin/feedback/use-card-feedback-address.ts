/*
 * Reads the search through its schema, with the feedback view and the pending status where the
 * address names none.
 */
import { useSearch } from "@tanstack/react-router";
import { cardFeedbackSearchSchema } from "../card-feedback-search";

export function useCardFeedbackAddress() {
  const {
    view = "feedback",
    status = "pending",
    ...search
  } = useSearch({ strict: false, select: cardFeedbackSearchSchema.parse });
  return { view, status, ...search };
}
