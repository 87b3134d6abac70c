/*
 * Sorts feed items into a column for each category and hands every column to the shared
 * BoardColumn, together with its heading, height estimate and card renderer. Each item lands in
 * exactly one column, since feedCategory names one category for it, and empty categories keep
 * their column. The board is memoized, so it is drawn anew when the items array or the card size
 * changes.
 */
import { CreditCard, Handshake, ListChecks, type LucideIcon, Reply } from "lucide-react";
import { memo } from "react";
import { estimateCardHeight } from "~/client/features/proposals/card-height";
import { RichText } from "~/client/i18n/rich-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { BoardColumn, boardClass } from "./board-column";
import { FeedItemView } from "./feed-item-view";
import { type FeedCategory, type FeedItem, feedCategories, feedCategory } from "./feed-items";

/**
 * Keyed by every FeedCategory, so a category added to the list does not type-check until it has an
 * icon and a tile here.
 */
const looks: Record<FeedCategory, { icon: LucideIcon; tile: string }> = {
  payments: { icon: CreditCard, tile: "bg-cat-payments/13 text-cat-payments" },
  unanswered: { icon: Reply, tile: "bg-cat-unanswered/13 text-cat-unanswered" },
  promises: { icon: Handshake, tile: "bg-cat-promises/13 text-cat-promises" },
  tasksEvents: { icon: ListChecks, tile: "bg-muted/13 text-muted" },
};

interface CategoryBoardProps {
  /**
   * Compared by identity in memo: a caller that builds a new array on each render would undo the
   * memoizing.
   */
  items: readonly FeedItem[];
  compactCards: boolean;
}

/** A lane for each part of the user's life. On a phone they stand one below the other. */
export const CategoryBoard = memo(function CategoryBoard({ items, compactCards }: CategoryBoardProps) {
  // Filtering keeps the order in which the items came, so their order by stage also holds within a
  // column.
  const groups = feedCategories.map((category) => ({
    category,
    items: items.filter((item) => feedCategory(item) === category),
  }));
  // The first column that has a card, which need not be the leftmost: with no payments and two
  // unanswered items it is "unanswered". With nothing listed it is undefined, and no column counts
  // as first.
  const first = groups.find((group) => group.items.length > 0)?.category;
  return (
    <div className={boardClass}>
      {groups.map((group) => (
        <CategoryColumn
          key={group.category}
          {...group}
          isFirst={group.category === first}
          compactCards={compactCards}
        />
      ))}
    </div>
  );
});

interface CategoryColumnProps extends CategoryBoardProps {
  category: FeedCategory;
  isFirst: boolean;
}

function CategoryColumn({ category, items, isFirst, compactCards }: CategoryColumnProps) {
  const { t } = useTranslation("feed");
  // Renamed with a capital because JSX takes a lowercase tag for an HTML element.
  const { icon: Icon, tile } = looks[category];
  const name = t(`r2b.category.${category}`);
  return (
    <BoardColumn
      name={name}
      heading={
        <>
          <span className={mergeClasses("flex size-7 shrink-0 items-center justify-center rounded-md", tile)}>
            <Icon aria-hidden className="size-4" strokeWidth={1.75} />
          </span>
          <span className="truncate text-muted text-subtitle">
            <RichText
              text={`feed:r2b.column.${category}`}
              values={{ count: items.length }}
              components={{ num: <b className="font-semibold text-base text-foreground tabular-nums" /> }}
            />
          </span>
        </>
      }
      items={items}
      itemKey={({ key }) => key}
      estimateHeight={({ type }) => estimateCardHeight(type, compactCards)}
      isFirst={isFirst}
    >
      {(item) => <FeedItemView item={item} compactCards={compactCards} />}
    </BoardColumn>
  );
}
