import type { ReactNode } from "react";
import { mergeClasses } from "./classes";

interface ContentShellProps {
  children: ReactNode;
  wide?: boolean;
  /** Leaves less room at the sides of a large screen. */
  bleed?: boolean;
}

/** The body of a routed screen: a centred column that fills the height that is left. */
export function ContentShell({ children, wide = false, bleed = false }: ContentShellProps) {
  return (
    <div
      className={mergeClasses(
        "flex w-full flex-1 flex-col p-4 md:p-6",
        bleed ? "lg:p-6" : "lg:px-12 lg:py-6",
      )}
    >
      <div
        className={mergeClasses(
          "mx-auto flex w-full min-w-0 flex-1 flex-col",
          wide ? "max-w-content-wide" : "max-w-content",
        )}
      >
        {children}
      </div>
    </div>
  );
}
