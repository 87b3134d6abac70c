/*
 * A pill that shows whether the filter for snoozed entries is on and asks its parent to flip it;
 * it keeps no state of its own.
 */
import { AlarmClock } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { NavPill } from "~/client/ui/nav-pill";

interface SnoozedFilterToggleProps {
  pressed: boolean;
  /**
   * Gets the state wanted next, not the present one: a press while true passes false.
   */
  onPressedChange: (pressed: boolean) => void;
}

/** Shows what was put off and hasn't come back. */
export function SnoozedFilterToggle({ pressed, onPressedChange }: SnoozedFilterToggleProps) {
  const { t } = useTranslation("followUps");
  return (
    <NavPill active={pressed} onClick={() => onPressedChange(!pressed)}>
      <AlarmClock aria-hidden strokeWidth={1.75} />
      {t("filter.snoozed")}
    </NavPill>
  );
}
