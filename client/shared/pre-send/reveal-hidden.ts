/** A piece of ordinary text, or the code of a character that it hides. */
type Run = string | { code: string };

/** Characters that nobody sees, and that change how the others read: directions, joiners, marks and tags. */
const hidden =
  /([\u202A-\u202E\u2066-\u2069\u200E\u200F\u061C\u200B\u2060-\u2064\uFEFF\u00AD\u180E\u{E0000}-\u{E007F}])/u;

/** A text in which one sees what it hides. */
export const revealHidden = (text: string): Run[] =>
  text
    .split(hidden)
    .map((piece, index) => (index % 2 === 1 ? { code: codeOf(piece) } : piece))
    .filter((run) => run !== "");

export const hidesSomething = (text: string): boolean => hidden.test(text);

/** The same for where only plain text can stand. */
export const revealInText = (text: string): string =>
  revealHidden(text)
    .map((run) => (typeof run === "string" ? run : `[${run.code}]`))
    .join("");

const codeOf = (character: string): string =>
  `U+${(character.codePointAt(0) ?? 0).toString(16).toUpperCase().padStart(4, "0")}`;
