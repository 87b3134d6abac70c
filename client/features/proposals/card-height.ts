/**
 * In pixels, of a card that was not on screen yet. Rather too much than too little: after a leap, a card too few
 * follows at once, and one too many delays the rest.
 */
export function estimateCardHeight(type: "proposal" | "task", compactCards: boolean): number {
  if (type === "proposal") return 290;
  return compactCards ? 96 : 184;
}
