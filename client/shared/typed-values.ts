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
 *
 * Whoever may set it late, after an answer, gives a function of what it is by then.
 */
export function keepTyped<Value>() {
  type Change = Value | undefined | ((now: Value | undefined) => Value | undefined);
  const useValues = create<Readonly<Record<string, Value | undefined>>>(() => ({}));
  onUserLeft(() => useValues.setState({}, true));
  return (name: string): [Value | undefined, (change: Change) => void] => {
    const place = `${useActiveCircleId() ?? "own"} ${name}`;
    const set = (change: Change) =>
      useValues.setState((values) => ({
        [place]: change instanceof Function ? change(values[place]) : change,
      }));
    return [useValues((values) => values[place]), set];
  };
}
