import { useState } from "react";
import { changedValues } from "./changed-values";

/**
 * What is being edited of a record that may change meanwhile: the edits lie over it as it is by now. One that says the
 * same as the record, such as after it was saved, is none any more.
 */
export function useEdits<Values extends object>(stored: Values) {
  const [typed, setTyped] = useState<Partial<Values>>({});
  const changes = changedValues(stored, typed);
  if (Object.keys(changes).length < Object.keys(typed).length) setTyped(changes);
  return {
    values: { ...stored, ...changes },
    changes,
    change: (edits: Partial<Values>) => setTyped({ ...changes, ...edits }),
  };
}
