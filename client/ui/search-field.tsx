/*
 * Wraps a native search input in a label with an icon, and lets key handlers elsewhere ask whether
 * a key press still belongs to a filled search field.
 */
import { Search } from "lucide-react";
import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

/**
 * Props are spread last on the input, so a type given there would win, and endsSearch knows the
 * field by its type.
 */
interface SearchFieldProps extends Omit<ComponentProps<"input">, "type" | "aria-label"> {
  label: string;
}

/** A quiet field that narrows what is on screen. Escape empties it. */
export function SearchField({ label, className, ...props }: SearchFieldProps) {
  // className goes to the label around the field, everything else to the input.
  return (
    <label
      data-slot="search-field"
      className={mergeClasses(
        "flex h-9 min-w-0 cursor-text items-center gap-2.5 rounded-lg bg-surface-hover px-3 text-faint text-sm",
        "outline-ring-focus transition-colors duration-fast focus-within:text-muted has-focus-visible:outline-2",
        "border border-transparent has-disabled:opacity-50",
        className,
      )}
    >
      <Search aria-hidden className="size-4 shrink-0" strokeWidth={1.75} />
      <input
        type="search"
        aria-label={label}
        placeholder={label}
        className="w-full min-w-0 flex-1 text-ellipsis bg-transparent text-foreground outline-none placeholder-shown:[&::-webkit-search-cancel-button]:hidden"
        {...props}
      />
    </label>
  );
}

/** Whether Escape ends a search first, before it closes anything. */
export const endsSearch = ({ target }: KeyboardEvent): boolean =>
  target instanceof HTMLInputElement && target.type === "search" && target.value !== "";

/** The same for a dialog. */
export function leaveToSearch(event: KeyboardEvent): void {
  // The key itself is not looked at, so this belongs in a handler for Escape. With "ab" in the
  // field the default is prevented, with an empty field the event goes on untouched.
  if (endsSearch(event)) event.preventDefault();
}
