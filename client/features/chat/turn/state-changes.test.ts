import { expect, test } from "vitest";
import { type ChatLocalMessage, type ChatSession, emptySession } from "../chat-records";
import { end, nameRun, post, prune, queue, showText, stop } from "./state-changes";

const question = (id: string, more: Partial<ChatLocalMessage> = {}): ChatLocalMessage => ({
  id,
  role: "user",
  text: id,
  at: 0,
  status: "sent",
  ...more,
});
const after = (...changes: ((chat: ChatSession) => ChatSession)[]) =>
  changes.reduce((chat, change) => change(chat), emptySession);
const shown = ({ messages }: ChatSession) => messages.map(({ text, status }) => `${text} ${status}`);

const asked = [queue(question("a"), 1), queue(question("b"), 1), post("a", 2), nameRun("r")];

test.each([
  ["done", {}, ["a sent", "half sent", "b queued"]],
  ["done, and told whole", { text: "whole" }, ["a sent", "whole sent", "b queued"]],
  ["stopped elsewhere", { errorCode: "run_cancelled" }, ["a sent", "half stopped", "b queued"]],
  ["failed", { errorCode: "run_failed", text: "" }, ["a failed", "half stopped", "b queued"]],
])("what had been written stays when a run is %s", (_, outcome, messages) => {
  expect(shown(after(...asked, showText("half"), end(outcome, 3)))).toEqual(messages);
});

test("a stop also holds back what was queued before it, and nothing that is written later", () => {
  const chat = after(...asked, stop(3), queue(question("c"), 4), end({ errorCode: "run_cancelled" }, 5));
  expect(shown(chat)).toEqual(["a failed", "b failed", "c queued"]);
});

test("only what the service has is let go of", () => {
  const many = Array.from({ length: 120 }, (_, at) =>
    question(`${at}`, { at, status: at < 30 ? "failed" : "sent" }),
  );
  const old = { messages: [question("old"), question("unsent", { status: "queued" })] };
  const others = Array.from({ length: 10 }, (_, index) => [
    `chat ${index}`,
    { messages: [question("x", { at: 5 })] },
  ]);
  const sessions = prune({ old, long: { messages: many }, ...Object.fromEntries(others) });
  expect(sessions.old?.messages.map(({ id }) => id)).toEqual(["unsent"]);
  expect(sessions.long?.messages).toHaveLength(100);
  expect(sessions.long?.messages[29]?.id).toBe("29");
});
