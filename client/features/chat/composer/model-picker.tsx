/*
 * Offers a menu for choosing the model tier that answers in the chat. The current tier and its
 * setter come from `useModelTier`; the button shows the tier's name, and the menu lists
 * `MODEL_TIERS` in their own order with a translated help text for each.
 */
import { ChevronDown } from "lucide-react";
import { useModelTier } from "~/client/api/preference-settings";
import { MODEL_TIERS } from "~/client/api/preference-values";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItemHelp,
  DropdownMenuLabel,
  DropdownMenuRadioGroup,
  DropdownMenuRadioItem,
  DropdownMenuTrigger,
} from "~/client/ui/dropdown-menu";

/**
 * Derived from the list, so a tier added to `MODEL_TIERS` doesn't compile until `names` has an
 * entry for it.
 */
type ModelTier = (typeof MODEL_TIERS)[number];

/** Product names: the same in every language. */
const names: Record<ModelTier, string> = { flash: "ORVIK 2.0 Flash", pro: "ORVIK 2.1", max: "ORVIK 2.1 Max" };

/** Which of the assistant's models answers. */
export function ModelTierPicker() {
  const { t } = useTranslation("chat");
  // The radio group reports a plain string, which is looked up in `MODEL_TIERS` to get a typed
  // tier back. Choosing "pro" while "flash" is set calls `setTier("pro")`; a string that isn't
  // listed sets "flash" again.
  const { tier, setTier } = useModelTier();
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <Button variant="ghost" size="sm" translate="no" className="px-2 text-muted">
          <span className="sr-only">{t("composer.model.label")}</span>
          {names[tier]}
          <ChevronDown aria-hidden className="size-3.5" />
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent align="end" side="top" className="w-64">
        <DropdownMenuLabel>{t("composer.model.label")}</DropdownMenuLabel>
        <DropdownMenuRadioGroup
          value={tier}
          onValueChange={(chosen) => setTier(MODEL_TIERS.find((one) => one === chosen) ?? tier)}
        >
          {MODEL_TIERS.map((one) => (
            <DropdownMenuRadioItem key={one} value={one}>
              <span translate="no">{names[one]}</span>
              <DropdownMenuItemHelp>{t(`composer.model.${one}`)}</DropdownMenuItemHelp>
            </DropdownMenuRadioItem>
          ))}
        </DropdownMenuRadioGroup>
      </DropdownMenuContent>
    </DropdownMenu>
  );
}
