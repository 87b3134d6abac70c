import { useId } from "react";
import { useConnectionAlerts, usePushKinds } from "~/client/api/preference-settings";
import { PUSH_KINDS, type PushKind } from "~/client/api/preference-values";
import { useTranslation } from "~/client/i18n/use-translation";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { Switch } from "~/client/ui/switch";

/** Which notifications the user's browsers get. Without any browser there is nothing to choose. */
export function PushKindsGroup({ hasBrowsers }: { hasBrowsers: boolean }) {
  const { t } = useTranslation("settings");
  return (
    <SettingsGroup label={t("groups.pushKinds")}>
      {PUSH_KINDS.map((kind) => (
        <PushKindRow key={kind} kind={kind} hasBrowsers={hasBrowsers} />
      ))}
      <ConnectionAlertsRow />
    </SettingsGroup>
  );
}

function PushKindRow({ kind, hasBrowsers }: { kind: PushKind; hasBrowsers: boolean }) {
  const { t } = useTranslation("settings");
  const id = useId();
  const { kinds, isKnown, setKind } = usePushKinds();
  return (
    <SettingsRow
      label={t(`notifications.kinds.${kind}.label`)}
      description={t(`notifications.kinds.${kind}.hint`)}
      htmlFor={id}
    >
      <Switch
        id={id}
        checked={kinds.includes(kind)}
        disabled={!isKnown || !hasBrowsers}
        onCheckedChange={(isOn) => setKind(kind, isOn)}
      />
    </SettingsRow>
  );
}

function ConnectionAlertsRow() {
  const { t } = useTranslation("settings");
  const id = useId();
  const { isOn, isDisabled, setOn } = useConnectionAlerts();
  return (
    <SettingsRow
      label={t("notifications.connectionAlerts.label")}
      description={t("notifications.connectionAlerts.hint")}
      htmlFor={id}
      last
    >
      <Switch id={id} checked={isOn} disabled={isDisabled} onCheckedChange={setOn} />
    </SettingsRow>
  );
}
