/*
 * Wraps the three mutations on notes and lessons so that their messages are set in one place.
 * Callers can still pass callbacks to mutate for what concerns their own screen.
 */
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { useTranslation } from "~/client/i18n/use-translation";
import {
  type FeedbackItem,
  useDecideCardFeedbackMutation,
  useDraftCardLessonMutation,
  useRevokeCardLessonMutation,
} from "../endpoints/card-feedback";
import type { NoteQueue } from "./use-open-note";

/* What staff do with notes and lessons. Each tells by itself how it went. */

export interface FeedbackPanelProps extends Pick<NoteQueue, "afterDecide"> {
  note: FeedbackItem;
}

const onError = (error: unknown) => void showFailure(error);

/**
 * Announces failures only, as a draft that succeeds gets no toast.
 */
export const useLessonDraft = () => useDraftCardLessonMutation({ mutation: { onError } });

export function useNoteDecision() {
  const { t } = useTranslation("admin");
  return useDecideCardFeedbackMutation({
    mutation: {
      // The decision sent picks the message, so every status that can be decided needs its own
      // text under toasts.
      onSuccess: (_, { decision }) => toast.success(t(`cardFeedback.toasts.${decision}`)),
      onError,
    },
  });
}

export function useLessonRevocation() {
  const { t } = useTranslation("admin");
  return useRevokeCardLessonMutation({
    mutation: { onSuccess: () => toast.success(t("cardFeedback.toasts.revoked")), onError },
  });
}
