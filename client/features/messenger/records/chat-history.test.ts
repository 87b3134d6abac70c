/*
 * Checks how pieces of a chat's history are joined: a new end, an older page and a sent message.
 * Several cases compare with toBe, since an unchanged history has to stay the very same object.
 */
import { expect, test } from "vitest";
import { type MessengerMessage, messengerMessageSchema } from "~/client/shared/chats/chats-api";
import {
  type ChatHistory,
  hasGap,
  historyOf,
  withNewEnd,
  withOlderPage,
  withSentMessage,
} from "./chat-history";

/**
 * The date is the identifier in minutes, so order by time and order by identifier agree.
 */
const message = (id: number, text = ""): MessengerMessage =>
  messengerMessageSchema.parse({ id, text, date: new Date(id * 60_000).toISOString() });

/** Messages from one identifier to another, with older ones left to read unless they begin at 1. */
const span = (from: number, to: number): ChatHistory => ({
  items: Array.from({ length: to - from + 1 }, (_, index) => message(from + index)),
  next_before_id: from === 1 ? null : from,
});

const idsOf = ({ items }: ChatHistory) => items.map(({ id }) => id);

// The read reaches back to 5, so 1 to 4 are kept from before and everything from 5 on is replaced.
// That drops 6, which the read no longer has.
test("a read of the newest messages keeps the older ones and takes away what was deleted", () => {
  const newest = historyOf({ items: [message(8), message(5, "changed"), message(7)], next_before_id: 5 });
  const history = withNewEnd(span(1, 7), newest);
  expect(idsOf(history)).toEqual([1, 2, 3, 4, 5, 7, 8]);
  expect(history.items[4]?.text).toBe("changed");
  expect(history.next_before_id).toBeNull();
});

test("a read that brings nothing new changes nothing, and messages that stayed are the same ones", () => {
  const known = span(1, 60);
  expect(withNewEnd(known, span(11, 60))).toBe(known);
  const grown = withNewEnd(known, span(12, 61));
  expect(grown.items.slice(0, 60).every((message, place) => message === known.items[place])).toBe(true);
});

// Known messages end at 7 and the read starts at 9, so 8 might be missing. Ending at 9 is enough
// to overlap.
test("after a gap the chat begins anew instead of leaving messages out", () => {
  expect(hasGap(span(1, 7), span(9, 12))).toBe(true);
  expect(withNewEnd(span(1, 7), span(9, 12))).toEqual(span(9, 12));
  expect(hasGap(span(1, 9), span(9, 12))).toBe(false);
});

// After the first join the history continues before 3, so a second page for 5 no longer fits.
test("an older page joins once, and only where it belongs", () => {
  const joined = withOlderPage(span(5, 9), 5, span(3, 4));
  expect(joined).toEqual(span(3, 9));
  expect(withOlderPage(joined, 5, span(3, 4))).toBe(joined);
});

test("a sent message that a read has brought already stands there once", () => {
  expect(idsOf(withSentMessage(span(1, 3), message(3, "sent")))).toEqual([1, 2, 3]);
  expect(idsOf(withSentMessage(span(1, 3), message(4, "sent")))).toEqual([1, 2, 3, 4]);
});
