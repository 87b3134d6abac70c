import { ArrowDown } from "lucide-react";
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "./button";
import { VirtualList } from "./virtual-list";

interface ConversationViewProps<Item> {
  /** What is said here, for assistive technology. */
  label: string;
  /** More is being said. */
  busy?: boolean;
  items: readonly Item[];
  itemKey: (item: Item) => string;
  children: (item: Item) => ReactNode;
  /** For what is said in rows, between which arrow keys move. */
  hasRowKeys?: boolean;
  /** In pixels, how near the newest one still follows what is said. */
  followsWithin?: number;
  /** Whenever this changes, the newest is shown, wherever one was reading. */
  calledToEndBy?: string | undefined;
  /** Stands above the first item. It keeps its height, so that nothing below it moves. */
  before?: ReactNode;
  onAtEndChange?: (isAtEnd: boolean) => void;
}

/** Less than this from its end, the newest counts as seen. */
const AT_BOTTOM_PX = 80;

/**
 * What was said, from the first word to the thousandth, held at its newest. Whoever reads further up finds back, unless
 * they see something that marks itself as the latest: nothing may lie over what is to be read there.
 */
export function ConversationView<Item>({
  label,
  busy = false,
  before,
  onAtEndChange,
  ...list
}: ConversationViewProps<Item>) {
  const { t } = useTranslation("chat");
  const scroller = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const [isAtEnd, setAtEnd] = useState(true);
  const [seesLatest, setSeesLatest] = useState(false);

  function notePlace() {
    if (!scroller.current) return;
    setSeesLatest(isInSight(scroller.current.querySelector("[data-latest]"), scroller.current));
    const { scrollHeight, clientHeight, scrollTop } = scroller.current;
    const isThere = scrollHeight - clientHeight - scrollTop < AT_BOTTOM_PX;
    if (isThere === isAtEnd) return;
    setAtEnd(isThere);
    onAtEndChange?.(isThere);
  }

  const keepEnd = useEffectEvent(() => {
    if (isAtEnd) scroller.current?.scrollTo({ top: scroller.current.scrollHeight });
  });
  // The field below grows with what one writes, and a phone is turned. The rows find their new heights a moment later.
  useEffect(() => {
    const observer = new ResizeObserver(keepEnd);
    if (scroller.current) observer.observe(scroller.current);
    if (content.current) observer.observe(content.current);
    return () => observer.disconnect();
  }, []);

  const last = list.items.at(-1);
  const lastKey = last && list.itemKey(last);
  // What takes another's place, as a message that has arrived, is measured anew, and the end would slip away.
  useLayoutEffect(() => {
    if (lastKey !== undefined) keepEnd();
  }, [lastKey]);

  return (
    <div className="relative flex min-h-0 flex-1 flex-col">
      <div
        ref={scroller}
        onScroll={notePlace}
        className="min-h-0 flex-1 overflow-y-auto overscroll-contain px-3 md:px-6"
      >
        <div
          ref={content}
          role="log"
          aria-label={label}
          aria-busy={busy}
          className="mx-auto max-w-content py-4"
        >
          {before}
          <VirtualList estimateHeight={() => 88} heldAt="end" {...list} />
        </div>
      </div>
      {!isAtEnd && !seesLatest && (
        <Button
          variant="secondary"
          size="sm"
          className="absolute inset-x-0 bottom-3 mx-auto w-fit rounded-full shadow-overlay"
          onClick={() => scroller.current?.scrollTo({ top: scroller.current.scrollHeight })}
        >
          <ArrowDown aria-hidden />
          {t("list.jumpToLatest")}
        </Button>
      )}
    </div>
  );
}

function isInSight(element: Element | null, scroller: Element): boolean {
  if (!element) return false;
  const [place, view] = [element.getBoundingClientRect(), scroller.getBoundingClientRect()];
  return place.top < view.bottom && place.bottom > view.top;
}
