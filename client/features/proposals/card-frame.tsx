import { ChevronRight, type LucideIcon } from "lucide-react";
import type { ComponentProps, ComponentType, ReactNode, SVGProps } from "react";
import { Button, type ButtonProps } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { ProgressRing, type RingState } from "./progress-ring";

/** How loudly a card speaks: it waits, it is urgent, it is late, or there is nothing to do for the user. */
export type CardWeight = "calm" | "soon" | "late" | "quiet";

/** The light that an urgent card begins with. */
const lightClass =
  "isolate before:pointer-events-none before:absolute before:inset-x-0 before:top-0 before:-z-1 before:h-16 before:rounded-t-2xl before:bg-linear-to-b";

const boxLooks = {
  calm: "bg-surface-raised ring-border-subtle hover:ring-border-strong focus-within:ring-border-strong",
  soon: `${lightClass} bg-surface-raised ring-feed-status-awaiting/32 before:from-feed-status-awaiting/8`,
  late: `${lightClass} bg-surface-raised ring-feed-status-failed/40 before:from-feed-status-failed/9`,
  quiet: "ring-border-subtle",
} satisfies Record<CardWeight, string>;

export const weightTextClasses = {
  calm: "text-muted",
  soon: "text-feed-status-awaiting-text",
  late: "text-feed-status-failed-text",
  quiet: "text-muted",
} satisfies Record<CardWeight, string>;

interface CardBoxProps extends ComponentProps<"article"> {
  /** What the card is about, for those who go from card to card by ear. */
  label: string;
  weight?: CardWeight;
}

/**
 * What every card of the feed stands in. It measures itself: whatever depends on the room asks for the card's own
 * width by container queries.
 */
export function CardBox({ label, weight = "calm", className, ...props }: CardBoxProps) {
  return (
    <article
      data-card
      data-focus-next
      tabIndex={-1}
      aria-label={label}
      className={mergeClasses(
        "@container relative rounded-2xl px-4 pt-2.5 pb-4 outline-ring-focus ring-1 ring-inset transition-shadow duration-fast focus-visible:outline-2",
        boxLooks[weight],
        className,
      )}
      {...props}
    />
  );
}

interface CardHeadProps {
  ring?: RingState | undefined;
  icon?: LucideIcon | undefined;
  kind: string;
  weight?: CardWeight;
  /** One short fact in the same line: a time, a percentage, a mark. */
  after?: ReactNode;
  /** At the end. */
  controls?: ReactNode;
}

export function CardHead({ ring, icon: Icon, kind, weight = "calm", after, controls }: CardHeadProps) {
  return (
    <header className="flex min-h-7 gap-2 text-xs">
      <span className="flex h-7 shrink-0 items-center gap-2 empty:hidden rtl:h-8">
        {ring && <ProgressRing ring={ring} />}
        {Icon && <Icon aria-hidden className="size-3.5 shrink-0 text-faint" strokeWidth={1.75} />}
      </span>
      {/* What finds no room beside the kind goes on below it. */}
      <span className="wrap-anywhere min-w-0 flex-1 py-1 leading-5 rtl:leading-6">
        <span className={mergeClasses("me-1 font-medium", weightTextClasses[weight])}>{kind}</span>{" "}
        {after && (
          <span className="inline-flex min-h-5 flex-wrap items-center gap-1 align-top text-faint tabular-nums rtl:min-h-6">
            {after}
          </span>
        )}
      </span>
      {controls && <span className="-me-2 flex shrink-0 self-start">{controls}</span>}
    </header>
  );
}

export function CardControl({ className, ...props }: ComponentProps<typeof IconButton>) {
  return (
    <IconButton
      variant="ghost"
      size="icon-sm"
      className={mergeClasses(
        "size-7 text-faint opacity-70 hover:text-foreground hover:opacity-100 focus-visible:opacity-100 pointer-coarse:relative pointer-coarse:after:absolute pointer-coarse:after:-inset-1.5 [&_svg]:size-4",
        className,
      )}
      {...props}
    />
  );
}

