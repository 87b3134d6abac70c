/*
 * Shows whether prayer times are heeded, for which city, and a row of checkboxes for the protected
 * prayers. The first two are plain preference rows; the third is written by hand, since its
 * preference is a list. City and checkboxes both depend on proactive_prayer being on.
 */
import { useId } from "react";
import { usePreference, useSavePreferences } from "~/client/api/preference-settings";
import { PRAYER_CITIES, PRAYERS } from "~/client/api/preference-values";
import { type PreferenceEntry, PreferenceRows } from "~/client/features/settings/preference-row";
import { onOff } from "~/client/features/settings/setting-row";
import { useTranslation } from "~/client/i18n/use-translation";
import { Checkbox } from "~/client/ui/checkbox";
import { mergeClasses } from "~/client/ui/classes";
import { Label } from "~/client/ui/field";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";

/**
 * The texts of the cities are keys made from the values, so a new entry in PRAYER_CITIES needs its
 * text under prayer.cities as well.
 */
const rows: readonly PreferenceEntry[] = [
  { name: "proactive_prayer", label: "prayer.enabledLabel", hint: "prayer.enabledHint", control: onOff },
  {
    name: "proactive_prayer_city",
    label: "prayer.cityLabel",
    hint: "prayer.cityHint",
    control: {
      kind: "select",
      choices: PRAYER_CITIES.map((value) => ({ value, text: `prayer.cities.${value}` })),
    },
    needs: ({ proactive_prayer }) => proactive_prayer,
  },
];

/** Whether the assistant plans around prayer times, those of which city, and which prayers no meeting may touch. */
export function PrayerSettings() {
  const { t } = useTranslation("settings");
  return (
    <SettingsGroup label={t("prayer.group")}>
      <PreferenceRows rows={rows} />
      <ProtectedPrayersRow />
    </SettingsGroup>
  );
}

/**
 * Shows a checkbox for each entry of PRAYERS, ticked when the stored list has it. Turning
 * proactive_prayer off disables the boxes but leaves their ticks, as the list itself isn't
 * touched.
 */
function ProtectedPrayersRow() {
  const { t } = useTranslation("settings");
  // Prefix that ties a label to its checkbox, and keeps the ids apart from others on the page.
  const id = useId();
  const { value: isOn } = usePreference("proactive_prayer");
  const { value: chosen, isDisabled } = usePreference("proactive_prayer_protect");
  const save = useSavePreferences();
  const isIdle = isDisabled || !isOn;
  // Builds the new list from what save hands in as stored, not from the list of this render, so
  // that an earlier tick isn't undone by a second one based on old values. Filtering PRAYERS keeps
  // its order and leaves no duplicates: with prayers a, b, c and [c] stored, ticking a gives [a,
  // c], and unticking c then gives [a].
  const choose = (prayer: (typeof PRAYERS)[number], isProtected: boolean) =>
    save(({ proactive_prayer_protect: stored }) => ({
      proactive_prayer_protect: PRAYERS.filter((one) =>
        one === prayer ? isProtected : stored.includes(one),
      ),
    }));
  return (
    <SettingsRow label={t("prayer.protectLabel")} description={t("prayer.protectHint")}>
      <ul aria-label={t("prayer.protectLabel")} className="flex flex-wrap gap-x-3 gap-y-2 md:justify-end">
        {PRAYERS.map((prayer) => (
          <li key={prayer} className="flex items-center gap-1.5">
            <Checkbox
              id={`${id}-${prayer}`}
              checked={chosen.includes(prayer)}
              disabled={isIdle}
              onCheckedChange={(isChecked) => choose(prayer, isChecked === true)}
            />
            <Label
              htmlFor={`${id}-${prayer}`}
              className={mergeClasses("font-normal", isIdle && "text-muted")}
            >
              {t(`prayer.prayers.${prayer}`)}
            </Label>
          </li>
        ))}
      </ul>
    </SettingsRow>
  );
}
