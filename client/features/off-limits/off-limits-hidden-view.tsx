/*
 * Fills the pane with an explanation and a way back to the list when a chat or mail is withheld.
 * It decides nothing about hiding: whoever renders it has done so and passes onClose for the back
 * button.
 */
import { EyeOff } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useSettingsAddress } from "~/client/shared/settings/use-settings-address";
import { Button } from "~/client/ui/button";
import {
  EmptyState,
  EmptyStateContent,
  EmptyStateDescription,
  EmptyStateHeader,
  EmptyStateMedia,
} from "~/client/ui/empty-state";
import { BackToListButton } from "~/client/ui/two-pane";

/** Stands in the place of a chat or mail that is hidden because it is off-limits, and says so. */
export function OffLimitsHiddenView({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation("offLimits");
  // Chooses both the text and the button. An owner is led to the privacy section, where the hiding
  // preference can be changed; anybody else gets the circle's wording and no button, since the
  // preference isn't theirs.
  const own = useCircleCapability("owner");
  const { openSection } = useSettingsAddress();
  return (
    <div className="flex flex-1 flex-col px-4 pt-3 md:px-8">
      <BackToListButton label={t("hidden.back")} onClick={onClose} />
      <EmptyState>
        <EmptyStateHeader>
          <EmptyStateMedia variant="icon">
            <EyeOff aria-hidden />
          </EmptyStateMedia>
          <h2 className="font-medium text-base">{t("hidden.title")}</h2>
          <EmptyStateDescription>{t(own ? "hidden.own" : "hidden.circle")}</EmptyStateDescription>
        </EmptyStateHeader>
        {own && (
          <EmptyStateContent>
            <Button variant="outline" size="sm" onClick={() => void openSection("privacy")}>
              {t("hidden.open")}
            </Button>
          </EmptyStateContent>
        )}
      </EmptyState>
    </div>
  );
}
