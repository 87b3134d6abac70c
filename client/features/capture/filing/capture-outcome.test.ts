/*
 * Checks how the status, output and pending approvals of a run become an outcome, and how a long
 * answer is shortened. Records pass through runRecordSchema first, as answers of the service do.
 */
import { expect, test } from "vitest";
import { runRecordSchema } from "~/client/features/chat/chat-records";
import { quickCaptureOutcome, summarizeQuickCaptureOutput } from "./capture-outcome";

test.each([
  [
    "done",
    { last_output: "Task added:\n\n call Anna " },
    { kind: "filed", summary: "Task added: call Anna" },
  ],
  ["succeeded", { last_output: " \n" }, { kind: "filed", summary: undefined }],
  ["done", { pending_approvals: [{ id: "a" }] }, { kind: "needs-review", reason: "approval" }],
  ["awaiting_approval", {}, { kind: "needs-review", reason: "approval" }],
  ["cancelled", { last_output: "Half" }, { kind: "needs-review", reason: "failed" }],
  ["cancel_requested", {}, undefined],
  ["unheard_of", {}, undefined],
  ["unheard_of", { pending_approvals: [{ id: "a" }] }, { kind: "needs-review", reason: "approval" }],
] as const)("a run that is %s with %j", (status, record, outcome) => {
  expect(quickCaptureOutcome(runRecordSchema.parse({ status, ...record }))).toEqual(outcome);
});

/**
 * Each emoji is one character but two UTF-16 units, so counting units would cut these texts too
 * early.
 */
const letters = (count: number) => "🙂".repeat(count);

// The limit is 200 with the ellipsis, which leaves 199. A space at 150 lies past half of that and
// becomes the cut; one at 50 doesn't, so 50 + 1 + 148 characters stay.
test.each([
  [letters(200), letters(200)],
  [letters(201), `${letters(199)}…`],
  [`${letters(150)} ${letters(99)}`, `${letters(150)}…`],
  [`${letters(50)} ${letters(199)}`, `${letters(50)} ${letters(148)}…`],
])("a long answer is cut to one line, between words where that leaves enough: %s", (output, summary) => {
  expect(summarizeQuickCaptureOutput(output)).toBe(summary);
});
