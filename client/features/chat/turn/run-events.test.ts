import { expect, test } from "vitest";
import { readRunFrame } from "./run-events";

const call = { tool_call_id: "c1", tool_name: "send_mail", effect_class: "write", summary: "Write to Samir" };
const pending = [
  { toolCallId: "c1", toolName: "send_mail", args: {}, effectClass: "write", summary: call.summary },
];

test.each([
  ["text as it comes", " 42 ", { kind: "token", text: " 42 " }],
  ["a piece under another name", { type: "output_text.delta", delta: "a" }, { kind: "token", text: "a" }],
  ["a piece without a type", { content: "a" }, { kind: "token", text: "a" }],
  ["the user's own message", { type: "message", role: "user", text: "a" }, null],
  ["a field of another kind", { type: "token", text: 1 }, null],
  ["calls that wait", { type: "approval_required", pending: [call, call, {}] }, { kind: "park", pending }],
  [
    "a state that says so",
    { type: "state", status: "awaiting_approval", pending_approvals: call },
    { kind: "park", pending },
  ],
  ["an end", "[DONE]", { kind: "end" }],
  [
    "an end that is none",
    { type: "done", status: "cancelled", last_output: "a" },
    { kind: "end", text: "a", errorCode: "run_cancelled", suggestions: [] },
  ],
  ["an error", { type: "failure" }, { kind: "broken", errorCode: "stream_error" }],
])("a stream tells %s", (_, data, event) => {
  const frame = { data: typeof data === "string" ? data : JSON.stringify(data) };
  expect(readRunFrame(frame)).toEqual(event);
});
