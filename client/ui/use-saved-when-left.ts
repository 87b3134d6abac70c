import { type ChangeEvent, type KeyboardEvent, useEffect, useEffectEvent, useState } from "react";

/**
 * For a field whose text counts once somebody is done with it: has left it, pressed Enter, or closed what it stands in.
 * Gives the field's attributes.
 */
export function useSavedWhenLeft(stored: string, save: (text: string) => unknown) {
  const [typed, setTyped] = useState<string | null>(null);

  function finish(): void {
    setTyped(null);
    if (typed !== null && typed !== stored) save(typed);
  }

  const finishAtEnd = useEffectEvent(finish);
  useEffect(() => () => finishAtEnd(), []);

  return {
    value: typed ?? stored,
    onChange: ({ target }: ChangeEvent<HTMLInputElement>) => setTyped(target.value),
    onBlur: finish,
    onKeyDown: ({ key }: KeyboardEvent) => key === "Enter" && finish(),
  };
}
