import { Slot } from "radix-ui";
import { type ComponentProps, type FocusEvent, type ReactNode, use } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingInsideClass, mergeClasses } from "./classes";
import { ForeignText } from "./foreign-text";
import { RowKeysContext } from "./row-keys";

/** What a row and its placeholder have in common, by the lines of text, each as high in every language. */
export const rowShapes = {
  1: "min-h-10 items-center py-1.5",
  2: "min-h-15 items-center py-2",
  3: "min-h-18.5 items-start py-1.75",
};

interface ListRowProps extends Omit<ComponentProps<"button">, "title"> {
  /** Often somebody's own words. */
  title: string;
  /** Before the title: the icon of its kind. */
  beforeTitle?: ReactNode;
  /** Directly after the title: a count, a pin, tags. */
  afterTitle?: ReactNode;
  /** The second line. What isn't plain text brings a `ForeignText` of its own. */
  text?: ReactNode;
  /** The third line, fainter. */
  preview?: ReactNode;
  /** Before the text: an avatar, an icon, a logo. */
  leading?: ReactNode;
  /** At the row's edge, where the unread dot would stand: a `SourceMark`. */
  stripe?: ReactNode;
  /** At the end of the title's line: a time, a size. */
  meta?: ReactNode;
  /** At the end of the row: a count, a tick. */
  trailing?: ReactNode;
  /** Small buttons or a menu, which take the place of `meta` under the pointer and by keyboard. */
  actions?: ReactNode;
  /** What the row tells of is open beside it. */
  current?: boolean;
  unread?: boolean;
  /** Makes the child element, such as a link, the row's control instead of a button. */
  asChild?: boolean;
}

/** The time gives its place to the actions, and is as wide as they are. */
const givesWayClass = [
  "min-w-6 group-has-[[data-slot=list-row-actions]>:nth-child(2)]/row:min-w-13",
  "group-has-[[data-slot=list-row-actions]>:nth-child(3)]/row:min-w-20",
  "pointer-fine:group-hover/row:invisible pointer-fine:group-data-focused/row:invisible pointer-fine:group-has-aria-expanded/row:invisible",
];

/** A row of a list, pressed to open or to choose what it tells of. */
export function ListRow({
  title,
  beforeTitle,
  afterTitle,
  text,
  preview,
  leading,
  stripe,
  meta,
  trailing,
  actions,
  current = false,
  unread = false,
  asChild = false,
  className,
  children,
  ...props
}: ListRowProps) {
  const Element = asChild ? Slot.Root : "button";
  const lines = preview ? 3 : text ? 2 : 1;
  const dot = unread && !stripe && <UnreadDot />;
  return (
    <div data-slot="list-row" className="group/row relative" {...rowFocusMark}>
      <Element
        type={asChild ? undefined : "button"}
        tabIndex={use(RowKeysContext) ? -1 : undefined}
        data-slot="list-row-control"
        data-focus-next
        aria-current={current || undefined}
        className={mergeClasses(
          "relative flex w-full gap-3 rounded-lg px-3 text-start transition-colors duration-fast",
          "active:bg-surface-active group-hover/row:bg-surface-hover group-has-aria-expanded/row:bg-surface-hover",
          "aria-[current=true]:bg-surface-active! aria-selected:bg-surface-active!",
          focusRingInsideClass,
          "forced-colors:aria-[current=true]:outline-2 forced-colors:aria-selected:outline-2",
          "disabled:pointer-events-none disabled:opacity-50",
          rowShapes[lines],
          Boolean(actions) && "pointer-coarse:pe-12",
          className,
        )}
        {...props}
      >
        {stripe && <span className="absolute inset-y-0 start-1 flex items-center">{stripe}</span>}
        {leading && (
          <span className="relative flex shrink-0">
            {dot}
            <span aria-hidden className="flex">
              {leading}
            </span>
          </span>
        )}
        <span className="flex min-w-0 flex-1 flex-col">
          <span className="relative flex h-5 items-center gap-1.5 text-faint">
            {!leading && dot}
            {beforeTitle}
            <ForeignText
              className={mergeClasses(
                "text-row-title",
                unread ? "font-semibold text-foreground" : "font-medium text-foreground/85",
              )}
            >
              {title}
            </ForeignText>
            {afterTitle}
            <span
              className={mergeClasses(
                "ms-auto shrink-0 ps-1 text-end text-xs tabular-nums",
                unread && "text-muted",
                Boolean(actions) && givesWayClass,
              )}
            >
              {meta}
            </span>
          </span>
          {text && (
            <RowLine
              text={text}
              end={lines === 2 && trailing}
              className={lines === 2 ? "text-muted" : unread ? "font-semibold" : "text-foreground/80"}
            />
          )}
          {preview && <RowLine text={preview} end={trailing} className="text-faint" />}
        </span>
        {lines === 1 && trailing}
        <Slot.Slottable>{children}</Slot.Slottable>
      </Element>
      {actions && (
        <span
          data-slot="list-row-actions"
          className={mergeClasses(
            "absolute end-2 flex *:size-7 pointer-coarse:end-1 pointer-coarse:*:size-9",
            lines === 3 ? "top-0.75" : "top-1.5",
            lines === 1 && "pointer-coarse:top-0.5",
            "invisible group-hover/row:visible group-data-focused/row:visible has-aria-expanded:visible pointer-coarse:[visibility:inherit]",
          )}
        >
          {actions}
        </span>
      )}
    </div>
  );
}

/**
 * While the focus moves between a row and its actions, neither has it. A mark on the row keeps the actions there, also
 * when it comes back from their menu. A press on the row itself doesn't bring them up.
 */
export const rowFocusMark = {
  onFocus({ target, currentTarget }: FocusEvent<HTMLElement>) {
    const isPressed = target.matches("[data-slot=list-row-control]:not(:focus-visible)");
    currentTarget.toggleAttribute("data-focused", !isPressed);
  },
  onBlur({ relatedTarget, currentTarget }: FocusEvent<HTMLElement>) {
    if (!currentTarget.contains(relatedTarget)) currentTarget.removeAttribute("data-focused");
  },
};

interface RowLineProps {
  text: ReactNode;
  end: ReactNode;
  className: string;
}

function RowLine({ text, end, className }: RowLineProps) {
  return (
    <span className={mergeClasses("flex h-5 items-center gap-1.5 text-subtitle", className)}>
      {typeof text === "string" ? <ForeignText>{text}</ForeignText> : text}
      {end && <span className="ms-auto flex shrink-0 items-center">{end}</span>}
    </span>
  );
}

function UnreadDot() {
  const { t } = useTranslation("common");
  return (
    <span
      role="img"
      aria-label={t("list.unread")}
      className="absolute -start-2 top-1/2 size-1.5 -translate-y-1/2 rounded-full bg-brand-mark"
    />
  );
}
