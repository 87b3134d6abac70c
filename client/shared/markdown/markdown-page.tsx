import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { watchSight } from "~/client/ui/watch-sight";
import { splitBlocks } from "./blocks";
import { limitNesting } from "./limits";
import { MarkdownBlock, mayKeepHtml, PlainOnFailure } from "./markdown-block";

/** Elements that would take their content along when they go: such a piece is shown as it was written. */
const hiding = /<(?:script|style|template)\b/i;

const blocksAtOnce = 80;
const drawsAheadPx = 2000;

interface MarkdownPageProps {
  text: string;
  /** Keeps the names within it apart from the page's own. */
  id: string;
}

/**
 * Somebody's markdown file as a page to read. All that it says is there, whatever an answer would leave out. A long one is
 * drawn as one reads on.
 */
export function MarkdownPage({ text, id }: MarkdownPageProps) {
  const blocks = useMemo(() => splitBlocks(limitNesting(text), true), [text]);
  const [drawn, setDrawn] = useState(blocksAtOnce);
  return (
    <div className="wrap-anywhere space-y-3 text-base leading-relaxed">
      <PlainOnFailure text={text}>
        {blocks.slice(0, drawn).map(({ text: block }, index) => (
          <MarkdownBlock
            // biome-ignore lint/suspicious/noArrayIndexKey: a page doesn't change.
            key={index}
            text={block}
            messageId={id}
            keepsHtml={mayKeepHtml(block) && !hiding.test(block)}
          />
        ))}
      </PlainOnFailure>
      {drawn < blocks.length && <End key={drawn} onNear={() => setDrawn(drawn + blocksAtOnce)} />}
    </div>
  );
}

/** Stands where the page ends for now. */
function End({ onNear }: { onNear: () => void }) {
  const end = useRef<HTMLDivElement>(null);
  const drawOn = useEffectEvent(onNear);
  useEffect(() => {
    if (end.current) return watchSight(end.current, drawOn, drawsAheadPx);
  }, []);
  return <div ref={end} />;
}
