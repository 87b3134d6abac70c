/*
 * Checks `splitLinks` with texts whose expected pieces are joined by bars, links in square
 * brackets.
 */
import { expect, test } from "vitest";
import { splitLinks } from "./split-links";

test.each([
  ["See https://oak.example/a?b=1.", "See |[https://oak.example/a?b=1]|."],
  ["(WWW.oak.example), then http://b.example!", "(|[https://WWW.oak.example]|), then |[http://b.example]|!"],
  ["Это «https://дуб.example» и всё", "Это «|[https://дуб.example]|» и всё"],
  ["https:// and www. lead nowhere", "https:// and www. lead nowhere"],
  ["www.... nor do dots", "www.... nor do dots"],
  ["", ""],
])("%s", (text, segments) => {
  const shown = splitLinks(text).map((part) => (part.kind === "link" ? `[${part.href}]` : part.value));
  expect(shown.join("|")).toBe(segments);
  // The values together must give the text again, with nothing lost or doubled.
  expect(
    splitLinks(text)
      .map(({ value }) => value)
      .join(""),
  ).toBe(text);
});
