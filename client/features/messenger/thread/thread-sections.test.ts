/*
 * Checks how a chat's messages are cut into days and albums. Each case writes its messages in a
 * short notation, which is parsed into real messages, sent through buildThreadSections and written
 * back as one line of text to compare.
 */
import { expect, test } from "vitest";
import { messengerMessageSchema } from "~/client/shared/chats/chats-api";
import { buildThreadSections } from "./thread-sections";

/** "3b at 14T10:00" is message 3, a picture of album "b"; "3" alone a text. */
function messageOf(text: string) {
  const [name = "", date] = text.split(" at ");
  // The mark "!" takes the picture away but leaves the album's letter: "2a!" becomes message 2
  // with grouped_id "a" and no media.
  const [, id, grouped_id, isText] = /^(\d+)([a-z]?)(!?)$/.exec(name) ?? [];
  const media = grouped_id && !isText ? { kind: "photo" } : null;
  return messengerMessageSchema.parse({ id: Number(id), date: date && `2026-10-${date}`, grouped_id, media });
}

/**
 * Two more than a row may hold, all of one album and one minute, so that the row is full at 10 and
 * 11 begins another.
 */
const twelve = Array.from({ length: 12 }, (_, index) => `${index + 1}a at 14T10:00`);

test.each([
  ["days", ["1 at 13T08:00", "2 at 13T23:59", "3 at 14T00:00"], "13: 1 2 | 14: 3"],
  ["an album", ["1 at 14T09:00", "2a at 14T10:00", "3a at 14T10:01"], "14: 1 (2 3)"],
  ["an album of ten and the rest", twelve, "14: (1 2 3 4 5 6 7 8 9 10) (11 12)"],
  ["one picture that is left of an album", ["1a at 14T10:00", "2b at 14T10:00"], "14: 1 2"],
  [
    "an album that midnight cuts",
    ["1a at 13T23:59", "2a at 14T00:00", "3a at 14T00:00"],
    "13: 1 | 14: (2 3)",
  ],
  [
    "an album that a text of its own ends",
    ["1a at 14T10:00", "2a! at 14T10:00", "3a at 14T10:00"],
    "14: 1 2 3",
  ],
  ["a message without a time", ["1", "2 at 14T10:00"], ": 1 | 14: 2"],
])("%s", (_, messages, shown) => {
  // The last two characters of a key are its day, "14" for "2026-10-14"; the key "" of messages
  // without a date leaves nothing before the colon.
  const sections = buildThreadSections(messages.map(messageOf)).map(({ key, rows }) => {
    const names = rows.map((row) => (row.length > 1 ? `(${row.map(({ id }) => id).join(" ")})` : row[0].id));
    return `${key.slice(-2)}: ${names.join(" ")}`;
  });
  expect(sections.join(" | ")).toBe(shown);
});
