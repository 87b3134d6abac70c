import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

/** A quiet block in the place of what is still loading. */
export function Skeleton({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      data-slot="skeleton"
      className={mergeClasses("animate-pulse rounded-md bg-surface-active", className)}
      {...props}
    />
  );
}
