type PressedKey = Pick<KeyboardEvent, "key" | "code" | "ctrlKey" | "metaKey" | "altKey">;

/** Whether a letter is pressed together with Ctrl or the command key, whatever alphabet the keyboard types. */
export function isShortcut(letter: string, { key, code, ctrlKey, metaKey, altKey }: PressedKey): boolean {
  // With Alt, Ctrl types further characters.
  if (altKey || !(ctrlKey || metaKey)) return false;
  return isLatin(key) ? key.toLowerCase() === letter : code === `Key${letter.toUpperCase()}`;
}

const isLatin = (character: string) => /^[ -~]$/.test(character);
