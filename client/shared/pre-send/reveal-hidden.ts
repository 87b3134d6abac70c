/** A piece of ordinary text, or the code of a character that it hides. */
type Run = string | { code: string };

/**
 * A text in which one sees what it hides: characters that change how it reads without being seen and, in an address,
 * letters that pass for others.
 */
export function revealHidden(text: string): Run[] {
  const runs = text
    .split(/(\s+)/)
    .flatMap((part) => (isAddress(part) ? part.split(words).flatMap(revealWord) : reveal(part, unseen)));
  return joinTexts(runs);
}

export const hidesSomething = (text: string): boolean =>
  revealHidden(text).some((run) => typeof run !== "string");

/** The same for where only plain text can stand. */
export const revealInText = (text: string): string =>
  revealHidden(text)
    .map((run) => (typeof run === "string" ? run : `[${run.code}]`))
    .join("");

const reveal = (text: string, hidden: RegExp): Run[] =>
  text.split(hidden).map((piece, index) => (index % 2 === 1 ? { code: codeOf(piece) } : piece));

const revealWord = (word: string): Run[] => reveal(word, isDisguised(word) ? lookAlike : unseen);

function joinTexts(runs: readonly Run[]): Run[] {
  const joined: Run[] = [];
  for (const run of runs) {
    const last = joined.at(-1);
    if (typeof run === "string" && typeof last === "string") joined[joined.length - 1] = last + run;
    else if (run !== "") joined.push(run);
  }
  return joined;
}

const codeOf = (character: string): string =>
  `U+${(character.codePointAt(0) ?? 0).toString(16).toUpperCase().padStart(4, "0")}`;

/** Joiners and selectors have their place in some scripts and in emoji. Anywhere else they only hide. */
const unseen =
  /([\p{Cc}\p{Default_Ignorable_Code_Point}](?<![\t\n\r]|[^\p{Script=Latin}\p{Script=Cyrillic}\p{Nd}\p{P}\s\p{Join_Control}]\p{Join_Control}|[^\p{Script=Latin}\p{Script=Cyrillic}\s\p{Variation_Selector}]\p{Variation_Selector}))/u;

const isAddress = (text: string): boolean => text.includes("@") || text.includes("://");
const words = /([\p{L}\p{N}_-]+)/u;

/** Cyrillic and Greek letters that look Latin. */
const lookAlike = /([асԁеһіјӏорԛѕԝхуАВЕНІЈКМОРЅТХУοανιρυΑΒΕΖΗΙΚΜΝΟΡΤΥΧ])/u;

const foreignLetter = /(?!\p{Script=Latin})\p{L}/u;

/** Whether a word only seems to be written in Latin letters. */
const isDisguised = (word: string): boolean =>
  lookAlike.test(word) && [...word].every((letter) => lookAlike.test(letter) || !foreignLetter.test(letter));
