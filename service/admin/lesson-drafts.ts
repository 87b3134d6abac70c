import { Refusal } from "~/service/core/refusal";
import type { CardNote } from "./card-notes";

export const longestLesson = 200;

const openings = ["Before showing such a card, mind this: ", "No such card where the user would say: "];

/** A rule made of what somebody wrote. Asked again, it begins in another way. */
export function draftLesson({ note, draft_lesson }: Pick<CardNote, "note" | "draft_lesson">): string {
  // Out of a mere "👎" nobody makes a rule.
  if (!/\p{L}/u.test(note)) throw new Refusal(502, { code: "card_lesson_draft_failed" });
  const opening = openings.find((one) => !draft_lesson?.startsWith(one)) ?? "";
  const words = note.replace(/\s+/g, " ");
  const room = longestLesson - opening.length - 2;
  const quoted = words.length > room ? `${words.slice(0, room - 1).trimEnd()}…` : words;
  return `${opening}“${quoted}”`;
}
