import { PROACTIVE_CATEGORIES } from "~/client/api/preference-values";
import type { Translate } from "~/client/i18n/use-translation";
import type { SettingsSection } from "~/client/shared/settings/sections";
import type { RecapTip } from "../recap-api";

/** Where the settings that tips are about stand. A tip about any other one isn't shown. */
const tipSections: Readonly<Record<string, SettingsSection>> = Object.fromEntries(
  PROACTIVE_CATEGORIES.map((category) => [`proactive_level_${category}`, "notifications"]),
);

export const tipSettingsSection = (tip: RecapTip | null | undefined): SettingsSection | undefined =>
  tip && Object.hasOwn(tipSections, tip.setting) ? tipSections[tip.setting] : undefined;

/** The name of the cards that a tip is about; null where it is about any. */
export function tipCardsName({ category }: RecapTip, t: Translate<"settings">): string | null {
  const known = PROACTIVE_CATEGORIES.find((name) => name === category);
  return known ? t(`proactive.levels.categories.${known}`) : (category ?? null);
}
