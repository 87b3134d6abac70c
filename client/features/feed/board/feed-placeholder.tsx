/*
 * Stands in for the feed while it loads: one stack of skeleton cards for a list, four framed
 * columns of such stacks for a grid.
 */
import { mergeClasses } from "~/client/ui/classes";
import { Skeleton } from "~/client/ui/skeleton";

/** Cards in the shape of those that are still loading. */
export function FeedPlaceholder({ view }: { view: "grid" | "list" }) {
  // A list has no columns, so the bare stack is enough. In the grid, a phone sees the first column
  // alone.
  if (view === "list") return <CardPlaceholders />;
  return (
    <div aria-hidden className="grid flex-1 gap-2 md:grid-cols-2 xl:grid-cols-4">
      {[0, 1, 2, 3].map((column) => (
        <div
          key={column}
          className={mergeClasses(
            "rounded-2xl border border-border-subtle bg-surface-inset px-1.75",
            column > 0 && "max-md:hidden",
          )}
        >
          <Skeleton className="mx-4 my-3 h-6 w-32" />
          <CardPlaceholders />
        </div>
      ))}
    </div>
  );
}

/**
 * Hides itself from screen readers, because it is also used without the grid's hidden wrapper.
 */
export function CardPlaceholders() {
  return (
    <div aria-hidden className="flex flex-col gap-2">
      <Skeleton className="h-44 rounded-2xl" />
      <Skeleton className="h-36 rounded-2xl" />
      <Skeleton className="h-44 rounded-2xl" />
    </div>
  );
}
