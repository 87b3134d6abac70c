/*
 * Binds the switch for hiding to the owner's stored preference; a change is saved and the views
 * are then read anew.
 */
import { useId } from "react";
import { showFailure } from "~/client/api/notices";
import { useUpdatePreferences } from "~/client/api/preferences";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsRow } from "~/client/ui/settings-layout";
import { Switch } from "~/client/ui/switch";
import { useOffLimitsHidden } from "../entries/use-off-limits";
import { renewOffLimitsViews } from "../entries/use-off-limits-changes";

/** Every list shows what is off-limits, or leaves it out, as soon as that is saved. */
function useHideOffLimitsSetting() {
  // Until the preference is known the switch stands on but disabled, so nobody can overwrite a
  // choice that hasn't been read.
  const { hidden, known } = useOffLimitsHidden();
  // The rereading follows a failed save as well as a successful one.
  const { mutate } = useUpdatePreferences({
    mutation: {
      onError: (error) => void showFailure(error, "offLimits:settings.hide.saveFailed"),
      onSettled: renewOffLimitsViews,
    },
  });
  return {
    isHidden: hidden,
    isDisabled: !known,
    // The parameter bears the field's name, so the shorthand sends just this one preference.
    setHidden: (off_limits_hidden: boolean) => mutate({ off_limits_hidden }),
  };
}

export function HideOffLimitsRow() {
  const { t } = useTranslation("offLimits");
  const id = useId();
  const { isHidden, isDisabled, setHidden } = useHideOffLimitsSetting();
  return (
    <SettingsRow label={t("settings.hide.label")} description={t("settings.hide.description")} htmlFor={id}>
      <Switch id={id} checked={isHidden} disabled={isDisabled} onCheckedChange={setHidden} />
    </SettingsRow>
  );
}
