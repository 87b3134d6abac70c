import { create } from "zustand";
import { onUserLeft } from "~/client/base/session";
import { useActiveCircleId } from "./circle/active-circle";

/**
 * What users typed into things that come and go on screen, such as a note on a card. It is kept by the thing's name, in
 * the space where it was typed, until it is dropped, as long as the page lives and the user stays. What is typed into a
 * form that one opens and closes isn't kept: see `useOpening`.
 *
 *     const useTypedNote = keepTyped<string>();
 *     const [note = "", setNote] = useTypedNote(cardId);
 */
export function keepTyped<Value>() {
  const useValues = create<Readonly<Record<string, Value | undefined>>>(() => ({}));
  onUserLeft(() => useValues.setState({}, true));
  return (name: string): [Value | undefined, (value: Value | undefined) => void] => {
    const place = `${useActiveCircleId() ?? "own"} ${name}`;
    return [useValues((values) => values[place]), (value) => useValues.setState({ [place]: value })];
  };
}
