import { useState } from "react";
import { useChangeAddress } from "~/client/shared/use-change-address";
import type { FeedbackItem } from "../endpoints/card-feedback";
import { listAround, noteToShow, type OpenNote } from "./open-note";

/**
 * The note that one reads, and the ones around it. New notes and the decisions of colleagues change the list, but never
 * what is on screen: a key would decide on another note than the one it was meant for.
 */
export function useOpenNote(items: readonly FeedbackItem[], named: string | undefined) {
  const changeAddress = useChangeAddress();
  const [open, setOpen] = useState<OpenNote | null>(null);
  const list = listAround(items, open);
  const note = noteToShow(list, named, open);
  const index = note ? list.indexOf(note) : 0;
  if (note && (note !== open?.note || index !== open.index)) setOpen({ note, index, isDecided: false });

  const show = (shown: FeedbackItem | undefined) => changeAddress({ item: shown?.id });
  const previous = list[index - 1];
  const next = list[index + 1];
  return {
    note,
    place: index + 1,
    total: list.length,
    showPrevious: previous && (() => show(previous)),
    showNext: next && (() => show(next)),
    /** Goes on from a note that was decided. One that couldn't be stays where the list says that it stands. */
    afterDecide(error: Error | null) {
      setOpen((now) => now && { ...now, isDecided: true });
      if (!error) show(next ?? previous);
    },
  };
}

export type NoteQueue = ReturnType<typeof useOpenNote>;
