import { useEffect } from "react";
import { prepareAnswer } from "~/client/shared/markdown/assistant-markdown";
import type { ChatLocalMessage } from "../chat-records";

/** Draws the answers to which one may scroll, the newest first, while the page has nothing else to do. */
export function usePreparedAnswers(messages: readonly ChatLocalMessage[]): void {
  useEffect(() => {
    if (!("requestIdleCallback" in globalThis)) return;
    const steps = prepareAll(messages);
    let handle = requestIdleCallback(function goOn(time) {
      while (time.timeRemaining() > 0) if (steps.next().done) return;
      handle = requestIdleCallback(goOn);
    });
    return () => cancelIdleCallback(handle);
  }, [messages]);
}

const prepared = new WeakSet<ChatLocalMessage>();

function* prepareAll(messages: readonly ChatLocalMessage[]): Generator<void> {
  for (const message of messages.toReversed()) {
    if (message.role === "user" || prepared.has(message)) continue;
    yield* prepareAnswer(message.text, message.id);
    prepared.add(message);
  }
}
