import { type ChangeEvent, type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from "react";

/**
 * For a field whose text counts once somebody is done with it: has left it, pressed Enter, or closed what it stands in.
 * One that couldn't be saved stays, and goes out again the next time. Gives the field's attributes.
 */
export function useSavedWhenLeft(stored: string, save: (text: string) => Promise<boolean>) {
  const [typed, setTyped] = useState<string | null>(null);
  const sent = useRef<string | null>(null);

  async function finish(): Promise<void> {
    if (typed === null || typed === sent.current) return;
    sent.current = typed;
    const isSaved = typed === stored || (await save(typed));
    sent.current = null;
    if (isSaved) setTyped((now) => (now === typed ? null : now));
  }

  const finishAtEnd = useEffectEvent(finish);
  useEffect(() => () => void finishAtEnd(), []);

  return {
    value: typed ?? stored,
    onChange: ({ target }: ChangeEvent<HTMLInputElement>) => setTyped(target.value),
    onBlur: () => void finish(),
    onKeyDown({ key }: KeyboardEvent) {
      if (key === "Enter") void finish();
    },
  };
}
