/*
 * Shows the place of the open note in its queue, with buttons to the previous and the next one.
 * The queue supplies both the numbers and the two handlers, and the same handlers serve the
 * buttons and the keyboard. Where shortcuts are on, the keys are also announced on the buttons and
 * a legend explains them.
 */
import { ChevronLeft, ChevronRight } from "lucide-react";
import { Direction } from "radix-ui";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { rtlMirrorClass } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { Kbd } from "~/client/ui/kbd";
import { decisionShortcuts, LESSON_DECISION_SHORTCUTS } from "./decision-shortcuts";
import { useDecisionShortcuts } from "./use-decision-shortcuts";
import type { NoteQueue } from "./use-open-note";

interface FeedbackPagerProps {
  queue: NoteQueue;
  /** Where notes wait, the keyboard decides and turns to the next. */
  hasShortcuts: boolean;
}

/**
 * The chevrons are mirrored by class, so the icons needn't be swapped by hand for right-to-left
 * text.
 */
const buttonLook = { variant: "ghost", size: "icon-sm", iconClassName: rtlMirrorClass } as const;

/** Which note of how many is on screen, and the way to its neighbours. */
export function FeedbackPager({ queue, hasShortcuts }: FeedbackPagerProps) {
  const { t } = useTranslation("admin");
  // A missing handler means there is no neighbour on that side: it marks the button as disabled
  // and leaves it without a click action.
  const { place, total, showPrevious, showNext } = queue;
  // Follows the reading direction: from right to left, `previous` carries ArrowRight and `next`
  // ArrowLeft.
  const { previous, next } = decisionShortcuts(Direction.useDirection());
  // Called in either case, as hooks must be, with the flag as an argument. Only paging is handed
  // over here, although the legend names the keys for approving and denying too.
  useDecisionShortcuts({ previous: showPrevious, next: showNext }, hasShortcuts);
  return (
    <div className="flex h-8 items-center gap-1">
      <IconButton
        {...buttonLook}
        icon={ChevronLeft}
        label={t("cardFeedback.pager.previous")}
        aria-disabled={!showPrevious}
        aria-keyshortcuts={hasShortcuts ? previous.ariaKey : undefined}
        onClick={showPrevious}
        className="-ms-2 text-muted"
      />
      <IconButton
        {...buttonLook}
        icon={ChevronRight}
        label={t("cardFeedback.pager.next")}
        aria-disabled={!showNext}
        aria-keyshortcuts={hasShortcuts ? next.ariaKey : undefined}
        onClick={showNext}
        className="text-muted"
      />
      <p className="ms-1 text-faint text-sm tabular-nums">
        <span className="font-semibold text-foreground">{formatNumber(place)}</span>{" "}
        {t("cardFeedback.pager.total", { total: formatNumber(total) })}
      </p>
      {hasShortcuts && <ShortcutLegend />}
    </div>
  );
}

function ShortcutLegend() {
  const { t } = useTranslation("admin");
  // Takes the table as it is, not swapped for the direction. Together with dir="ltr" on the last
  // entry this keeps the caps as ← →, the way the keys lie. Both are hidden from screen readers,
  // which get one text for the pair.
  const { approve, deny, previous, next } = LESSON_DECISION_SHORTCUTS;
  return (
    <ul
      aria-label={t("cardFeedback.keys.label")}
      className="ms-auto flex items-center gap-4 text-faint text-xs max-md:hidden"
    >
      <li className="flex items-center gap-1.5">
        <Kbd>{approve.cap}</Kbd> {t("cardFeedback.keys.approve")}
      </li>
      <li className="flex items-center gap-1.5">
        <Kbd>{deny.cap}</Kbd> {t("cardFeedback.keys.deny")}
      </li>
      <li dir="ltr" className="flex items-center gap-1">
        <Kbd aria-hidden>{previous.cap}</Kbd>
        <Kbd aria-hidden>{next.cap}</Kbd>
        <span className="sr-only">{t("cardFeedback.keys.page")}</span>
      </li>
    </ul>
  );
}
