/*
 * Shows a virtual list with thousands of messages of uneven height, to try out how it behaves when
 * items are added at either end. The messages are only ids in state; their text is computed from
 * the id when a row is drawn. One button puts a hundred ids before the first, the other adds one
 * after the last.
 */
import { useState } from "react";
import { Button } from "../button";
import { mergeClasses } from "../classes";
import { VirtualList } from "../virtual-list";
import type { SampleTexts } from "./sample-texts";
import { Row, Section } from "./section";

/**
 * The same id gives the same text each time, so a row keeps its height when it is drawn again. Id
 * 1001 gets one sentence (its square leaves 0 by 7), 1002 gets five (it leaves 4).
 */
const messageText = (texts: SampleTexts, id: number) =>
  `${id}. ${numbers(0, 1 + ((id * id) % 7))
    .map(() => texts.sentence)
    .join(" ")}`;

const numbers = (from: number, count: number) => Array.from({ length: count }, (_, index) => from + index);

/** A long list that is held at its end: messages of any height, older ones added before what one reads. */
export function ChatSection({ texts }: { texts: SampleTexts }) {
  // Starts with the ids 1000 to 5999.
  const [ids, setIds] = useState(() => numbers(1000, 5000));
  // The ids run without gaps, so first + ids.length is the next free one: 1000 + 5000 = 6000, and
  // after adding earlier ones still 900 + 5100 = 6000.
  const first = ids[0] ?? 0;
  return (
    <Section id="chat" title={texts.chat}>
      <Row>
        <Button variant="outline" size="sm" onClick={() => setIds([...numbers(first - 100, 100), ...ids])}>
          {texts.earlier}
        </Button>
        <Button variant="outline" size="sm" onClick={() => setIds([...ids, first + ids.length])}>
          {texts.newMessage}
        </Button>
      </Row>
      <div
        data-testid="chat"
        className="h-80 overflow-y-auto rounded-xl border border-border-default px-3 outline-ring-focus focus-visible:outline-2"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: what scrolls is reached by keyboard
        tabIndex={0}
      >
        <p className="py-4 text-center text-faint text-xs">{texts.earlier}</p>
        <VirtualList
          aria-label={texts.chat}
          items={ids}
          itemKey={String}
          estimateHeight={() => 88}
          heldAt="end"
        >
          {(id) => (
            <div className="pb-1.5">
              <p
                className={mergeClasses(
                  "w-fit max-w-4/5 rounded-2xl px-3.5 py-2",
                  id % 3 === 0 ? "ms-auto rounded-ee-sm bg-chat-user" : "rounded-es-sm bg-surface-assistant",
                )}
              >
                {messageText(texts, id)}
              </p>
            </div>
          )}
        </VirtualList>
      </div>
    </Section>
  );
}
