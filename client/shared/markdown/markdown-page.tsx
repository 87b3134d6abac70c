import { useDeferredValue } from "react";
import { splitBlocks } from "./blocks";
import { limitNesting } from "./limits";
import { MarkdownBlock, mayKeepHtml, PlainOnFailure } from "./markdown-block";

/** Elements that would take their content along when they go: such a piece is shown as it was written. */
const hiding = /<(?:script|style|template)\b/i;

interface MarkdownPageProps {
  text: string;
  /** Keeps the names within it apart from the page's own. */
  id: string;
}

/** Somebody's markdown file as a page to read. All that it says is there, whatever an answer would leave out. */
export function MarkdownPage({ text, id }: MarkdownPageProps) {
  // A long one is drawn bit by bit, while the page keeps answering.
  const arrived = useDeferredValue(text, "");
  return (
    <div className="wrap-anywhere space-y-3 text-base leading-relaxed">
      <PlainOnFailure text={text}>
        {splitBlocks(limitNesting(arrived), true).map(({ text: block }, index) => (
          <MarkdownBlock
            // biome-ignore lint/suspicious/noArrayIndexKey: a page doesn't change.
            key={index}
            text={block}
            messageId={id}
            keepsHtml={mayKeepHtml(block) && !hiding.test(block)}
          />
        ))}
      </PlainOnFailure>
    </div>
  );
}
