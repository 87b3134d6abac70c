/*
 * Shows a switch for each kind of push notification, and one for connection alerts below them. The
 * kinds are stored as one list, in which a kind is on when the list has it.
 */
import { useConnectionAlerts, usePushKinds } from "~/client/api/preference-settings";
import { PUSH_KINDS } from "~/client/api/preference-values";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsGroup } from "~/client/ui/settings-layout";
import { onOff, SettingRow } from "../setting-row";

/** Which notifications the user's browsers get. Without any browser there is nothing to choose. */
export function PushKindsGroup({ hasBrowsers }: { hasBrowsers: boolean }) {
  // Without a browser the switches are disabled rather than hidden, and still show the stored
  // choice.
  const { t } = useTranslation("settings");
  const { kinds, isKnown, setKind } = usePushKinds();
  return (
    <SettingsGroup label={t("groups.pushKinds")}>
      {PUSH_KINDS.map((kind) => (
        <SettingRow
          key={kind}
          label={`notifications.kinds.${kind}.label`}
          hint={`notifications.kinds.${kind}.hint`}
          control={onOff}
          value={kinds.includes(kind)}
          isDisabled={!isKnown || !hasBrowsers}
          onChange={(isOn) => setKind(kind, isOn)}
        />
      ))}
      <ConnectionAlertsSetting />
    </SettingsGroup>
  );
}

/**
 * Has a hook and a disabled state of its own: unlike the kinds above, it doesn't depend on
 * hasBrowsers, so it can be changed without a subscribed browser.
 */
function ConnectionAlertsSetting() {
  const { isOn, setOn, isDisabled } = useConnectionAlerts();
  return (
    <SettingRow
      label="notifications.connectionAlerts.label"
      hint="notifications.connectionAlerts.hint"
      control={onOff}
      value={isOn}
      isDisabled={isDisabled}
      onChange={setOn}
    />
  );
}
