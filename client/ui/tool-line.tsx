import type { ReactNode } from "react";
import { mergeClasses } from "./classes";
import { showChosen } from "./show-chosen";

interface ToolLineProps {
  /** What narrows the screen, at the line's start. Where there is no room for it, it gets a line of its own below. */
  filters: ReactNode;
  /** What else can be done, at the line's end. */
  children: ReactNode;
}

/** The line of tools below a screen's header. */
export function ToolLine({ filters, children }: ToolLineProps) {
  return (
    // The tools come first, for the keyboard as well as where the two don't fit beside each other. What lies below the
    // line is reached between them.
    <div className="pointer-events-none flex shrink-0 flex-row-reverse flex-wrap items-center gap-x-4 gap-y-2 px-4 pt-3 pb-1 *:pointer-events-auto md:ps-6">
      <div className="flex min-w-0 items-center gap-1 max-md:w-full">{children}</div>
      <div className="me-auto flex min-w-0 max-w-full max-md:-mx-4 max-md:w-[calc(100%+2rem)] max-md:max-w-none">
        {filters}
      </div>
    </div>
  );
}

interface SwitchBarProps {
  label: string;
  /** Over what moves below it, such as a map. */
  floats?: boolean;
  /** On a phone it is a row without a bar, which runs off both edges. */
  bleeds?: boolean;
  children: ReactNode;
}

/** `NavPill`s in one quiet bar, of which one is chosen. It scrolls where it is wider than its place. */
export function SwitchBar({ label, floats = false, bleeds = false, children }: SwitchBarProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset names itself by a legend; these are buttons.
    <div
      ref={showChosen}
      role="group"
      aria-label={label}
      className={mergeClasses(
        "flex h-9 min-w-0 items-center gap-0.5 overflow-x-auto scroll-px-4 rounded-xl p-0.75 [scrollbar-width:none]",
        "*:h-full *:rounded-[0.6875rem] *:px-3 *:-outline-offset-2",
        floats
          ? "bg-surface-raised ring-1 ring-border-subtle"
          : // In a bright room, what is chosen is told from the bar by its light.
            "bg-surface-hover in-data-[theme=light]:*:data-[active=true]:bg-surface-raised",
        bleeds && "max-md:bg-transparent max-md:px-4 max-md:ring-0",
      )}
    >
      {children}
    </div>
  );
}
