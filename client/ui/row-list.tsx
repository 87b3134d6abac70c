import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";
import { RowKeysContext, useRowKeys } from "./row-keys";

/** A list of `ListRow`s, one in each `li`, that takes arrow keys. Long ones are a `VirtualList`. */
export function RowList({ className, ...props }: ComponentProps<"ul">) {
  const rowKeys = useRowKeys<HTMLUListElement>();
  return (
    <RowKeysContext value={true}>
      <ul data-slot="row-list" className={mergeClasses("outline-none", className)} {...rowKeys} {...props} />
    </RowKeysContext>
  );
}
