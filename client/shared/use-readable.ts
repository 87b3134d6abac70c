import { useEffect, useState } from "react";

/** Long enough to see that something else stands where one was about to press. */
const readMs = 700;

/**
 * Whether something has been on screen long enough to be read since it last changed. What stands there from the
 * beginning can count as read.
 */
export function useReadable(thing: object | string, { atFirst = false } = {}): boolean {
  const [read, setRead] = useState<object | string | undefined>(atFirst ? thing : undefined);
  useEffect(() => {
    const timer = setTimeout(() => setRead(thing), readMs);
    return () => clearTimeout(timer);
  }, [thing]);
  return read === thing;
}
