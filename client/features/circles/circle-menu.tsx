/*
 * Offers the user's memberships and their own space as one radio group and navigates to whichever
 * is picked. The checked item follows the active circle id rather than a state of its own, so it
 * moves once the navigation has changed that id.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { useActiveCircleId, useCircleNavigation } from "~/client/shared/circle/active-circle";
import { isPaused, ownerName, useCircles } from "~/client/shared/circle/circles-api";
import {
  DropdownMenuItemHelp,
  DropdownMenuRadioGroup,
  DropdownMenuRadioItem,
} from "~/client/ui/dropdown-menu";
import { ForeignText } from "~/client/ui/foreign-text";
import { presetNameKeys } from "./picker/preset-names";

/**
 * Stands for being in no circle, as a radio group needs a string for each item. It shares its
 * values with the membership ids, so it must differ from all of them.
 */
const ownSpace = "own";

/** The spaces that the user can be in, as choices of the account menu. */
export function CircleMenu() {
  const { t } = useTranslation("circle");
  const active = useActiveCircleId() ?? ownSpace;
  // Until the list is there, the own space is the single choice.
  const { data: memberships = [] } = useCircles();
  const { enterCircle, returnToOwnSpace } = useCircleNavigation();

  function choose(space: string) {
    if (space === active) return;
    void (space === ownSpace ? returnToOwnSpace() : enterCircle(space));
  }

  return (
    <DropdownMenuRadioGroup value={active} onValueChange={choose}>
      {memberships.map((membership) => {
        const preset = t(presetNameKeys[membership.preset]);
        return (
          <DropdownMenuRadioItem key={membership.id} value={membership.id} disabled={isPaused(membership)}>
            <ForeignText>{t("menu.circle", { owner: ownerName(membership) })}</ForeignText>
            <DropdownMenuItemHelp>
              {isPaused(membership) ? t("menu.paused", { preset }) : preset}
            </DropdownMenuItemHelp>
          </DropdownMenuRadioItem>
        );
      })}
      <DropdownMenuRadioItem value={ownSpace}>{t("context.myOrvik")}</DropdownMenuRadioItem>
    </DropdownMenuRadioGroup>
  );
}
