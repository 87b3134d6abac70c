/*
 * Shows the number of pending notes in the navigation, once for the eye and once as a sentence for
 * screen readers.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { CountBadge } from "~/client/ui/status-badge";
import { usePendingCardFeedbackCount } from "./endpoints/card-feedback";

/** How many notes wait for a decision, beside their screen's name. */
export function CardFeedbackNavBadge() {
  const { t } = useTranslation("admin");
  const count = usePendingCardFeedbackCount();
  // Covers zero as well as a count that isn't known yet.
  if (!count) return null;
  return (
    <>
      <span aria-hidden className="flex">
        <CountBadge count={count} tone="primary" />
      </span>
      <span className="sr-only">{t("cardFeedback.navPending", { count })}</span>
    </>
  );
}
