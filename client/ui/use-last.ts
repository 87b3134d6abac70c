import { useState } from "react";

/** What was there last, for a dialog that fades away as what it was. */
export function useLast<Value>(value: Value): Value {
  const [last, setLast] = useState(value);
  const isThere = value !== null && value !== undefined;
  if (isThere && value !== last) setLast(value);
  return isThere ? value : last;
}
