import { create } from "zustand";
import { onUserLeft } from "./session";

/**
 * What users typed into things that come and go on screen. It is kept by the thing's name until it is dropped, as
 * long as the page lives and the user stays.
 *
 *     const useTypedNote = keepTyped<string>();
 *     const [note = "", setNote] = useTypedNote(cardId);
 */
export function keepTyped<Value>() {
  const useValues = create<Readonly<Record<string, Value | undefined>>>(() => ({}));
  onUserLeft(() => useValues.setState({}, true));
  return (name: string): [Value | undefined, (value: Value | undefined) => void] => [
    useValues((values) => values[name]),
    (value) => useValues.setState({ [name]: value }),
  ];
}

/** What was typed, without what stood there before: that may be another when the thing shows again. */
export function typedChanges<Values extends object>(
  before: Values,
  values: Partial<Values>,
): Partial<Values> {
  const changes: Partial<Values> = {};
  for (const name in values) {
    if (JSON.stringify(values[name]) !== JSON.stringify(before[name])) changes[name] = values[name];
  }
  return changes;
}
