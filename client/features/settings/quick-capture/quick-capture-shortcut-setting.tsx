import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import { mergeClasses } from "~/client/ui/classes";
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from "~/client/ui/select";
import { SettingsField, SettingsGroup, settingsChoiceClass } from "~/client/ui/settings-layout";
import { QUICK_CAPTURE_SHORTCUT_OFF, useQuickCaptureShortcut } from "./use-quick-capture-shortcut";

/** Which keys open the capture window from anywhere. A browser has none. */
export const QuickCaptureShortcutSetting = () => isDesktopShell() && <ShortcutGroup />;

function ShortcutGroup() {
  const { t } = useTranslation("settings");
  const { isKnown, value, taken, presets, problem, setValue } = useQuickCaptureShortcut();
  return (
    <SettingsGroup label={t("groups.desktop")}>
      <SettingsField
        label={t("quickCapture.label")}
        description={t("quickCapture.description")}
        error={problem && t(problem)}
      >
        {(control) => (
          <Select value={value} onValueChange={setValue} disabled={!isKnown}>
            <SelectTrigger {...control} className={mergeClasses(settingsChoiceClass, "md:self-end")}>
              <SelectValue placeholder={<bdi>{taken}</bdi>} />
            </SelectTrigger>
            <SelectContent position="popper" align="end">
              {presets.map(({ accelerator, label }) => (
                <SelectItem key={accelerator} value={accelerator}>
                  <bdi>{label}</bdi>
                </SelectItem>
              ))}
              <SelectItem value={QUICK_CAPTURE_SHORTCUT_OFF}>{t("quickCapture.off")}</SelectItem>
            </SelectContent>
          </Select>
        )}
      </SettingsField>
    </SettingsGroup>
  );
}
