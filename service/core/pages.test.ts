/*
 * Reads a list in pages of two while records are added and removed between the reads.
 */
import { expect, test } from "vitest";
import { z } from "zod";
import { pageOf, pageQuery } from "./pages";

test("a list that changes while it is read loses and repeats nothing", () => {
  const list = ["five", "four", "three", "two", "one"];
  const read = (query: object) => pageOf(list, z.strictObject(pageQuery).parse({ limit: "2", ...query }));
  const first = read({});
  expect(first.items).toEqual(["five", "four"]);

  list.unshift("six");
  // The cursor is "3", so with six records the page starts at index 3, past the new one.
  const second = read({ cursor: first.next_cursor });
  expect(second.items).toEqual(["three", "two"]);

  list.splice(list.indexOf("five"), 1);
  expect(read({ cursor: second.next_cursor })).toEqual({ items: ["one"], next_cursor: null });
});
