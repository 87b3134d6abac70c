/*
 * Checks that an address's search survives reading and writing unchanged, in both directions.
 */
import { expect, it } from "vitest";
import { parseSearch, stringifySearch } from "./search-params";

it.each([
  ["?id=123&q=007&n=1e5", { id: "123", q: "007", n: "1e5" }],
  ["?proactivity=true", { proactivity: true }],
  ["?q=true", { q: "true" }],
  ["?q=%22x%22", { q: '"x"' }],
  ["?onboardSources=%5B%22google%22%5D", { onboardSources: ["google"] }],
])("reads and writes %s", (text, search) => {
  expect(parseSearch(text)).toEqual(search);
  expect(stringifySearch(search)).toBe(text);
});

// The text "true" is written as %22true%22, quotes included, so reading it back yields a string
// and not a boolean.
it("keeps a text apart from the value that it looks like", () => {
  expect(parseSearch(stringifySearch({ id: "true", chat: '"x"' }))).toEqual({ id: "true", chat: '"x"' });
});
