/*
 * Draws one space to choose as a button across the full width, with initials, a title and a line
 * of detail. A disabled row stays in place and readable but loses its handler, its hover colours
 * and its arrow.
 */
import { ChevronRight } from "lucide-react";
import { Avatar, AvatarFallback, nameInitials } from "~/client/ui/avatar";
import { focusRingClass, mergeClasses, rtlMirrorClass } from "~/client/ui/classes";

interface CirclePickerRowProps {
  /** Whose space it is. */
  name: string;
  /**
   * The text that is read out. `name` only feeds the initials, which are hidden from screen
   * readers, so the title or the detail has to say whose space it is.
   */
  title: string;
  detail: string;
  isOwn?: boolean;
  disabled?: boolean;
  onChoose: () => void;
}

export function CirclePickerRow({
  name,
  title,
  detail,
  isOwn = false,
  disabled,
  onChoose,
}: CirclePickerRowProps) {
  // `aria-disabled` in place of `disabled` keeps the row reachable by keyboard, so its detail can
  // still be read. The attribute stops no click, which is why the handler is dropped as well.
  return (
    <button
      type="button"
      aria-disabled={disabled}
      onClick={disabled ? undefined : onChoose}
      className={mergeClasses(
        focusRingClass,
        "flex min-h-15 w-full items-center gap-3 rounded-lg px-3 py-2 text-start transition-colors duration-fast",
        disabled ? "cursor-default text-muted" : "hover:bg-surface-hover active:bg-surface-active",
      )}
    >
      <Avatar size="lg" className={mergeClasses(disabled && "opacity-60")}>
        <AvatarFallback
          aria-hidden
          className={mergeClasses(!isOwn && "bg-nav-active-bg text-nav-active-text")}
        >
          {nameInitials(name)}
        </AvatarFallback>
      </Avatar>
      <span className="min-w-0 flex-1">
        <span className="block truncate font-medium text-row-title">{title}</span>
        <span className="block text-muted text-subtitle">{detail}</span>
      </span>
      {!disabled && (
        <ChevronRight aria-hidden className={mergeClasses("size-4 text-faint", rtlMirrorClass)} />
      )}
    </button>
  );
}
