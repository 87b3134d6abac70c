import { useId } from "react";
import { PUSH_BLOCKER_TEXT_KEYS } from "~/client/features/notifications/push-blocker";
import type { PushSettings } from "~/client/features/notifications/use-push-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { Switch } from "~/client/ui/switch";
import { useKeptFocus } from "~/client/ui/use-kept-focus";

/** Notifications in this browser: the switch, or what stands in its way, and a test. */
export function PushGroup({ push }: { push: PushSettings }) {
  const { t } = useTranslation("settings");
  const keptFocus = useKeptFocus<HTMLDivElement>();
  return (
    <SettingsGroup label={t("groups.push")}>
      <div {...keptFocus} className="outline-none">
        <PushRow push={push} />
      </div>
      <SettingsRow
        label={t("notifications.pushTestLabel")}
        description={t("notifications.pushTestHint")}
        last
      >
        <Button
          variant="outline"
          size="sm"
          disabled={!push.enabled}
          busy={push.isTesting}
          onClick={push.sendTest}
        >
          {t("notifications.pushTest")}
        </Button>
      </SettingsRow>
    </SettingsGroup>
  );
}

function PushRow({ push }: { push: PushSettings }) {
  const { t } = useTranslation("settings");
  const id = useId();
  const { blocker, enabled, isKnown, hasFailed } = push;
  const label = t("notifications.pushLabel");
  if (hasFailed && !blocker) {
    return (
      <SettingsRow label={label} description={t("notifications.pushLoadFailed")}>
        <Button id={id} variant="outline" size="sm" onClick={push.retry}>
          {t("errors:common.retry")}
        </Button>
      </SettingsRow>
    );
  }
  const hint = enabled ? "settings:notifications.pushOnHint" : "settings:notifications.pushHint";
  return (
    <SettingsRow label={label} htmlFor={id} description={t(blocker ? PUSH_BLOCKER_TEXT_KEYS[blocker] : hint)}>
      <Switch
        id={id}
        checked={enabled}
        disabled={blocker !== null || !isKnown}
        onCheckedChange={push.setEnabled}
      />
    </SettingsRow>
  );
}
