import { useEffect, useRef, useState } from "react";

/** Follows a value that changes fast: takes a new one at most once per interval, and always the last one. */
export function useThrottledValue<Value>(value: Value, intervalMs: number): Value {
  const [taken, setTaken] = useState(() => value);
  const takenAt = useRef(Number.NEGATIVE_INFINITY);

  useEffect(() => {
    if (Object.is(value, taken)) return;
    const waitMs = takenAt.current + intervalMs - performance.now();
    const timer = setTimeout(() => {
      takenAt.current = performance.now();
      setTaken(() => value);
    }, waitMs);
    return () => clearTimeout(timer);
  }, [value, taken, intervalMs]);

  return taken;
}