/* Words that come from elsewhere run in their own direction, and begin where the page's lines do. */

export function CardTitle({ className, children, ...props }: ComponentProps<"h3">) {
  return (
    <h3
      className={mergeClasses(
        "wrap-anywhere mt-0.5 text-pretty font-medium text-sm leading-[1.45] rtl:leading-relaxed",
        className,
      )}
      {...props}
    >
      <bdi>{children}</bdi>
    </h3>
  );
}

export function CardText({ className, children, ...props }: ComponentProps<"p">) {
  return (
    <p
      className={mergeClasses("wrap-anywhere mt-1 text-pretty text-muted text-subtitle", className)}
      {...props}
    >
      <bdi>{children}</bdi>
    </p>
  );
}

/** Whom or what it is about, on one line. */
export function CardAbout({ className, children, ...props }: ComponentProps<"p">) {
  return (
    <p className={mergeClasses("mt-1 text-faint text-xs rtl:leading-loose", className)} {...props}>
      <ForeignText>{children}</ForeignText>
    </p>
  );
}

/** The card's buttons. The first one is gold on the card under the pointer or with the focus. */
export function CardActions({ className, ...props }: ComponentProps<"footer">) {
  return (
    <footer className={mergeClasses("mt-3 flex flex-wrap gap-1.5 empty:hidden", className)} {...props} />
  );
}

export function CardButton({ lead = false, className, ...props }: ButtonProps & { lead?: boolean }) {
  return (
    <Button
      size="sm"
      variant={lead ? "secondary" : "ghost"}
      className={mergeClasses(
        "@max-3xs:px-2.5",
        lead
          ? "lit:bg-primary-solid lit:text-primary-foreground lit:shadow-solid lit:hover:bg-primary-solid-hover lit:active:bg-primary-press"
          : "text-muted",
        className,
      )}
      {...props}
    />
  );
}

/**
 * The screen or dialog within which one button is gold at a time. While no card has the pointer or the focus, it is
 * that of the card in the element marked `data-first-card`.
 */
export function CardRoom({ className, ...props }: ComponentProps<"div">) {
  return <div data-card-room className={className} {...props} />;
}

interface LeavesInYourNameProps {
  /** Such as "Draft to Omar". */
  caption: ReactNode;
  children: ReactNode;
}

/** The bar that marks what would go out in the user's name: a reply, an event. Nothing else has one. */
export function LeavesInYourName({ caption, children }: LeavesInYourNameProps) {
  return (
    <div className="mt-3 border-border-strong border-s-2 ps-3">
      <p className="text-faint text-xs rtl:leading-loose">{caption}</p>
      {children}
    </div>
  );
}

/** An icon of the set, or the logo of a service. */
type IconType = ComponentType<SVGProps<SVGSVGElement>>;

interface FactLineProps {
  icon: IconType;
  children: ReactNode;
  after?: ReactNode;
  /** Makes the line a button that leads there. */
  onOpen?: (() => void) | undefined;
}

/** Context, a promise, a file or a place, on a line of its own. */
export function FactLine({ icon: Icon, children, after, onOpen }: FactLineProps) {
  const line = (
    <span className="flex min-w-0 flex-1 items-baseline gap-2 text-start text-subtitle leading-6">
      <Icon aria-hidden className="size-3.5 shrink-0 translate-y-0.5 text-faint" strokeWidth={1.75} />
      <ForeignText>{children}</ForeignText>
      {/* Gives way before the words do. */}
      {after && <span className="shrink-99 truncate text-faint text-xs">{after}</span>}
    </span>
  );
  if (!onOpen) return line;
  return (
    <button
      type="button"
      onClick={onOpen}
      className={mergeClasses(
        focusRingClass,
        "group/fact flex w-full min-w-0 items-center gap-2 rounded-sm hover:text-accent",
      )}
    >
      {line}
      <ChevronRight
        aria-hidden
        className="size-3.5 shrink-0 text-faint opacity-70 group-hover/fact:opacity-100 rtl:-scale-x-100"
      />
    </button>
  );
}
