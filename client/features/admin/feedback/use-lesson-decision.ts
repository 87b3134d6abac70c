/*
 * Keeps the text, the scope and the first draft of one note, and gives out its actions, each
 * undefined while it can't be used. A draft or a decision under way blocks all three, for buttons
 * and keys alike.
 */
import { useEffect, useEffectEvent, useState } from "react";
import type { CardFeedbackStatus, LessonScope } from "../card-feedback-search";
import { useDecisionShortcuts } from "./use-decision-shortcuts";
import { type FeedbackPanelProps, useLessonDraft, useNoteDecision } from "./use-note-actions";

/** A note that one only turns past needs no draft. */
const restingMs = 500;

/** What can be done about a note that waits: its lesson is drafted by itself, once. */
export function useLessonDecision({ note, afterDecide }: FeedbackPanelProps) {
  const [scope, setScope] = useState<LessonScope>("everyone");
  // Null means untouched, so the draft shows through; a field that was cleared holds "" and stays
  // empty.
  const [typed, setTyped] = useState<string | null>(null);
  const [isResting, setResting] = useState(!note.draft_lesson?.trim());
  const draft = useLessonDraft();
  const decision = useNoteDecision();

  const draftFirst = useEffectEvent(() => {
    setResting(false);
    draft.mutate(note);
  });
  useEffect(() => {
    if (!isResting) return;
    // Leaving the note within 500 ms clears the timer, and no draft is requested.
    const rest = setTimeout(() => draftFirst(), restingMs);
    return () => clearTimeout(rest);
  }, [isResting]);

  const text = typed ?? note.draft_lesson ?? "";
  const isDrafting = isResting || draft.isPending;
  const isBusy = isDrafting || decision.isPending;
  const decide = (status: CardFeedbackStatus, lesson?: string) => () =>
    decision.mutate(
      { id: note.id, decision: status, lesson },
      { onSettled: (_, error) => afterDecide(error) },
    );
  // The chosen scope is itself the status sent. Text of spaces alone can't be approved, while
  // denying needs no text.
  const approve = isBusy || text.trim() === "" ? undefined : decide(scope, text.trim());
  const deny = isBusy ? undefined : decide("denied");
  useDecisionShortcuts({ approve, deny });

  return {
    scope,
    setScope,
    text,
    setText: setTyped,
    isDrafting,
    isDeciding: decision.isPending,
    redraft: isBusy ? undefined : () => draft.mutate(note, { onSuccess: () => setTyped(null) }),
    approve,
    deny,
  };
}
