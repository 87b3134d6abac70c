import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";
import type {} from "./css-variables";

interface TableProps extends ComponentProps<"table"> {
  /** The widths of the columns, as a grid's: "2fr 1fr 6rem". */
  columns: string;
}

/**
 * Rows in columns, laid out as grids: only so can the browser leave out what is off screen, which keeps thousands of
 * rows quick, and its own search still finds their text. Without room for the columns, each row is a block of its own:
 * the first cell beside the row's buttons, and the others below.
 */
export function Table({ columns, className, style, ...props }: TableProps) {
  return (
    <table
      data-slot="table"
      className={mergeClasses("@container/table block w-full text-sm", className)}
      style={{ "--columns": columns, ...style }}
      {...props}
    />
  );
}

const rowClass = "relative -mx-3 grid grid-cols-(--columns) items-center gap-x-4 px-3 text-start";
const stackedRowClass =
  "stacked:flex stacked:flex-wrap stacked:py-2 stacked:before:order-2 stacked:before:basis-full";
const hairlineClass = "after:absolute after:inset-x-3 after:bottom-0 after:border-b";

/** The names of the columns, which stay in view while the table scrolls. */
export function TableHead({ className, ...props }: ComponentProps<"tr">) {
  return (
    <thead className="sticky top-0 z-10 block stacked:hidden">
      <tr
        data-slot="table-head"
        className={mergeClasses(
          rowClass,
          hairlineClass,
          "h-8 bg-surface-app/85 text-faint text-xs backdrop-blur-md after:border-border-default",
          className,
        )}
        {...props}
      />
    </thead>
  );
}

export function TableColumn({ className, ...props }: ComponentProps<"th">) {
  return <th scope="col" className={mergeClasses("truncate text-start font-normal", className)} {...props} />;
}

export function TableBody({ className, ...props }: ComponentProps<"tbody">) {
  return <tbody className={mergeClasses("block", className)} {...props} />;
}

export function TableRow({ className, ...props }: ComponentProps<"tr">) {
  return (
    <tr
      data-slot="table-row"
      className={mergeClasses(
        rowClass,
        stackedRowClass,
        hairlineClass,
        "group/table-row min-h-9 rounded-lg transition-colors duration-fast after:border-border-subtle last:after:hidden hover:bg-surface-hover has-data-[state=open]:bg-surface-hover",
        "[contain-intrinsic-block-size:auto_2.25rem] [content-visibility:auto] stacked:[contain-intrinsic-block-size:auto_4.5rem]",
        className,
      )}
      {...props}
    />
  );
}

interface TableCellProps extends ComponentProps<"td"> {
  /** Says what the cell tells where no column's name stands above it. */
  label?: string;
}

export function TableCell({ label, className, ...props }: TableCellProps) {
  return (
    <td
      data-label={label}
      className={mergeClasses(
        "truncate",
        "stacked:whitespace-normal stacked:wrap-anywhere stacked:first:flex-1 stacked:not-first:order-3 stacked:not-first:py-0.5 stacked:not-first:text-subtitle",
        label && labelledClass,
        className,
      )}
      {...props}
    />
  );
}

/** Two stand side by side, each after its label. */
const labelledClass =
  "stacked:min-w-[calc(50%-0.5rem)] stacked:before:me-2 stacked:before:text-faint stacked:before:text-xs stacked:before:content-[attr(data-label)]";

/** The last cell of a row, with small buttons that show under the pointer and by keyboard. */
export function TableActions({ className, ...props }: ComponentProps<"td">) {
  return (
    <td
      className={mergeClasses(
        "-me-1.5 flex justify-end *:-outline-offset-2 stacked:order-1 stacked:pointer-coarse:*:size-9",
        "opacity-0 focus-within:opacity-100 group-hover/table-row:opacity-100 has-aria-expanded:opacity-100 pointer-coarse:opacity-100 stacked:opacity-100",
        className,
      )}
      {...props}
    />
  );
}
