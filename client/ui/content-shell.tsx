import type { ReactNode } from "react";
import { mergeClasses } from "./classes";

interface ContentShellProps {
  children: ReactNode;
  /** For cards and tables. */
  wide?: boolean;
  /**
   * For panels that float in the room: they keep their own distance and take the whole width. Where a window has room
   * for several, they also take its height, and each scrolls by itself.
   */
  bleed?: boolean;
}

/** The body of a screen below its header: a column that scrolls. */
export function ContentShell({ children, wide = false, bleed = false }: ContentShellProps) {
  return (
    <div
      data-slot="content-shell"
      className={mergeClasses(
        "flex min-h-0 w-full flex-1 flex-col overflow-y-auto overscroll-contain",
        bleed ? "p-2" : "px-4 pb-16 md:px-6",
      )}
    >
      <div
        className={mergeClasses(
          "mx-auto flex w-full min-w-0 flex-1 flex-col",
          // Padding of what scrolls would hold sticky heads off its edge.
          bleed ? "md:min-h-0" : ["pt-6", wide ? "max-w-content-wide" : "max-w-content"],
        )}
      >
        {children}
      </div>
    </div>
  );
}
