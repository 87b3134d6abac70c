/*
 * Puts each value through both list schemas, which differ where the value is no list or has only
 * odd entries.
 */
import { expect, it } from "vitest";
import { z } from "zod";
import { answerList, listOf } from "./valid-items";

const entry = z.object({ id: z.string() });
const odd = { id: 7 };

it.each([
  ["an odd entry", [odd, { id: "a", more: 1 }, null], [{ id: "a" }], [{ id: "a" }]],
  ["an empty list", [], [], []],
  ["only odd entries", [odd], [], undefined],
  ["no list", { detail: "upstream" }, [], undefined],
  ["null", null, [], undefined],
  ["nothing", undefined, [], undefined],
])("reads %s patiently inside a record, and strictly as an answer", (_, value, inside, asAnswer) => {
  expect(listOf(entry).parse(value)).toEqual(inside);
  // A failed parse has no `data`, so `undefined` in the table stands for a refusal.
  expect(answerList(entry).safeParse(value).data).toEqual(asAnswer);
});
