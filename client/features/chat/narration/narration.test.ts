/*
 * Pins the English wording that activity entries of a run turn into: the line for a step, the
 * outcome of a call, the status line and the summary. The cases go through the real chat
 * catalogue, so a changed text fails here as much as changed logic does. Small builders fill in
 * the fields that a case doesn't care about.
 */
import { beforeAll, expect, test } from "vitest";
import { i18n, loadTexts } from "~/client/i18n/i18n";
import type { Translate } from "~/client/i18n/use-translation";
import type { RunActivityEntry } from "../chat-records";
import { parkEntry } from "../turn/run-events";
import { entryText, narrationOutcome, runStatusText, runSummaryText } from "./narration";

beforeAll(() => loadTexts(["chat"]));
const t: Translate<"chat"> = (key, values) => i18n.t(key, { ns: "chat", ...values });
/**
 * By default a nameless tool call that is still running, at time 0; a case overrides only what it
 * tests.
 */
const entry = (more: Partial<RunActivityEntry>): RunActivityEntry => ({
  id: "1",
  channel: "tool",
  label: "",
  status: "running",
  at: 0,
  ...more,
});
/**
 * "thinking" is no known outcome, so such a thought counts as running until "done" is passed.
 */
const thought = (reasoning: string, status = "thinking") =>
  entry({ channel: "step", label: "model_decision", reasoning, status });

test.each([
  [
    {
      toolName: "calendar_list_events",
      args: { time_min: "2026-10-14T00:00", time_max: "2026-10-14T23:00" },
    },
    "Checking the calendar for October 14",
  ],
  [{ toolName: "calendar_list_events", args: { time_max: "2026-10-14T23:00" } }, "Checking the calendar"],
  [{ toolName: "fetch", args: { url: "https://oak.example/a?b" } }, "Opening oak.example"],
  [{ toolName: "telegram_send", args: { chat_id: "7", chat_name: "Omar" } }, "Sending a message to “Omar”"],
  [
    { toolName: "gmail_send", args: { email_to: "h@nasser.example" } },
    "Sending an email to h@nasser.example",
  ],
  [{ toolName: "notion_create_page" }, "Notion: create page"],
  [{ toolName: "constructor" }, "Tool: constructor"],
] as const)("%j reads %s", (call, text) => {
  expect(entryText(entry(call), t)).toBe(text);
});

test("a step that waits for a decision says so, and not that it is at work", () => {
  const call = { toolCallId: "1", toolName: "telegram_send", effectClass: "external", summary: "" };
  const waiting = parkEntry([{ ...call, args: { chat_name: "Omar" } }]);
  expect(entryText(entry(waiting), t)).toBe("Waiting for your decision");
});

// Calendar occurs twice but draft comes last, so the two tenses pick different topics from one
// text.
test("a thought is told by what it is about: lately while it lasts, mostly afterwards", () => {
  const reasoning = "The calendar, the calendar again, then draft";
  expect(entryText(thought(reasoning), t)).toBe("Drafting the message…");
  expect(entryText(thought(reasoning, "done"), t)).toBe("Checked the calendar");
});

// "DENIED" fits the pattern for failures too, so this case holds the order of the checks.
test.each([
  ["- one\n- two\n3. three", "Found 3"],
  ["DENIED", "Declined"],
  ["no mails", "Nothing found"],
  ["could not reach it", "Failed"],
  ["", "Done"],
])("the result %j is told as %s", (result, outcome) => {
  expect(narrationOutcome(entry({ status: "done", result }), t)).toBe(outcome);
});

test("the line of a run and its summary", () => {
  const progress = { entries: [], isCancelling: false, isWriting: false, elapsedSeconds: 5 };
  expect(runStatusText(progress, t)).toBe("Pondering…");
  expect(runStatusText({ ...progress, isWriting: true }, t)).toBe("Writing the answer…");
  expect(runStatusText({ ...progress, isCancelling: true }, t)).toBe("Stopping…");
  expect(runSummaryText([entry({}), entry({ at: 60_000 })], 75_000, t)).toBe(
    "Thought for 1m 15s · 2 actions",
  );
  // The end lies 8,940 s after the last entry, beyond the ten minutes allowed, so only the 60 s
  // between the entries count.
  expect(runSummaryText([entry({}), entry({ at: 60_000 })], 9_000_000, t)).toBe(
    "Thought for 1m 0s · 2 actions",
  );
});
