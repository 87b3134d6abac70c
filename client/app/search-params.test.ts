import { expect, it } from "vitest";
import { parseSearch, stringifySearch } from "./search-params";

it.each([
  ["?id=123&q=007&n=1e5", { id: "123", q: "007", n: "1e5" }],
  ["?proactivity=true", { proactivity: true }],
  ["?onboardSources=%5B%22google%22%5D", { onboardSources: ["google"] }],
])("reads and writes %s", (text, search) => {
  expect(parseSearch(text)).toEqual(search);
  expect(stringifySearch(search)).toBe(text);
});

it("keeps a text apart from the value that it looks like", () => {
  expect(parseSearch(stringifySearch({ q: "true", r: '"x"' }))).toEqual({ q: "true", r: '"x"' });
});
