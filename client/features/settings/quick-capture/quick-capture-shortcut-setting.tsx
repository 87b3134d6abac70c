/*
 * Offers a choice of shortcut for the capture window, in the desktop shell alone; elsewhere the
 * component yields `false`, for which React draws nothing. The shell is checked outside
 * `ShortcutGroup`, so the shortcut's hook runs only where that group is mounted. The hook supplies
 * the options, the value and the problem, and each choice goes back to it through `setValue`.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import { mergeClasses } from "~/client/ui/classes";
import { OptionSelect } from "~/client/ui/option-select";
import { SettingsField, SettingsGroup, settingsChoiceClass } from "~/client/ui/settings-layout";
import { QUICK_CAPTURE_SHORTCUT_OFF, useQuickCaptureShortcut } from "./use-quick-capture-shortcut";

/** Which keys open the capture window from anywhere. A browser has none. */
export const QuickCaptureShortcutSetting = () => isDesktopShell() && <ShortcutGroup />;

function ShortcutGroup() {
  const { t } = useTranslation("settings");
  // While the chosen keys are held elsewhere, `value` is empty and `taken` names them in the
  // placeholder. `isKnown` keeps the select disabled until the status has been read.
  const { isKnown, value, taken, presets, problem, setValue } = useQuickCaptureShortcut();
  return (
    <SettingsGroup label={t("groups.desktop")}>
      <SettingsField
        label={t("quickCapture.label")}
        description={t("quickCapture.description")}
        error={problem && t(problem)}
      >
        {(control) => (
          <OptionSelect
            {...control}
            value={value}
            options={[
              ...presets.map(
                ({ accelerator, label }) => [accelerator, <bdi key={accelerator}>{label}</bdi>] as const,
              ),
              [QUICK_CAPTURE_SHORTCUT_OFF, t("quickCapture.off")],
            ]}
            placeholder={<bdi>{taken}</bdi>}
            align="end"
            disabled={!isKnown}
            className={mergeClasses(settingsChoiceClass, "md:self-end")}
            onChange={setValue}
          />
        )}
      </SettingsField>
    </SettingsGroup>
  );
}
