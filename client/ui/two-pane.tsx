import { ArrowLeft } from "lucide-react";
import { type ReactNode, useLayoutEffect, useRef } from "react";
import { focusRingInsideClass, mergeClasses, rtlMirrorClass } from "./classes";
import { IconButton } from "./icon-button";
import { useSidebarTier } from "./use-sidebar-tier";

interface TwoPaneProps {
  /** What the list holds, for assistive technology. */
  listLabel: string;
  list: ReactNode;
  /** The reader: what is open, or a word about choosing something. */
  children: ReactNode;
  /** Something is open. A narrow window then shows it in the list's place. */
  open: boolean;
  /** What is open takes the list's room too. */
  expanded?: boolean;
}

/**
 * A list beside what is open in it. The focus follows: into what opens over the list, and back to its row when it
 * closes. A hidden list keeps its place.
 */
export function TwoPane({ listLabel, list, children, open, expanded = false }: TwoPaneProps) {
  const narrow = useSidebarTier() !== "large";
  const listHidden = open && (narrow || expanded);
  const listPane = useRef<HTMLElement>(null);
  const reader = useRef<HTMLElement>(null);
  const lastInList = useRef<HTMLElement>(null);
  const wasOpen = useRef(open);

  useLayoutEffect(() => {
    const { activeElement, body } = document;
    const list = listPane.current;
    if (listHidden && list?.contains(activeElement)) reader.current?.focus();
    if (wasOpen.current && !open && activeElement === body) {
      // What had the focus last, else the rows, of which one takes it.
      const rows = list?.querySelector<HTMLElement>("[data-slot$=list][tabindex]");
      (lastInList.current?.isConnected ? lastInList.current : rows)?.focus();
    }
    wasOpen.current = open;
  });

  return (
    <div data-slot="two-pane" className="relative flex min-h-0 flex-1">
      <section
        ref={listPane}
        aria-label={listLabel}
        onFocus={({ target }) => {
          lastInList.current = target;
        }}
        className={mergeClasses(
          "flex w-full min-w-0 shrink-0 flex-col border-border-subtle lg:w-88 lg:border-e",
          listHidden && "invisible absolute inset-y-0 start-0",
        )}
      >
        {list}
      </section>
      <section
        ref={reader}
        tabIndex={-1}
        className={mergeClasses(
          focusRingInsideClass,
          "flex min-w-0 flex-1 flex-col",
          narrow && !open && "hidden",
        )}
      >
        {children}
      </section>
    </div>
  );
}

interface BackToListButtonProps {
  label: string;
  onClick: () => void;
}

/** Leads from the reader back to the list, where a window has no room for both. */
export function BackToListButton({ label, onClick }: BackToListButtonProps) {
  return (
    <IconButton
      icon={ArrowLeft}
      iconClassName={rtlMirrorClass}
      label={label}
      variant="ghost"
      onClick={onClick}
      className="-ms-2 lg:hidden"
    />
  );
}
