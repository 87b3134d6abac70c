/*
 * Draws a small tilted pin with a translated label, so that screen readers can name it.
 */
import { Pin } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";

export function PinnedMark() {
  const { t } = useTranslation("messenger");
  return (
    <Pin
      role="img"
      aria-label={t("list.pinned")}
      className="size-3 shrink-0 rotate-45 fill-current text-faint"
    />
  );
}
