/*
 * Writes meeting notes by matching patterns, sentence by sentence. Promises count only from "me",
 * open questions only from "them", and decisions from both.
 */
import type { Meeting, MeetingNotes } from "./meeting";

const promise = /^(?:I will|I'll|Let me) (.+?)\.?$/i;
const decision = /\b(?:agreed|decided|let's|we take)\b/i;

/** Finds in a transcript what its speakers promised, decided and asked. Tasks are made of the promises later. */
export function writeNotes({ title, transcript, user_notes }: Meeting, owner: string): MeetingNotes {
  // Text without any sentence makes match return null, hence the empty list. Closing marks stay,
  // as the questions are recognised by theirs.
  const sentences = transcript.flatMap(({ speaker, text }) =>
    (text.match(/[^.?!]+[.?!]*/g) ?? []).map((sentence) => ({ speaker, text: sentence.trim() })),
  );
  const saidBy = (side: string) =>
    sentences.filter(({ speaker }) => speaker === side).map(({ text }) => text);
  const promises = saidBy("me").flatMap((text) => promise.exec(text)?.[1] ?? []);
  return {
    summary: saidBy("them")[0] ?? saidBy("me")[0] ?? `Nothing was said in “${title}”.`,
    key_points: user_notes.split("\n").filter((line) => line.trim() !== ""),
    decisions: sentences.map(({ text }) => text).filter((text) => decision.test(text)),
    action_items: promises.map((text) => ({
      text: text.charAt(0).toUpperCase() + text.slice(1),
      owner,
      due: "",
      task_id: "",
    })),
    open_questions: saidBy("them").filter((text) => text.endsWith("?")),
    follow_up:
      promises.length === 0 ? "" : `Thank you for the call. I will ${promises.join(", and I will ")}.`,
  };
}
