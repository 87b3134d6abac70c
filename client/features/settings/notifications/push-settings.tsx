/*
 * Shows the push switch of this browser and a button for a test notification. Both work on the
 * push object handed in by the page, and hold no state themselves. The test needs push to be
 * enabled, while the switch shows what is wanted: the two are separate fields of that object.
 */
import { pushBlockerHints } from "~/client/features/notifications/push-blocker";
import type { PushSettings } from "~/client/features/notifications/use-push-settings";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { onOff, SettingRow } from "../setting-row";

/** Notifications in this browser: the switch, or what stands in its way, and a test. */
export function PushGroup({ push }: { push: PushSettings }) {
  const { t } = useTranslation("settings");
  return (
    <SettingsGroup label={t("groups.push")}>
      <div tabIndex={-1} className={mergeClasses(focusRingClass, "rounded-lg")}>
        <PushRow push={push} />
        <SettingsRow label={t("notifications.pushTestLabel")} description={t("notifications.pushTestHint")}>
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
      </div>
    </SettingsGroup>
  );
}

/**
 * Shows one of two rows: a retry when the state couldn't be loaded, or the switch with a hint that
 * fits the state.
 */
function PushRow({ push }: { push: PushSettings }) {
  const { t } = useTranslation("settings");
  const { blocker, isWanted, isKnown, hasFailed } = push;
  // A blocker goes before a failed load, since its hint names what stands in the way. With both at
  // once, the disabled switch is shown and not the retry.
  if (hasFailed && !blocker) {
    return (
      <SettingsRow label={t("notifications.pushLabel")} description={t("notifications.pushLoadFailed")}>
        <Button variant="outline" size="sm" onClick={push.retry}>
          {t("errors:common.retry")}
        </Button>
      </SettingsRow>
    );
  }
  // This hint holds without a blocker; with one, the blocker's own text replaces it.
  const hint = isWanted ? "notifications.pushOnHint" : "notifications.pushHint";
  return (
    <SettingRow
      label="notifications.pushLabel"
      hint={blocker ? pushBlockerHints[blocker] : hint}
      control={onOff}
      value={isWanted}
      isDisabled={blocker !== null || !isKnown}
      onChange={push.setEnabled}
    />
  );
}
