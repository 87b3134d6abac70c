import { useState } from "react";
import type { SearchGroup } from "./use-global-search";

/** What stands in the place of a source that couldn't be searched. */
export const retryOption = (kind: string) => `retry-${kind}`;

/**
 * The option that Enter takes. It stays the same while others arrive, and is the first hit until the user has moved
 * it. Hits of an older text can't be taken.
 */
export function useHighlight(text: string, groups: readonly SearchGroup[]) {
  const [marked, mark] = useState({ text, option: "" });
  const options = groups.flatMap(optionsOf);
  const isThere = marked.text === text && options.includes(marked.option);
  const highlighted = isThere ? marked.option : firstHit(groups);
  if (!isThere && highlighted) mark({ text, option: highlighted });
  return { options, highlighted, highlight: (option: string) => mark({ text, option }) };
}

function optionsOf({ kind, state, hits }: SearchGroup): string[] {
  if (state === "failed") return [retryOption(kind)];
  return state === "answered" ? hits.map(({ key }) => key) : [];
}

/** There is none as long as something may still arrive before it. */
function firstHit(groups: readonly SearchGroup[]): string | undefined {
  const first = groups.find(
    ({ state, hits }) => state === "waiting" || (state === "answered" && hits.length > 0),
  );
  return first?.state === "answered" ? first.hits[0]?.key : undefined;
}
