/*
 * Shows one row for each line it is given, in the order given, with the wording and icon chosen by
 * the line's kind. It holds no state and decides nothing about time: the kinds arrive settled, and
 * a press on a row's button hands the timer back to the caller.
 */
import { AlarmClock, BellRing, Inbox, type LucideIcon, Undo2 } from "lucide-react";
import { formatWeekdayDateTime, isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import type { FollowUpLine } from "./follow-up-lines";
import type { FollowUp } from "./follow-ups-api";

interface LineLook {
  icon: LucideIcon;
  /** The text of the button that ends it. */
  cancel?: "banner.cancel.snoozed" | "banner.cancel.waiting";
}

/**
 * The record type demands an entry for each kind, so a new kind fails to compile until it has a
 * look. Those without a cancel text, back and fired, get no button, as nothing is pending there.
 */
const looks: Record<FollowUpLine["kind"], LineLook> = {
  snoozed: { icon: AlarmClock, cancel: "banner.cancel.snoozed" },
  back: { icon: Undo2 },
  waiting: { icon: BellRing, cancel: "banner.cancel.waiting" },
  fired: { icon: Inbox },
};

interface FollowUpBannerProps {
  lines: readonly FollowUpLine[];
  /**
   * Gets the whole timer, not just its id; the caller adds which area it belongs to.
   */
  onCancel: (timer: FollowUp) => void;
  className?: string;
}

/** What is to become of the mail or the chat that is open. */
export function FollowUpBanner({ lines, onCancel, className }: FollowUpBannerProps) {
  const { t } = useTranslation("followUps");
  // Without lines not even the list is rendered, so no empty, labelled list is announced.
  if (lines.length === 0) return null;
  return (
    <ul aria-label={t("banner.label")} className={mergeClasses("flex flex-col gap-1", className)}>
      {lines.map(({ kind, timer }) => {
        // Renamed with a capital because JSX takes a lower-case name for an HTML tag.
        const { icon: Icon, cancel } = looks[kind];
        return (
          <li
            key={timer.id}
            className="flex min-h-9 items-center gap-2.5 rounded-lg bg-surface-hover ps-3 pe-1 text-muted text-subtitle"
          >
            <Icon aria-hidden className="size-4 shrink-0" strokeWidth={1.75} />
            <span className="min-w-0 flex-1 py-1.5">
              {t(`banner.${kind}`, {
                when: isolated(formatWeekdayDateTime(timer.due_at)),
                name: isolated(timer.who || timer.title),
              })}{" "}
              {timer.actor_name && t("banner.by", { name: isolated(timer.actor_name) })}
            </span>
            {cancel && (
              <Button variant="ghost" size="sm" className="h-7 px-2.5" onClick={() => onCancel(timer)}>
                {t(cancel)}
              </Button>
            )}
          </li>
        );
      })}
    </ul>
  );
}
