import { useEffect, useState } from "react";

/** Follows a value only once it has stayed the same for a while. */
export function useDebouncedValue<Value>(value: Value, quietMs: number): Value {
  const [settled, setSettled] = useState(() => value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(() => value), quietMs);
    return () => clearTimeout(timer);
  }, [value, quietMs]);
  return settled;
}
