import { mergeClasses } from "./classes";
import { rowShapes } from "./list-row";
import { Skeleton } from "./skeleton";

interface ListPlaceholderProps {
  /** What is loading, for those who don't see the rows. */
  label: string;
  rows?: number;
  /** How many lines of text a row will have. */
  lines?: keyof typeof rowShapes;
  /** The size of what will stand before the text. */
  leadingClassName?: string;
}

/** Rows in the shape of those that are still loading. */
export function ListPlaceholder({ label, rows = 3, lines = 2, leadingClassName }: ListPlaceholderProps) {
  return (
    <div role="status" aria-busy="true" data-slot="list-placeholder">
      <span className="sr-only">{label}</span>
      {Array.from({ length: rows }, (_, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike
        <div key={row} className={mergeClasses("flex gap-3 px-3", rowShapes[lines])}>
          {leadingClassName && (
            <Skeleton className={mergeClasses("shrink-0 rounded-full", leadingClassName)} />
          )}
          <div className="flex flex-1 flex-col gap-2">
            {lineWidths.slice(0, lines).map((widths) => (
              <Skeleton key={widths[0]} className={mergeClasses("h-3", widths[row % widths.length])} />
            ))}
          </div>
        </div>
      ))}
    </div>
  );
}

/** Of the first, second and third line, each in turn. */
const lineWidths = [
  ["w-2/5", "w-1/2", "w-1/3"],
  ["w-4/5", "w-3/5", "w-2/3"],
  ["w-3/4", "w-11/12", "w-5/6"],
];
