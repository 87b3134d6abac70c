/*
 * Shows a select for each proactive category, with the levels that proactiveLevelsFor gives for
 * that category. The rows share one hook, which reads the level of a category and sets it, and
 * they stay disabled until the levels are known.
 */
import { useProactiveLevels } from "~/client/api/preference-settings";
import { PROACTIVE_CATEGORIES, proactiveLevelsFor } from "~/client/api/preference-values";
import { SettingRow } from "~/client/features/settings/setting-row";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsGroup } from "~/client/ui/settings-layout";

/** How far the assistant goes by itself, area by area. */
export function ProactivityLevels() {
  const { t } = useTranslation("settings");
  // Labels, hints and level names are keys made from the category and level values, so a value
  // added to those lists needs its texts in the catalogue too.
  const { isKnown, levelOf, setLevel } = useProactiveLevels();
  return (
    <SettingsGroup label={t("proactive.levels.group")}>
      <p className="mb-1 text-muted text-subtitle">{t("proactive.levels.hint")}</p>
      {PROACTIVE_CATEGORIES.map((category) => (
        <SettingRow
          key={category}
          label={`proactive.levels.categories.${category}`}
          hint={`proactive.levels.hints.${category}`}
          control={{
            kind: "select",
            choices: proactiveLevelsFor(category).map((value) => ({
              value,
              text: `proactive.levels.level.${value}`,
            })),
          }}
          value={levelOf(category)}
          isDisabled={!isKnown}
          onChange={(level) => setLevel(category, level)}
        />
      ))}
    </SettingsGroup>
  );
}
