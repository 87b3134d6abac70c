/*
 * Checks the pure helpers that put a finished proposal into words, and the reader of errors from a
 * held reply. Cards go through the real schema, so the helpers get the shape they get in the app.
 * Expected values are the tails of translation keys or bare key names, so no translated text is
 * compared. Each test stands alone and shares nothing but the two builders below.
 */
import { expect, it } from "vitest";
import { ApiError } from "~/client/api/errors";
import { type ProposalAction, proposalSchema } from "../proposals-api";
import { doneLabelKey, memberOutcomeKey, preparedOutcomeKey, undoActionKind } from "./done-labels";
import { readPreSendFindings } from "./proposal-errors";

/**
 * The given fields are spread last, so a row can override the id or the completed flag, and an
 * empty row is still a valid finished card.
 */
const card = (fields: object) => proposalSchema.parse({ id: "p", completed: true, ...fields });
/**
 * The reply stands second on purpose: code that only looked at the first action would find "open"
 * and miss the channel.
 */
const reply = (fields: Partial<ProposalAction>) => [{ kind: "open" }, { kind: "draft_reply", ...fields }];

// A reply's label depends on the card's kind, and for "circle_draft" on the prepared action: gmail
// alone gives "email_sent", gmail with reply_to gives "reply_sent". The "constructor" row guards
// against a bare object lookup, which would find an inherited member instead of falling back to
// "done".
it.each([
  [{ kind: "needs_reply", feedback: "accepted:draft_reply" }, "reply_sent"],
  [{ kind: "conflict", feedback: "accepted:draft_reply" }, "email_sent"],
  [{ kind: "birthday", feedback: "accepted:draft_reply" }, "message_sent"],
  [{ kind: "birthday", feedback: "accepted:task" }, "task_added"],
  [
    { kind: "circle_draft", feedback: "accepted:draft_reply", actions: reply({ channel: "telegram" }) },
    "message_sent",
  ],
  [
    { kind: "circle_draft", feedback: "accepted:draft_reply", actions: reply({ channel: "gmail" }) },
    "email_sent",
  ],
  [
    {
      kind: "circle_draft",
      feedback: "accepted:draft_reply",
      actions: reply({ channel: "gmail", reply_to: "m" }),
    },
    "reply_sent",
  ],
  [{ feedback: "accepted:task", evidence: { promise: { kept: { url: "/mail" } } } }, "kept"],
  [{ feedback: "constructor" }, "done"],
  [{}, "done"],
])("what became of %j is called %s", (fields, label) => {
  expect(doneLabelKey(card(fields))).toBe(`proactivity.proposals.done.${label}`);
});

it("names whoever sent what a member prepared, or sent by themselves", () => {
  const sent = { feedback: "accepted:draft_reply", by: { name: "Lina" } };
  const prepared = { ...sent, prepared_by: { name: "Karim" } };
  expect([preparedOutcomeKey(card(prepared)), memberOutcomeKey(card(prepared))]).toEqual([
    "preparedSent",
    undefined,
  ]);
  expect([preparedOutcomeKey(card(sent)), memberOutcomeKey(card(sent))]).toEqual([undefined, "sent"]);
});

it("finds the action that can be taken back", () => {
  // Only a prefix with an action after it yields a kind: "auto:task" gives "task", while
  // "accepted:" and missing feedback give an empty string.
  expect(["resolved:replied", "auto:task", "accepted:", undefined].map(undoActionKind)).toEqual([
    "",
    "task",
    "",
    "",
  ]);
});

it("reads what was found only where that held a reply", () => {
  // The second finding has an empty id and must be dropped: toMatchObject also compares array
  // lengths, so keeping it would fail the first expectation.
  const findings = [{ id: "f", message: "No file" }, { id: "" }];
  // The status is the same for every refusal, so the code alone decides whether findings are read.
  const refused = (code: string, body: unknown) => new ApiError(409, "", body, { code });
  expect(readPreSendFindings(refused("pre_send_findings", { findings }))).toMatchObject([{ id: "f" }]);
  expect(readPreSendFindings(refused("action_failed", { findings }))).toEqual([]);
  expect(readPreSendFindings(refused("pre_send_findings", null))).toEqual([]);
});
