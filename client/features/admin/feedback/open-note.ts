import type { FeedbackItem } from "../endpoints/card-feedback";

/** The note on screen, with its place in the list. */
export interface OpenNote {
  note: FeedbackItem;
  index: number;
  /** Its reader has decided, so that the list alone says whether it stays. */
  isDecided: boolean;
}

/** The list, and in it the note on screen, also when a colleague has decided on that meanwhile. */
export function listAround(items: readonly FeedbackItem[], open: OpenNote | null): readonly FeedbackItem[] {
  if (!open || open.isDecided || items.some(({ id }) => id === open.note.id)) return items;
  return items.toSpliced(open.index, 0, open.note);
}

/** The note that the address names, else the one on screen, else what has come in its place. */
export function noteToShow(
  list: readonly FeedbackItem[],
  named: string | undefined,
  open: OpenNote | null,
): FeedbackItem | undefined {
  return (
    list.find(({ id }) => id === named) ??
    list.find(({ id }) => id === open?.note.id) ??
    list[Math.min(open?.index ?? 0, list.length - 1)]
  );
}
