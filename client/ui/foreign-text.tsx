import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

/**
 * Somebody's own words on one line: a name, a subject, a file. They run in their own direction, stand where the
 * page's lines begin, and are cut at their end.
 */
export function ForeignText({ className, ...props }: ComponentProps<"bdi">) {
  return (
    <bdi
      className={mergeClasses("inline-block w-fit max-w-full truncate align-bottom", className)}
      {...props}
    />
  );
}
