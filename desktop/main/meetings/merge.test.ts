/*
 * Checks which microphone segments mergeTracks drops as an echo, and the order of the rest. The
 * cases sit on both sides of its limits for time and shared words.
 */
import { expect, test } from "vitest";
import { mergeTracks } from "./merge";

const them = [{ start: 10, end: 12, text: "Shall we ship the report?" }];

// Three of five words make 0.6, which is enough; two make 0.4. The other side ends at 12, so a
// start at 13.4 is within 1.5 s and 13.5 is not. An end at 8.5 just misses the start at 10.
test.each([
  { case: "all words shared", me: { start: 11, end: 13, text: "ship the REPORT" }, isEcho: true },
  {
    case: "three of five words shared",
    me: { start: 11, end: 13, text: "ship the report on Monday" },
    isEcho: true,
  },
  {
    case: "two of five words shared",
    me: { start: 11, end: 13, text: "the report comes on Monday" },
    isEcho: false,
  },
  { case: "no words", me: { start: 11, end: 13, text: "…" }, isEcho: false },
  { case: "just within reach", me: { start: 13.4, end: 14, text: "ship the report" }, isEcho: true },
  { case: "said 1.5 s later", me: { start: 13.5, end: 14, text: "ship the report" }, isEcho: false },
  { case: "said 1.5 s earlier", me: { start: 8, end: 8.5, text: "ship the report" }, isEcho: false },
])("an echo of the other side is dropped: $case", ({ me, isEcho }) => {
  const speakers = mergeTracks([me], them).map(({ speaker }) => speaker);
  expect(speakers.includes("me")).toBe(!isEcho);
});

test("the transcript follows the time, the other side first", () => {
  const me = [
    { start: 0, end: 1, text: "Hello" },
    { start: 10, end: 11, text: "Yes, gladly" },
  ];
  expect(mergeTracks(me, them).map(({ speaker, start }) => [speaker, start])).toEqual([
    ["me", 0],
    ["them", 10],
    ["me", 10],
  ]);
});
