import { type ReactNode, useState } from "react";
import { mergeClasses } from "~/client/ui/classes";
import { VirtualList } from "~/client/ui/virtual-list";

/** From here on, only what is near the window is on the page. */
const VIRTUALIZE_OVER = 30;
const VIRTUAL_OVERSCAN = 6;

interface CardListProps<Item> {
  label: string;
  items: readonly Item[];
  itemKey: (item: Item) => string;
  children: (item: Item) => ReactNode;
  /** In pixels, of a card that was not on screen yet. */
  estimateHeight: (item: Item) => number;
  /** Whether its first card is the screen's first. */
  isFirst?: boolean;
  className?: string;
}

/** A list of cards, however many. */
export function CardList<Item>({
  label,
  items,
  itemKey,
  children,
  estimateHeight,
  isFirst = false,
  className,
}: CardListProps<Item>) {
  // A list that has been long once stays as it is: cards would lose the focus when it changes its kind.
  const [isLong, setLong] = useState(items.length > VIRTUALIZE_OVER);
  if (!isLong && items.length > VIRTUALIZE_OVER) setLong(true);

  const firstKey = isFirst && items[0] ? itemKey(items[0]) : undefined;
  const card = (item: Item) => (
    <div data-first-card={itemKey(item) === firstKey || undefined} className={isLong ? "pb-2" : undefined}>
      {children(item)}
    </div>
  );
  return (
    <div className={mergeClasses("[overflow-anchor:none]", className)}>
      {isLong ? (
        <VirtualList
          aria-label={label}
          items={items}
          itemKey={itemKey}
          estimateHeight={estimateHeight}
          overscan={VIRTUAL_OVERSCAN}
        >
          {card}
        </VirtualList>
      ) : (
        <ul aria-label={label} className="flex flex-col gap-2">
          {items.map((item) => (
            <li key={itemKey(item)}>{card(item)}</li>
          ))}
        </ul>
      )}
    </div>
  );
}
