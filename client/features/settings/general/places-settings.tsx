/*
 * Lets the user set a home address, an office address and a way of travelling, all kept as
 * preferences. The addresses have no save button: a field holds its own text and hands it to the
 * preference once it is left. The travel mode goes through the shared PreferenceRow.
 */
import { BriefcaseBusiness, House, type LucideIcon } from "lucide-react";
import { usePreference } from "~/client/api/preference-settings";
import { addressMaxLength } from "~/client/api/preference-values";
import { TravelMode } from "~/client/api/value-sets";
import { useTranslation } from "~/client/i18n/use-translation";
import { travelModeIcons } from "~/client/shared/travel-modes";
import { mergeClasses } from "~/client/ui/classes";
import { InputGroup, InputGroupAddon, InputGroupInput } from "~/client/ui/input-group";
import { SettingsField, SettingsGroup, settingsInputClass } from "~/client/ui/settings-layout";
import { useSavedWhenLeft } from "~/client/ui/use-saved-when-left";
import { type PreferenceEntry, PreferenceRow } from "../preference-row";

/**
 * The choices follow TravelMode.options, so a new mode also needs an icon in travelModeIcons and a
 * text under places.mode.
 */
const travelMode: PreferenceEntry = {
  name: "travel_mode",
  label: "places.travelLabel",
  control: {
    kind: "pills",
    choices: TravelMode.options.map((value) => ({
      value,
      text: `places.mode.${value}`,
      icon: travelModeIcons[value],
    })),
  },
};

/** Where the user comes from and goes to, and how. */
export function PlacesSettings() {
  const { t } = useTranslation("settings");
  return (
    <SettingsGroup label={t("groups.places")}>
      <AddressField name="home_address" label={t("places.homeLabel")} icon={House} />
      <AddressField name="office_address" label={t("places.officeLabel")} icon={BriefcaseBusiness} />
      <PreferenceRow {...travelMode} />
    </SettingsGroup>
  );
}

interface AddressFieldProps {
  /**
   * Doubles as the name of the preference that is read and written.
   */
  name: "home_address" | "office_address";
  label: string;
  icon: LucideIcon;
}

function AddressField({ name, label, icon: Icon }: AddressFieldProps) {
  const { t } = useTranslation("settings");
  const { value: stored = "", set, isDisabled } = usePreference(name);
  // The text is trimmed before it is compared, so added spaces alone cause no write and simply
  // yield true. A field that was emptied is stored as null, not as an empty string: with "A"
  // stored, "  " leads to set(null).
  const field = useSavedWhenLeft(stored, async (text) => {
    const address = text.trim();
    return address === stored || set(address || null);
  });
  // The direction follows the text once there is some. An empty field leaves it unset, so the
  // placeholder keeps the direction of the page.
  return (
    <SettingsField label={label}>
      {(control) => (
        <InputGroup className={mergeClasses("h-control-h", settingsInputClass)}>
          <InputGroupAddon>
            <Icon aria-hidden strokeWidth={1.75} />
          </InputGroupAddon>
          <InputGroupInput
            {...control}
            {...field}
            dir={field.value ? "auto" : undefined}
            maxLength={addressMaxLength}
            placeholder={t("places.placeholder")}
            disabled={isDisabled}
            className="text-sm"
          />
        </InputGroup>
      )}
    </SettingsField>
  );
}
