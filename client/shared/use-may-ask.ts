import { useSearch } from "@tanstack/react-router";
import { createContext, use, useEffect, useState } from "react";
import { isLayerOpen, quietMoment } from "./quiet-moment";

/** The dialogs that stand in the address, over whatever screen is open. */
const OVERLAY_SEARCH_KEYS = ["settings", "proactivity", "onboard"] as const;

/** Whether one of them is open, or about to be: nothing else opens by itself then, and what had makes room. */
export const useIsCovered = (): boolean =>
  useSearch({ strict: false, select: (search) => OVERLAY_SEARCH_KEYS.some((key) => search[key]) });

/** Where a prompt stands among the frame's companions. */
export const PlaceInLine = createContext(0);

const waiting = new Set<number>();
/** Ends when the one that was let through has nothing more to ask. */
let turn = AbortSignal.abort();

interface Patience {
  /** How long the user must have been quiet. */
  quietMs?: number;
  isBusy?: () => boolean;
}

/**
 * Lets through what opens by itself: one at a time, in the order of the frame's companions, and only once the user is
 * quiet. Whoever was let through may ask from then on, except while a dialog of the address is open.
 */
export function useMayAsk(isDue: boolean, { quietMs = 2000, isBusy = isLayerOpen }: Patience = {}): boolean {
  const place = use(PlaceInLine);
  const [wasLetThrough, setLetThrough] = useState(false);
  const isCovered = useIsCovered();
  const isInLine = isDue && !isCovered;
  useEffect(() => {
    if (!isInLine) return;
    const end = new AbortController();
    waiting.add(place);
    quietMoment(end.signal, quietMs, () => isBusy() || !turn.aborted || Math.min(...waiting) < place).then(
      () => {
        turn = end.signal;
        setLetThrough(true);
      },
      () => undefined,
    );
    return () => {
      end.abort();
      waiting.delete(place);
    };
  }, [isInLine, place, quietMs, isBusy]);
  return wasLetThrough && !isCovered;
}
