/*
 * Holds the small marks that stand beside a name or a title: a status in a tone, a count, and two
 * fixed labels. StatusBadge and CountBadge look their colours up in tables by tone, and the
 * tables' keys are also the types of that prop, so a tone is added in one place. Texts of the
 * fixed labels come from the translations, a status text from the caller.
 */
import type { ComponentType, ReactNode } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Badge } from "./badge";
import { mergeClasses } from "./classes";

interface StatusTone {
  chip: string;
  /** Only what is under way or done well has a dot. */
  dot?: string;
}

/**
 * "satisfies" checks each entry but keeps the exact keys, which StatusBadgeTone is made of.
 * Annotated as a Record, any string would pass as a tone.
 */
export const statusBadgeTones = {
  done: { chip: "bg-feed-status-done-bg text-feed-status-done-text", dot: "bg-feed-status-done" },
  run: { chip: "bg-feed-status-running-bg text-feed-status-running-text", dot: "bg-feed-status-running" },
  await: {
    chip: "bg-feed-status-awaiting-bg text-feed-status-awaiting-text",
    dot: "bg-feed-status-awaiting",
  },
  fail: { chip: "bg-feed-status-failed-bg text-feed-status-failed-text" },
  soft: { chip: "bg-surface-elevated text-muted" },
  accent: { chip: "bg-nav-active-bg text-nav-active-text" },
} satisfies Record<string, StatusTone>;

export type StatusBadgeTone = keyof typeof statusBadgeTones;

interface StatusBadgeProps {
  tone: StatusBadgeTone;
  children: ReactNode;
  /**
   * Asks for a dot, which shows only if the tone has a colour for one: "run" gets it, "fail" stays
   * without.
   */
  dot?: boolean;
  /**
   * The component itself, not an element, since the badge renders it and hides it from screen
   * readers.
   */
  icon?: ComponentType<{ className?: string; "aria-hidden"?: boolean }>;
  iconClassName?: string;
  className?: string;
}

export function StatusBadge({ tone, children, dot, icon: Icon, iconClassName, className }: StatusBadgeProps) {
  // The type is spelled out because some entries have no dot at all, and TypeScript would not let
  // it be read from them otherwise.
  const { chip, dot: dotColour }: StatusTone = statusBadgeTones[tone];
  return (
    <Badge variant="secondary" className={mergeClasses(chip, className)}>
      {dot && dotColour && (
        <span
          aria-hidden="true"
          className={mergeClasses("size-1.5 rounded-full forced-color-adjust-none", dotColour)}
        />
      )}
      {Icon && <Icon aria-hidden className={iconClassName} />}
      {children}
    </Badge>
  );
}

const countTones = {
  primary: "bg-primary-solid text-primary-foreground",
  neutral: "bg-surface-inset text-muted ring-1 ring-border-subtle ring-inset",
};

interface CountBadgeProps {
  count: number;
  tone?: keyof typeof countTones;
  className?: string;
}

/**
 * The least width equals the height, so a single digit sits in a circle and a longer number
 * stretches it to a pill. Zero is shown like any other number, so a caller that wants no badge
 * then has to leave it out.
 */
export function CountBadge({ count, tone = "neutral", className }: CountBadgeProps) {
  return (
    <span
      data-slot="count-badge"
      className={mergeClasses(
        "inline-flex h-5 min-w-5 items-center justify-center rounded-full px-1.5 font-medium text-badge tabular-nums",
        countTones[tone],
        className,
      )}
    >
      {formatNumber(count)}
    </span>
  );
}

/** Marks what is announced and not there yet. */
export function ComingSoonBadge({ className }: { className?: string }) {
  // The label is translated here, so callers can give no more than a className.
  const { t } = useTranslation("common");
  return (
    <span
      className={mergeClasses(
        "inline-flex h-5 items-center rounded-full bg-surface-inset px-2 text-badge text-faint ring-1 ring-border-subtle ring-inset",
        className,
      )}
    >
      {t("comingSoon.badge")}
    </span>
  );
}

/**
 * The short mark is explained by a longer hint in its title, and both are translated.
 */
export function VipMark({ className }: { className?: string }) {
  const { t } = useTranslation("common");
  return (
    <span
      title={t("vip.markHint")}
      className={mergeClasses(
        "inline-flex h-4.5 items-center rounded-sm bg-accent/15 px-1.5 font-semibold text-accent text-badge uppercase",
        className,
      )}
    >
      {t("vip.mark")}
    </span>
  );
}
