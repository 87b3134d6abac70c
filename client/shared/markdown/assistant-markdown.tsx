import { memo } from "react";
import { mergeClasses } from "~/client/ui/classes";
import { useThrottledValue } from "~/client/ui/use-throttled-value";
import { type AnswerBlock, splitBlocks } from "./blocks";
import { limitNesting } from "./limits";
import { drawOnce, MarkdownBlock, mayKeepHtml, PlainOnFailure } from "./markdown-block";
import { stripToolMarkup } from "./tool-markup";

const STREAM_THROTTLE_MS = 60;

interface AssistantMarkdownProps {
  text: string;
  messageId: string;
  /** The answer is still arriving: half a tag is never taken for a whole one. */
  streaming?: boolean;
}

/** An answer of the assistant: prose in speech bubbles, code and tables across the whole width. */
export const AssistantMarkdown = memo(function AssistantMarkdown({
  text,
  messageId,
  streaming = false,
}: AssistantMarkdownProps) {
  const throttled = useThrottledValue(text, STREAM_THROTTLE_MS);
  const shown = stripToolMarkup(streaming ? throttled : text, streaming);
  const segments = segmentBlocks(splitBlocks(limitNesting(shown), !streaming));
  const isUniform = segments.some(({ kind }) => kind === "breakout");
  return (
    <div className="flex max-w-[70%] flex-col items-start gap-1.5 text-chat-bubble-assistant max-md:max-w-full">
      <PlainOnFailure text={shown}>
        {segments.map(({ kind, blocks }, index) => {
          const isTail = kind === "prose" && index === segments.length - 1;
          return (
            <div
              // biome-ignore lint/suspicious/noArrayIndexKey: what has arrived keeps its place.
              key={index}
              data-segment={kind}
              data-segment-tail={isTail || undefined}
              className={mergeClasses(
                "min-w-0 max-w-full",
                isUniform && "w-full",
                kind === "prose" && "wrap-anywhere rounded-2xl bg-surface-assistant px-4 py-2.5",
                isTail && "rounded-es-sm",
              )}
            >
              {blocks.map((block, position) => (
                <MarkdownBlock
                  // biome-ignore lint/suspicious/noArrayIndexKey: what has arrived keeps its place.
                  key={position}
                  text={block}
                  messageId={messageId}
                  keepsHtml={!streaming && mayKeepHtml(block)}
                />
              ))}
            </div>
          );
        })}
      </PlainOnFailure>
    </div>
  );
});

function segmentBlocks(blocks: readonly AnswerBlock[]) {
  const segments: { kind: AnswerBlock["kind"]; blocks: string[] }[] = [];
  for (const { kind, text } of blocks) {
    const last = segments.at(-1);
    if (last?.kind === kind && kind === "prose") last.blocks.push(text);
    else segments.push({ kind, blocks: [text] });
  }
  return segments;
}

/** Draws an answer that may come on screen later, a block each step, so that it will be there at once. */
export function* prepareAnswer(text: string, messageId: string): Generator<void> {
  for (const block of splitBlocks(limitNesting(stripToolMarkup(text, false)), true)) {
    try {
      drawOnce({ text: block.text, messageId, keepsHtml: mayKeepHtml(block.text) });
    } catch {
      // It fails once more on screen, where its words take its place.
    }
    yield;
  }
}
