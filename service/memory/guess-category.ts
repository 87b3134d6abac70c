/*
 * Sorts a text into a category by testing it against the patterns in order; the first hit decides,
 * and a text that fits none becomes "general".
 */
import { cast, projects } from "~/service/sample/cast";
import type { Memory } from "./memory";

const names = Object.values(cast).map(({ name }) => name.split(" ")[0]);
const works = Object.values(projects).map(({ name }) => name.split(" ")[0]);
/**
 * The boundary stands only before the word, so "quote" also fits "quotes" but not "misquote".
 */
const anyOf = (words: (string | undefined)[]) => new RegExp(`\\b(${words.join("|")})`, "i");

/** What speaks for a category. The first one that fits counts. */
const signs: [Memory["category"], RegExp][] = [
  ["project", anyOf([...works, "quote", "permit", "drawing", "handover"])],
  ["preference", /\b(prefer|like|love|hate|always|never|rather|want)|предпочита|люблю|أفضّل|أحب/i],
  ["personal", anyOf([...names, "my", "I am", "I'm", "birthday", "family", "home"])],
];

export const guessCategory = (content: string): Memory["category"] =>
  signs.find(([, sign]) => sign.test(content))?.[0] ?? "general";
