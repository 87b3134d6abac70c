import type { ReactNode } from "react";
import { CardList } from "~/client/features/proposals/card-list";
import { useTranslation } from "~/client/i18n/use-translation";

/** Columns side by side, each scrolling by itself. On a phone they stand one below the other. */
export const boardClass =
  "flex min-h-0 flex-1 flex-col gap-2 md:grid md:grid-cols-2 md:grid-rows-[repeat(2,minmax(0,1fr))] xl:grid-cols-4 xl:grid-rows-1";

interface BoardColumnProps<Item> {
  name: string;
  heading: ReactNode;
  items: readonly Item[];
  itemKey: (item: Item) => string;
  /** In pixels, of a card that was not on screen yet. */
  estimateHeight: (item: Item) => number;
  /** Whether its first card is the screen's first. */
  isFirst: boolean;
  children: (item: Item) => ReactNode;
}

export function BoardColumn<Item>({ name, heading, ...list }: BoardColumnProps<Item>) {
  const { t } = useTranslation("feed");
  return (
    <section
      aria-label={name}
      className="flex min-h-0 min-w-0 flex-col rounded-2xl border border-border-subtle bg-surface-inset px-1.75 md:overflow-hidden"
    >
      <h2 className="flex h-12 shrink-0 items-center gap-2.5 px-4">{heading}</h2>
      {list.items.length === 0 ? (
        // On a phone, its heading's "0" is enough: the next column follows at once.
        <p className="px-4 pb-4 text-center text-faint text-subtitle max-md:hidden">
          {t("board.columnEmpty")}
        </p>
      ) : (
        // biome-ignore lint/a11y/useSemanticElements: it only scrolls
        <div
          role="group"
          aria-label={t("board.columnScrollLabel", { status: name })}
          className="min-h-0 flex-1 rounded-t-2xl pb-1.5 md:overflow-y-auto md:overscroll-contain md:[scrollbar-width:thin]"
        >
          <CardList label={name} {...list} />
        </div>
      )}
    </section>
  );
}
