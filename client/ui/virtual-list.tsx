import { defaultRangeExtractor, measureElement, type Range, useVirtualizer } from "@tanstack/react-virtual";
import {
  type ComponentProps,
  type FocusEvent,
  type KeyboardEvent,
  type ReactNode,
  useCallback,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { mergeClasses } from "./classes";
import { RowKeysContext, useRowKeys } from "./row-keys";
import { scrollerAround } from "./scroller-around";
import { usePacedRange } from "./use-paced-range";

interface VirtualListProps<Item> extends Omit<ComponentProps<"ul">, "children" | "ref"> {
  items: readonly Item[];
  itemKey: (item: Item) => string;
  children: (item: Item) => ReactNode;
  /** In pixels, of an item that was not on screen yet. */
  estimateHeight: (item: Item) => number;
  /** How many items beyond each end of the window are on the page. */
  overscan?: number;
  /** Where it opens. Held at its end, it also follows what is added there, as a chat does. */
  heldAt?: "start" | "end";
  /** In pixels, how near its end a list that is held there still follows. */
  followsWithin?: number;
  /** Whenever this changes, a list that is held at its end goes there, wherever one was reading. */
  calledToEndBy?: string | undefined;
  /** For a list of `ListRow`s, between which arrow keys move. */
  hasRowKeys?: boolean;
}

/** How high items were when they were last on the page: whoever comes back to a list finds it as it was left. */
const knownHeights = new Map<string, number>();

/**
 * A list of thousands, of which only what is near the window is on the page. It stands anywhere in an element that
 * scrolls. What one reads keeps its place when something is added before it, and what has the focus stays.
 */
export function VirtualList<Item>({
  items,
  itemKey,
  children,
  estimateHeight,
  overscan = 8,
  heldAt = "start",
  followsWithin,
  calledToEndBy,
  hasRowKeys = false,
  className,
  style,
  ...props
}: VirtualListProps<Item>) {
  const list = useRef<HTMLUListElement>(null);
  const scroller = useRef<HTMLElement>(null);
  const [scrollMargin, setScrollMargin] = useState(0);
  const [focusedKey, setFocusedKey] = useState<string | null>(null);

  const keyAt = useCallback(
    (index: number) => {
      const item = items[index];
      return item === undefined ? String(index) : itemKey(item);
    },
    [items, itemKey],
  );
  const draw = useMemo(() => drawnOnce(children), [children]);
  const paced = usePacedRange(keyAt);
  const visible = useCallback(
    (range: Range) => {
      // Whoever reads upwards would see each row that is measured only once in sight push the others.
      const indexes = heldAt === "end" ? defaultRangeExtractor(range) : paced(range);
      const focused = focusedKey === null ? -1 : items.findIndex((item) => itemKey(item) === focusedKey);
      if (focused < 0) return indexes;
      // The Tab key finds only what is on the page.
      const around = [focused - 1, focused, focused + 1].filter((index) => index in items);
      return [...new Set([...indexes, ...around])].sort((one, other) => one - other);
    },
    [items, itemKey, focusedKey, paced, heldAt],
  );

  const virtualizer = useVirtualizer<HTMLElement, HTMLLIElement, string>({
    count: items.length,
    getItemKey: keyAt,
    getScrollElement: () => {
      scroller.current ??= scrollerAround(list.current);
      return scroller.current;
    },
    estimateSize(index) {
      const item = items[index];
      return knownHeights.get(keyAt(index)) ?? (item === undefined ? 0 : estimateHeight(item));
    },
    measureElement(element, entry, instance) {
      const height = measureElement(element, entry, instance);
      knownHeights.set(keyAt(instance.indexFromElement(element)), height);
      return height;
    },
    rangeExtractor: visible,
    overscan,
    // Else the first rows would be drawn only to be left at once.
    ...(heldAt === "end" && { initialOffset: Number.MAX_SAFE_INTEGER }),
    scrollMargin,
    // At its very start, a list shows what is added there; further down, the row at the top stays.
    anchorTo: heldAt === "start" && (scroller.current?.scrollTop ?? 0) <= scrollMargin ? "start" : "end",
    followOnAppend: heldAt === "end",
    scrollEndThreshold: followsWithin,
  });

  useLayoutEffect(() => {
    // To look where it stands makes the browser lay out the page at once, which scrolling has no time for.
    if (virtualizer.isScrolling) return;
    if (list.current && scroller.current) setScrollMargin(distanceWithin(scroller.current, list.current));
  });

  const opensAtEnd = heldAt === "end" && items.length > 0;
  useLayoutEffect(() => {
    if (!opensAtEnd) return;
    // Known by no earlier name, it isn't put where the list of the last screen stood.
    scroller.current?.setAttribute("data-scroll-restoration-id", crypto.randomUUID());
    virtualizer.scrollToEnd();
  }, [opensAtEnd, virtualizer]);

  useLayoutEffect(() => {
    if (calledToEndBy !== undefined) virtualizer.scrollToEnd();
  }, [calledToEndBy, virtualizer]);

  const rowKeys = useRowKeys<HTMLUListElement>();

  /** The first and the last row may not be on the page yet. */
  const moveToEdge = (event: KeyboardEvent<HTMLUListElement>) => {
    const index = { Home: 0, End: items.length - 1 }[event.key];
    const row = event.target;
    if (index === undefined || !(row instanceof HTMLElement) || row.dataset.slot !== "list-row-control")
      return;
    event.preventDefault();
    virtualizer.scrollToIndex(index, { onSettled: () => focusRow(list.current, index) });
  };

  const noteFocus = ({ target }: FocusEvent<HTMLUListElement>) => {
    const index = target.closest<HTMLElement>("[data-index]")?.dataset.index;
    if (index) setFocusedKey(keyAt(Number(index)));
  };

  return (
    <RowKeysContext value={hasRowKeys}>
      <ul
        ref={list}
        data-slot="virtual-list"
        className={mergeClasses("relative w-full outline-none", className)}
        style={{ height: virtualizer.getTotalSize(), ...style }}
        onFocusCapture={noteFocus}
        onKeyDownCapture={hasRowKeys ? moveToEdge : undefined}
        {...(hasRowKeys && rowKeys)}
        {...props}
      >
        {virtualizer.getVirtualItems().map(({ key, index, start }) => {
          const item = items[index];
          return (
            item !== undefined && (
              <li
                key={key}
                ref={virtualizer.measureElement}
                data-index={index}
                aria-posinset={index + 1}
                aria-setsize={items.length}
                className="absolute inset-x-0"
                style={{ top: start - scrollMargin }}
              >
                {draw(item)}
              </li>
            )
          );
        })}
      </ul>
    </RowKeysContext>
  );
}

/** An item that was drawn before gives the same element, which React then leaves alone. */
function drawnOnce<Item>(draw: (item: Item) => ReactNode) {
  const drawn = new Map<Item, ReactNode>();
  return (item: Item) => {
    if (!drawn.has(item)) drawn.set(item, draw(item));
    return drawn.get(item);
  };
}

function distanceWithin(scroller: HTMLElement, element: HTMLElement): number {
  const top = scroller.getBoundingClientRect().top + scroller.clientTop - scroller.scrollTop;
  return Math.round(element.getBoundingClientRect().top - top);
}

function focusRow(list: HTMLElement | null, index: number) {
  list?.querySelector<HTMLElement>(`[data-index="${index}"] [data-slot=list-row-control]`)?.focus();
}
