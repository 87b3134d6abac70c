/*
 * Checks how the service's history and the device's own messages become one list. Each row gives
 * texts for the history and messages for the device, and both go through small builders into
 * mergeChatHistory. The ids that come out show which side each entry was taken from and where it
 * stands.
 */
import { expect, test } from "vitest";
import type { ChatLocalMessage } from "../chat-records";
import { mergeChatHistory } from "./merge-history";

/**
 * The first letter sets the role: "A1" is an answer, "one" and "yes" are questions. A question in
 * these rows must therefore not begin with a capital A.
 */
const item = (text: string) => ({ role: text.startsWith("A") ? "assistant" : "user", content: text });
/**
 * An answer belongs to "local one" unless told otherwise, so it finds its place only beside
 * local("one"), whose id is just that. What is passed in more comes last and wins over the
 * defaults.
 */
const local = (text: string, more: Partial<ChatLocalMessage> = {}): ChatLocalMessage => ({
  id: `local ${text}`,
  role: text.startsWith("A") ? "assistant" : "user",
  text,
  at: 1,
  status: "sent",
  ...(text.startsWith("A") && { answerTo: "local one" }),
  ...more,
});

// Columns are title, history, local messages and expected ids. "history-1" is the service's item
// at index 1, "local yes" the device's message. With "yes", "A1", "yes" and one local "yes", the
// search from the end finds index 2, so the first "yes" remains "history-0".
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
    "an answer that is still being heard stands only there",
    ["one", "A1"],
    [local("one", { status: "sending", runId: "r" }), local("two", { status: "queued" })],
    ["local one", "local two"],
  ],
  [
    "a failed one keeps its place",
    ["one", "A1", "two"],
    [local("one"), local("A1"), local("lost", { status: "failed", historyLength: 2 }), local("two")],
    ["local one", "local A1", "local lost", "local two"],
  ],
  [
    "one that failed on its way and arrived after all is as the service has it",
    ["one", "lost"],
    [local("lost", { status: "failed", postedAt: 1, historyLength: 1 })],
    ["history-0", "history-1"],
  ],
  [
    "so is one that waits to be sent once more",
    ["one", "lost"],
    [local("lost", { status: "queued", postedAt: 1, historyLength: 1 })],
    ["history-0", "history-1"],
  ],
  [
    "a failed one isn't an older equal one",
    ["lost"],
    [local("lost", { status: "failed", postedAt: 1, historyLength: 1 })],
    ["history-0", "local lost"],
  ],
  [
    "a sent one finds its copy in whatever order, and after something older was deleted",
    ["one", "A1", "two"],
    [local("two", { historyLength: 7 }), local("one")],
    ["local one", "history-1", "local two"],
  ],
  [
    "nor is it when nobody knows what is older",
    ["lost"],
    [local("lost", { status: "failed", postedAt: 1 })],
    ["history-0", "local lost"],
  ],
  [
    "a stopped answer is the beginning of its copy",
    ["one", "A long answer"],
    [local("one"), local("A long", { status: "stopped" })],
    ["local one", "local A long"],
  ],
] as const)("%s", (_, history, messages, ids) => {
  // Ids and their order are enough here, as an id tells which side supplied the message.
  expect(mergeChatHistory(history.map(item), messages).map(({ id }) => id)).toEqual(ids);
});
