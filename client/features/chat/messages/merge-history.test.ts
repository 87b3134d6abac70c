import { expect, test } from "vitest";
import type { ChatLocalMessage } from "../chat-records";
import { mergeHistory } from "./merge-history";

const item = (text: string) => ({ role: text.startsWith("A") ? "assistant" : "user", content: text });
const local = (text: string, more: Partial<ChatLocalMessage> = {}): ChatLocalMessage => ({
  id: `local ${text}`,
  role: text.startsWith("A") ? "assistant" : "user",
  text,
  at: 1,
  status: "sent",
  ...more,
});

test.each([
  [
    "a sent message and its answer stand once",
    ["one", "A1"],
    [local("one"), local("A1")],
    ["local one", "local A1"],
  ],
  ["what the history lacks follows", ["one", "A1"], [local("two")], ["history-0", "history-1", "local two"]],
  [
    "the newest of equal texts is the device's",
    ["yes", "A1", "yes"],
    [local("yes")],
    ["history-0", "history-1", "local yes"],
  ],
  [
    "a text on its way is no older one",
    ["yes"],
    [local("yes", { status: "sending" })],
    ["history-0", "local yes"],
  ],
  [
    "once a run has taken it, it is",
    ["yes"],
    [local("yes", { status: "sending", runId: "r" })],
    ["local yes"],
  ],
  [
    "a failed one keeps its place",
    ["one", "A1", "two"],
    [local("one"), local("A1"), local("lost", { status: "failed", historyLength: 2 }), local("two")],
    ["local one", "local A1", "local lost", "local two"],
  ],
  [
    "a failed one that the service has shows once",
    ["one", "lost"],
    [local("lost", { status: "failed", historyLength: 1 })],
    ["history-0", "local lost"],
  ],
  [
    "a failed one isn't an older equal one",
    ["lost"],
    [local("lost", { status: "failed", historyLength: 1 })],
    ["history-0", "local lost"],
  ],
  [
    "a stopped answer is the beginning of its copy",
    ["one", "A long answer"],
    [local("one"), local("A long", { status: "stopped" })],
    ["local one", "local A long"],
  ],
] as const)("%s", (_, history, messages, ids) => {
  expect(mergeHistory(history.map(item), messages).map(({ id }) => id)).toEqual(ids);
});
