/*
 * Checks how the evidence of a card is ordered and put into words, and how it refines the source.
 */
import { expect, test } from "vitest";
import { cardSourceKey } from "./card-source";
import { evidenceFields, evidenceText } from "./evidence";

test("the evidence of a card begins with what one knows by name, and leaves out what says nothing", () => {
  // The order is mixed on purpose: "from" comes last here but first in the result, and message_id
  // is dropped.
  const evidence = { amount: 3180, message_id: "7", subject: "Invoice 0412", from: "Lantern Tower" };
  expect(evidenceFields(evidence)).toEqual(["from", "subject", "amount"]);
});

// In the second row both fields are set, and `source` wins over `provider`.
test.each([
  [{ source: "mail", evidence: { provider: "gmail" } }, "mail_gmail"],
  [{ source: "meeting", evidence: { source: "google", provider: "outlook" } }, "meeting_google"],
  [{ source: "mail", evidence: { source: "pigeon" } }, "mail"],
  [{ source: "fax", evidence: null }, "fax"],
])("the source of %o is %s", (card, source) => {
  expect(cardSourceKey(card)).toBe(source);
});

// A number reads as text by itself, but is left out of a list, as the 7 is.
test.each([
  ["Lantern Tower", "Lantern Tower"],
  [["north", " ", 7, "south"], "north, south"],
  [214, "214"],
  ["  ", null],
  [[], null],
  [true, null],
  [{ id: 1 }, null],
  [undefined, null],
])("%o reads %s", (value, text) => {
  expect(evidenceText(value)).toBe(text);
});
