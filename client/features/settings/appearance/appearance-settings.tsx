/*
 * Lists the settings for how the app looks, in one group for layout and one for animations. Almost
 * every row is plain data, an entry declared below the component, which DeviceRow connects to the
 * preferences store by its name. A change therefore goes straight to the store and needs no state
 * or handler here.
 */
import { LanguageStore } from "~/client/base/language";
import { arabicDigitStyles, feedViews, motionPreferences } from "~/client/base/ui-preferences";
import { digitChoiceLocales } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { SectionHeader, SettingsGroup } from "~/client/ui/settings-layout";
import { AccentSetting } from "../accent-setting";
import { onOff } from "../setting-row";
import { type DeviceEntry, DeviceRow } from "./device-row";

/** How ORVIK looks on this device. */
export function AppearanceSettings() {
  const { t } = useTranslation("settings");
  // Read from the store, so that the row for digits comes and goes as soon as the language
  // changes.
  const { language } = LanguageStore();
  return (
    <>
      <SectionHeader title={t("appearance.title")} description={t("appearance.description")} />
      <SettingsGroup label={t("groups.layout")}>
        <DeviceRow {...theme} />
        <AccentSetting />
        {layout.map((entry) => (
          <DeviceRow key={entry.name} {...entry} />
        ))}
        {digitChoiceLocales.includes(language) && <DeviceRow {...digits} />}
      </SettingsGroup>
      <SettingsGroup label={t("groups.animations")}>
        <DeviceRow {...motion} />
      </SettingsGroup>
    </>
  );
}

/**
 * The switch stands for two strings, not for true and false: on is "light" and off is "dark".
 */
const theme: DeviceEntry = {
  name: "themePreference",
  label: "appearance.themeLabel",
  hint: "appearance.themeHint",
  control: { kind: "switch", on: "light", off: "dark" },
};

/**
 * The rows appear in this order, after theme and accent. Each name is both the key in the store
 * and the React key, so none may occur twice.
 */
const layout: readonly DeviceEntry[] = [
  {
    name: "sidebarCollapsedByDefault",
    label: "appearance.sidebarCollapsedLabel",
    hint: "appearance.sidebarCollapsedHint",
    control: onOff,
  },
  {
    name: "compactFeedCards",
    label: "appearance.compactFeedLabel",
    hint: "appearance.compactFeedHint",
    control: onOff,
  },
  {
    name: "feedStyle",
    label: "appearance.feedStyleLabel",
    hint: "appearance.feedStyleHint",
    control: {
      kind: "pills",
      choices: [
        { value: "r2b", text: "appearance.feedStyle.default" },
        { value: "legacy", text: "appearance.feedStyle.legacy" },
      ],
    },
  },
  {
    name: "defaultFeedView",
    label: "appearance.defaultFeedViewLabel",
    hint: "appearance.defaultFeedViewHint",
    control: {
      kind: "pills",
      choices: feedViews.map((value) => ({ value, text: `appearance.feedView.${value}` })),
    },
  },
];

/**
 * Shown only for languages in digitChoiceLocales. Each choice has a name of its own besides its
 * text, from a second set of translations.
 */
const digits: DeviceEntry = {
  name: "arabicDigits",
  label: "appearance.digitsLabel",
  hint: "appearance.digitsHint",
  control: {
    kind: "pills",
    choices: arabicDigitStyles.map((value) => ({
      value,
      text: `appearance.digits.${value}`,
      name: `appearance.digitsAria.${value}`,
    })),
  },
};

/**
 * The text keys are built from the values, so another value in motionPreferences also needs a
 * translation under "appearance.motion".
 */
const motion: DeviceEntry = {
  name: "motionPreference",
  label: "appearance.motionLabel",
  hint: "appearance.motionHint",
  control: {
    kind: "radio",
    choices: motionPreferences.map((value) => ({ value, text: `appearance.motion.${value}` })),
  },
};
