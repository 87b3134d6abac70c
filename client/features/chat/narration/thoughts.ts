/*
 * Guesses from keywords, in English and Russian, what a piece of model reasoning is about, and
 * returns the key of a text for it. A thought under way is judged by the topic named last, a
 * finished one by the topic named most. If no topic is found, a live thought gets an idle phrase
 * that changes with time.
 */
import type { KeyIn } from "~/client/i18n/catalogue";

/** What the model's reasoning may be about. Of equals the first counts. */
// biome-ignore format: reads best as a table
const THOUGHT_TOPICS = [
  ["reminders", /remind|напомин/giu],
  ["tasks", /\b(?:tasks?|todos?|to-dos?)\b|задач/giu],
  ["calendar", /calendar|\b(?:meetings?|events?)\b|\bschedul|календар|встреч|событи/giu],
  ["drafting", /\b(?:draft|compos)|черновик|набросаю/giu],
  ["mail", /\b(?:e-?mails?)\b|\b(?:inbox|mailbox)|письм|почт/giu],
  ["chats", /telegram|whatsapp|messenger|\bchats?\b|телеграм|ватсап|переписк/giu],
  ["contacts", /\bcontacts?\b|phone number|контакт/giu],
  ["search", /\b(?:search|brows)|\b(?:look(?:ing)? (?:it )?up|the web)\b|поиск|поищ|найти/giu],
  ["memory", /\b(?:remember|recall)|\bmemor(?:y|ies)\b|памят|запомн/giu],
  ["files", /\b(?:files?|documents?|pdf|slides?)\b|spreadsheet|attachment|файл|документ|вложени/giu],
  ["answer", /\bsummar|final answer|\b(?:respond|reply) to the user|\bwrite (?:the|my) (?:answer|reply|response)|итог|ответ пользователю/giu],
] as const;

/**
 * Only the last 240 characters count for a live thought, so an old topic fades out as the
 * reasoning grows.
 */
const LIVE_TOPIC_WINDOW = 240;
const IDLE_PHRASE_SECONDS = 4;

const idlePhrases = [
  "activity.thinking",
  "thought.idle.pondering",
  "thought.idle.workingOut",
  "thought.idle.mulling",
  "thought.idle.connecting",
] as const satisfies readonly KeyIn<"chat">[];

/**
 * Moves on every four seconds and starts over after the fifth phrase: 5 s gives the second one, 20
 * s the first again.
 */
export const idlePhraseKey = (elapsedSeconds: number): KeyIn<"chat"> =>
  idlePhrases[Math.floor(Math.max(0, elapsedSeconds) / IDLE_PHRASE_SECONDS) % idlePhrases.length] ??
  "activity.thinking";

/** What the model thinks of at the moment. */
export function liveThoughtKey(reasoning: string, elapsedSeconds = 0): KeyIn<"chat"> {
  const recent = reasoning.slice(-LIVE_TOPIC_WINDOW);
  // Takes the last match of each topic, -1 for none. In "The calendar, the calendar again, then
  // draft" calendar is last found at 18 and draft at 39, so drafting wins.
  const latest = THOUGHT_TOPICS.map(([topic, words]) => ({
    topic,
    at: [...recent.matchAll(words)].at(-1)?.index ?? -1,
  })).reduce((best, one) => (one.at > best.at ? one : best));
  return latest.at < 0 ? idlePhraseKey(elapsedSeconds) : `thought.live.${latest.topic}`;
}

/** What the model has mostly thought of. */
export function doneThoughtKey(reasoning: string): KeyIn<"chat"> {
  const most = THOUGHT_TOPICS.map(([topic, words]) => {
    // matchAll works on a copy of the pattern, so the shared global patterns carry no position
    // from one call to the next. On equal counts the topic mentioned first wins.
    const matches = [...reasoning.matchAll(words)];
    return { topic, count: matches.length, at: matches[0]?.index ?? 0 };
  }).reduce((best, one) =>
    one.count > best.count || (one.count === best.count && one.at < best.at) ? one : best,
  );
  return most.count === 0 ? "thought.done.idle" : `thought.done.${most.topic}`;
}

/** The model's reasoning without its markdown. */
export const cleanReasoning = (reasoning: string): string =>
  reasoning
    .replace(/\*\*|__|`+/g, "")
    .replace(/^#{1,6}\s+/gm, "")
    .trim();
