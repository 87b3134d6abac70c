import { useState } from "react";
import { flushSync } from "react-dom";
import { AssistantMarkdown } from "~/client/shared/markdown/assistant-markdown";
import { showPage } from "../show-page";

/** Shows an answer as far as it has come, as the chat does or, at "?plain", as nothing but its text. */
declare global {
  var showAnswer: (text: string, isFinal: boolean) => void;
}

const isPlain = location.search === "?plain";

function GrowingAnswer() {
  const [{ text, isFinal }, setAnswer] = useState({ text: "", isFinal: false });
  globalThis.showAnswer = (grown, isWhole) => flushSync(() => setAnswer({ text: grown, isFinal: isWhole }));
  return isPlain ? (
    <p className="whitespace-pre-wrap">{text}</p>
  ) : (
    <AssistantMarkdown text={text} messageId="m1" streaming={!isFinal} />
  );
}

await showPage(
  <main className="mx-auto max-w-content px-3 py-10">
    <GrowingAnswer />
  </main>,
);
