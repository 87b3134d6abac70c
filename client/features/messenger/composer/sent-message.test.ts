/*
 * Checks how sent messages are matched with those that arrived, and how texts that couldn't be
 * sent return to the draft and leave it again.
 */
import { expect, test } from "vitest";
import { type MessengerMessage, messengerMessageSchema } from "~/client/shared/chats/chats-api";
import { giveBack, notArrived, type WrittenText, withoutArrived } from "./sent-message";

/** Messages of the user's own, from the first identifier on. */
const said = (id: number, ...texts: string[]): MessengerMessage[] =>
  texts.map((text, place) => messengerMessageSchema.parse({ id: id + place, text, out: true }));

/**
 * Only a message with an identifier above 7 can be its arrival.
 */
const sent = (text: string) => ({ text, after: 7 });
const empty: WrittenText = { text: "", returned: [] };
/**
 * They are given back one by one, so each has to go behind those already returned, yet before the
 * typed text.
 */
const returned = ["one", "two\nlines", "three"].map(sent).reduce(giveBack, { ...empty, text: "typed since" });

test("who says the same twice waits for two messages, and an earlier one is neither", () => {
  const twice = [sent("ok"), sent("ok")];
  // The "ok" at 7 is too early and 8 says "no", so both still wait. Below, the one at 8 settles
  // one of them, and 8 and 9 settle both.
  expect(notArrived(twice, said(7, "ok", "no"))).toHaveLength(2);
  expect(notArrived(twice, said(7, "ok", "ok"))).toHaveLength(1);
  expect(notArrived(twice, said(8, "ok", "ok"))).toEqual([]);
});

test("what couldn't be sent is offered in its order, before what was typed since", () => {
  expect(returned.text).toBe("one\ntwo\nlines\nthree\ntyped since");
});

test.each([
  ["as it came back", (text: string) => text, "one\nthree\ntyped since"],
  ["with more behind it", (text: string) => `${text}, and more`, "one\nthree\ntyped since, and more"],
  ["changed", (text: string) => text.replace("one", "only one"), "only one\ntwo\nlines\nthree\ntyped since"],
])("what arrives after all is taken out of a text that stands %s", (_, change, left) => {
  const written = { ...returned, text: change(returned.text) };
  // In the last row the returned part itself was changed, so even its untouched lines stay.
  expect(withoutArrived(written, said(8, "two\nlines")).text).toBe(left);
});
