/*
 * Trims and debounces the typed text, asks every source for it, and sums up their answers in one
 * state. The sources are called one by one in a fixed order because each call runs hooks; those
 * that may not be asked return null and are filtered out afterwards.
 */
import { keepPreviousData } from "@tanstack/react-query";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { type SearchHit, type SearchKind, searchSources } from "./search-sources";

const SEARCH_DEBOUNCE_MS = 250;
/**
 * Counted after trimming: "ab" is searched, "a " isn't.
 */
const SEARCH_MIN_CHARS = 2;
const SEARCH_STALE_MS = 15_000;

/** What one source has for the typed text. */
export interface SearchGroup {
  kind: SearchKind;
  /** While it is waiting, the hits are still those of the text before. */
  state: "waiting" | "answered" | "failed";
  hits: readonly SearchHit[];
  retry: () => void;
}

interface GlobalSearch {
  /** Everywhere that the open space allows. */
  groups: readonly SearchGroup[];
  /**
   * "closed" means that no source is allowed here. "found" also covers a failed source, whose
   * retry row has to be shown.
   */
  state: "too-short" | "closed" | "waiting" | "nothing" | "found";
}

/** Searches everywhere at once, as soon as the typing rests. */
export function useGlobalSearch(typedText: string): GlobalSearch {
  const typed = typedText.trim();
  const text = useDebouncedValue(typed, SEARCH_DEBOUNCE_MS);
  // True from the keystroke until the debounce catches up, so old hits count as waiting before the
  // new query even starts.
  const isTyping = typed !== text;
  const groups = [
    useSource("mail", text, isTyping),
    useSource("chat", text, isTyping),
    useSource("memory", text, isTyping),
    useSource("file", text, isTyping),
  ].filter((group) => group !== null);
  return { groups, state: stateOf(text, groups) };
}

function useSource(kind: SearchKind, text: string, isTyping: boolean): SearchGroup | null {
  const { isAllowed, useHits } = searchSources[kind];
  const isAsked = isAllowed(useActiveCircle()) && text.length >= SEARCH_MIN_CHARS;
  const {
    data: hits = [],
    isPlaceholderData,
    isLoadingError,
    isPending,
    refetch,
  } = useHits(text, { enabled: isAsked, staleTime: SEARCH_STALE_MS, placeholderData: keepPreviousData });
  if (!isAsked) return null;
  // Kept hits of the previous text count as success and not as pending, so the placeholder has to
  // be checked as well.
  const isWaiting = isTyping || isPending || isPlaceholderData;
  return {
    kind,
    state: isLoadingError ? "failed" : isWaiting ? "waiting" : "answered",
    hits,
    retry: () => void refetch(),
  };
}

function stateOf(text: string, groups: readonly SearchGroup[]): GlobalSearch["state"] {
  // This comes first because a short text also leaves no groups, which would otherwise read as
  // "closed".
  if (text.length < SEARCH_MIN_CHARS) return "too-short";
  if (groups.length === 0) return "closed";
  if (groups.some(({ state, hits }) => state === "failed" || hits.length > 0)) return "found";
  return groups.some(({ state }) => state === "waiting") ? "waiting" : "nothing";
}
