import type { FeedItem } from "../board/feed-items";

/**
 * In pixels, of a card that was not on screen yet. Rather too much than too little: after a leap, a card too few
 * follows at once, and one too many delays the rest.
 */
export function estimateCardHeight(type: FeedItem["type"], compactCards: boolean): number {
  if (type === "proposal") return 290;
  return compactCards ? 96 : 184;
}
