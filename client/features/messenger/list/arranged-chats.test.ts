/*
 * Checks the order, the read state and the filters of the chat list on chats made by a small
 * factory. The chats are mostly named after what sets them apart, so the expected lists of titles
 * or ids can be read as the outcome.
 */
import { expect, test } from "vitest";
import type { MessengerDialog } from "~/client/shared/chats/chats-api";
import { arrangeChats, filterChats } from "./arranged-chats";

/**
 * The id doubles as the title. Without changes a chat has 3 unread messages and a last message
 * with the id 7, and the test of read marks counts on both numbers. The message constant stands
 * below, which works because it is read when a test calls this, after the module has run.
 */
const chat = (id: string, more: Partial<MessengerDialog> = {}): MessengerDialog => ({
  id,
  title: id,
  kind: "user",
  source: "telegram",
  unread_count: 3,
  pinned: false,
  archived: false,
  muted: false,
  last_message: { ...message, id: 7 },
  snooze: null,
  off_limits: false,
  ...more,
});
const message = {
  date: "",
  text: "",
  out: false,
  service: false,
  sender_name: "",
  forwarded_from: null,
  reply_to_id: null,
  media: null,
  reactions: [],
  edited: false,
  grouped_id: null,
};
/**
 * The order depends on returned and not on this moment, so it doesn't matter whether it has
 * passed.
 */
const until = "2026-10-14T10:00:00Z";

test("what came back stands before what is pinned, and the user's own arrangement before the messenger's", () => {
  const chats = [
    chat("first"),
    chat("unpinned here", { pinned: true }),
    chat("pinned"),
    chat("put off", { snooze: { until, returned: false } }),
    chat("back", { snooze: { until, returned: true } }),
    chat("me"),
  ];
  // Overrides are laid over the chats before they are weighed: "pinned" rises to 1 and "unpinned
  // here" drops to 0, while "back" has 2. Those at 0 keep the order they were given in, as the
  // sort is stable.
  const arranged = arrangeChats(chats, {
    overrides: { pinned: { pinned: true }, "unpinned here": { pinned: false } },
    readMarks: {},
    saved: { id: "me", title: "Saved" },
  });
  const titles = arranged.map(({ title }) => title);
  expect(titles).toEqual(["back", "pinned", "first", "unpinned here", "put off", "Saved"]);
});

test("a chat counts as read until something newer arrives than was seen", () => {
  const countAfter = (mark: string) =>
    arrangeChats([chat("one")], {
      overrides: {},
      readMarks: { one: mark },
      saved: { id: undefined, title: "" },
    })[0]?.unread_count;
  // The last message is 7: a mark of 6 lies below it and leaves the 3, a mark of 7 reaches it and
  // gives 0.
  expect(["6", "7"].map(countAfter)).toEqual([3, 0]);
});

test("muted and archived chats show when they are asked for, those of another messenger never", () => {
  const chats = [
    chat("plain"),
    chat("muted", { muted: true }),
    chat("archived", { archived: true }),
    chat("other", { source: "whatsapp" }),
  ];
  const shown = (filter: Parameters<typeof filterChats>[1]) => filterChats(chats, filter).map(({ id }) => id);
  expect(shown({})).toEqual(["plain", "other"]);
  expect(shown({ source: "telegram" })).toEqual(["plain"]);
  // One flag lets in both muted and archived chats, yet the source still holds back "other".
  expect(shown({ source: "telegram", muted: true })).toEqual(["plain", "muted", "archived"]);
});
