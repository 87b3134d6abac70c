import { useState } from "react";
import { type FeedItem, feedStage } from "./feed-items";

/**
 * A card that was decided on this screen stays in its place, with what came of it and the way back, until something
 * else is listed.
 *
 * @param all also what the list leaves out
 * @param listed names what is listed, such as a search
 */
export function useDecidedInPlace(
  items: readonly FeedItem[],
  all: readonly FeedItem[],
  listed: string,
): readonly FeedItem[] {
  const [shown, setShown] = useState({ listed, all, items });
  if (shown.all === all && shown.listed === listed) return shown.items;
  const withDecided = shown.listed === listed ? keepDecided(shown.items, items, all) : items;
  setShown({ listed, all, items: withDecided });
  return withDecided;
}

function keepDecided(
  before: readonly FeedItem[],
  items: readonly FeedItem[],
  all: readonly FeedItem[],
): readonly FeedItem[] {
  const now = [...items];
  const listed = new Set(items.map(({ key }) => key));
  for (const [place, { key }] of before.entries()) {
    if (listed.has(key)) continue;
    const decided = all.find((item) => item.key === key);
    if (decided?.type !== "proposal" || feedStage(decided) !== "done") continue;
    const neighbour = before[place - 1]?.key;
    now.splice(now.findIndex((item) => item.key === neighbour) + 1, 0, decided);
  }
  return now;
}
