/*
 * Shows the progress of the walk in two forms: a named list for wide windows and a strip of marks
 * for narrow ones. Both read the same walk and the same table of looks, and both end in the same
 * counter. They are mounted side by side, and the md breakpoint decides which is displayed. As the
 * icons are hidden from assistive technology, status is also conveyed by hidden text and
 * aria-current.
 */
import { Check, ChevronRight, type LucideIcon, Minus } from "lucide-react";
import { ProviderMark } from "~/client/features/connections/provider-mark";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { type OnboardingWalk, onboardingWalkProgress, type WalkItem } from "./walk";

/**
 * The row classes are used by the side list alone; the strip takes just the icon and its class. An
 * account that is still to come has no icon, so both lists must cope with its absence. The Record
 * type makes a new status a type error until it has a look here.
 */
const looks: Record<WalkItem["status"], { row: string; icon?: LucideIcon; iconClass?: string }> = {
  done: { row: "", icon: Check, iconClass: "text-feed-status-done" },
  current: {
    row: "bg-nav-active-bg font-semibold text-nav-active-text",
    icon: ChevronRight,
    iconClass: `text-accent ${rtlMirrorClass}`,
  },
  skipped: { row: "text-faint", icon: Minus, iconClass: "text-faint" },
  next: { row: "text-faint" },
};

/**
 * The type predicate matters as much as the result: it narrows the status to the two values for
 * which the translation keys built from it are used.
 */
const isOver = (status: WalkItem["status"]): status is "done" | "skipped" =>
  status === "done" || status === "skipped";

/** How far one has come, beside the step. */
export function WalkSideList({ walk }: { walk: OnboardingWalk }) {
  // Two namespaces are needed: the provider names come from the integrations catalogue, the words
  // about the walk from onboarding.
  const { t } = useTranslation("onboarding");
  const { t: catalogue } = useTranslation("integrations");
  return (
    <nav aria-label={t("connect.walk.label")} className="max-md:hidden">
      <p className="flex h-8 items-center px-2.5 text-faint text-group-label">
        <WalkStepCounter walk={walk} />
      </p>
      <ol className="flex flex-col gap-px">
        {walk.items.map(({ provider, status }) => {
          // Renamed with a capital because JSX would take a lowercase tag for an HTML element.
          const { row, icon: Icon, iconClass } = looks[status];
          return (
            <li
              key={provider}
              aria-current={status === "current" ? "step" : undefined}
              className={mergeClasses("flex h-11 items-center gap-2.5 rounded-lg px-2 text-sm", row)}
            >
              <ProviderMark
                providerId={provider}
                className={mergeClasses("size-8", status === "skipped" && "opacity-60")}
                iconClassName="size-4"
              />
              <span className="min-w-0 flex-1 truncate">
                {catalogue(`providers.${provider}.name`)}
                {isOver(status) && <span className="sr-only">{t(`connect.walk.status.${status}`)}</span>}
              </span>
              {Icon && <Icon aria-hidden className={mergeClasses("size-4 shrink-0", iconClass)} />}
            </li>
          );
        })}
      </ol>
    </nav>
  );
}

/** The same where there is no room beside the step. */
export function WalkTopStrip({ walk }: { walk: OnboardingWalk }) {
  const { t } = useTranslation("onboarding");
  const { t: catalogue } = useTranslation("integrations");
  return (
    <nav aria-label={t("connect.walk.label")} className="flex items-center gap-2 pe-10 md:hidden">
      <ol className="flex gap-2">
        {walk.items.map(({ provider, status }) => {
          // The strip has no visible names, so this goes into hidden text. For a done or skipped
          // account it is put into a translated phrase that tells the status too; otherwise it
          // stands alone.
          const name = catalogue(`providers.${provider}.name`);
          // The current account has an icon in the table, but the strip marks it with a ring
          // instead and draws a badge only for done and skipped ones. Done marks return to full
          // opacity, while skipped and coming ones stay dimmed.
          const { icon: Icon, iconClass } = looks[status];
          return (
            <li key={provider} aria-current={status === "current" ? "step" : undefined} className="relative">
              <ProviderMark
                providerId={provider}
                className={mergeClasses(
                  "size-8",
                  status === "current" ? "ring-2 ring-primary" : "opacity-60",
                  status === "done" && "opacity-100",
                )}
                iconClassName="size-4"
              />
              <span className="sr-only">
                {isOver(status) ? t(`connect.walk.named.${status}`, { provider: name }) : name}
              </span>
              {Icon && isOver(status) && (
                <span className="absolute -end-1 -bottom-1 rounded-full bg-surface-elevated p-0.5 ring-2 ring-surface-raised">
                  <Icon aria-hidden strokeWidth={3} className={mergeClasses("size-2.5", iconClass)} />
                </span>
              )}
            </li>
          );
        })}
      </ol>
      <span className="ms-auto text-faint text-xs">
        <WalkStepCounter walk={walk} />
      </span>
    </nav>
  );
}

/**
 * While walking, the first number is the position: the third of three accounts reads 3 against a
 * total of 3. Once through, it is the number of connected accounts, so two skips out of three give
 * 1 against 3. The fixed left-to-right direction keeps the numbers in order in right-to-left
 * languages.
 */
function WalkStepCounter({ walk }: { walk: OnboardingWalk }) {
  const { t } = useTranslation("onboarding");
  return (
    <span dir="ltr" className="tabular-nums">
      {t("connect.walk.counter", { current: onboardingWalkProgress(walk), total: walk.items.length })}
    </span>
  );
}
