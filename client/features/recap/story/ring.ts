export const ringSize = 236;
export const ringStroke = 23.6;
export const ringRadius = 106.2;
/** Between neighbours, in radians. */
const ringGap = 0.07;
const shortestArc = 1;

export interface RingPart<Id> {
  id: Id;
  count: number;
  length: number;
  /** In degrees, from the right on. */
  turn: number;
}

/** What has a count gets its share of the ring, clockwise from the top. The smallest is still seen. */
export function readRingParts<Id>(lines: readonly { id: Id; count: number }[]): RingPart<Id>[] {
  const parts = lines.filter(({ count }) => count > 0);
  const total = parts.reduce((sum, { count }) => sum + count, 0);
  const round = 2 * Math.PI * ringRadius;
  if (parts.length === 1) return parts.map((part) => ({ ...part, length: round, turn: -90 }));
  return parts.map((part, index) => {
    const before = parts.slice(0, index).reduce((sum, { count }) => sum + count, 0);
    return {
      ...part,
      length: Math.max(shortestArc, (part.count / total) * round - ringRadius * ringGap),
      turn: -90 + (before / total) * 360 + ((ringGap / 2) * 180) / Math.PI,
    };
  });
}
