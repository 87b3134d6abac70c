/*
 * Splits a message into plain pieces and mentions, in the order of the text.
 */
import type { ChatMention } from "../chat-records";

type MentionSegment = { kind: "text"; text: string } | { kind: "mention"; mention: ChatMention };

/** Cuts a text where it names one of these contacts: "@Anna", but not the "@Anna" of "@Annabel". */
export function splitMentions(text: string, mentions: readonly ChatMention[]): MentionSegment[] {
  const byLength = mentions
    .filter(({ name }) => name !== "")
    .toSorted((a, b) => b.name.length - a.name.length);
  const segments: MentionSegment[] = [];
  let from = 0;
  for (let at = text.indexOf("@"); at !== -1; at = text.indexOf("@", at + 1)) {
    const mention = byLength.find(
      ({ name }) =>
        text.startsWith(name, at + 1) && !/^[\p{L}\p{N}_]/u.test(text.slice(at + 1 + name.length)),
    );
    // An unknown "@" stays part of the plain text, as from doesn't move.
    if (!mention) continue;
    if (at > from) segments.push({ kind: "text", text: text.slice(from, at) });
    segments.push({ kind: "mention", mention });
    from = at + 1 + mention.name.length;
  }
  if (from < text.length) segments.push({ kind: "text", text: text.slice(from) });
  return segments;
}
