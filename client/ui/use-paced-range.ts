import { defaultRangeExtractor, type Range } from "@tanstack/react-virtual";
import { startTransition, useCallback, useEffect, useRef, useState } from "react";

/** In milliseconds, how long a list has to stand still before more of it is drawn than one sees. */
const restMs = 50;
/** How many more are drawn at a time. */
const atOnce = 3;

/**
 * Says which rows of a long list are to be on the page. While some in sight are new, as after a leap with the scroll
 * bar or a search, no others around them are drawn: what one looks for is there at once, and the rest follows by and by.
 */
export function usePacedRange(keyAt: (index: number) => string) {
  const drawn = useRef<ReadonlySet<string>>(new Set());
  const isWhole = useRef(true);
  const [rests, setRests] = useState(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: Another function makes the list ask again.
  const extract = useCallback(
    (range: Range) => {
      const isDrawn = (index: number) => drawn.current.has(keyAt(index));
      const inSight = defaultRangeExtractor({ ...range, overscan: 0 });
      const all = defaultRangeExtractor(range);
      const middle = (range.startIndex + range.endIndex) / 2;
      const missing = inSight.every(isDrawn) ? all.filter((index) => !isDrawn(index)) : [];
      const next = missing
        .sort((one, other) => Math.abs(one - middle) - Math.abs(other - middle))
        .slice(0, atOnce);
      const indexes = all.filter(
        (index) => inSight.includes(index) || isDrawn(index) || next.includes(index),
      );
      drawn.current = new Set(indexes.map(keyAt));
      isWhole.current = indexes.length === all.length;
      return indexes;
    },
    [keyAt, rests],
  );

  useEffect(() => {
    if (isWhole.current) return;
    const timer = setTimeout(() => startTransition(() => setRests((count) => count + 1)), restMs);
    return () => clearTimeout(timer);
  });

  return extract;
}
