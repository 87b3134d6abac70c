import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { Button } from "~/client/ui/button";
import { SettingsRow } from "~/client/ui/settings-layout";
import { singlePress } from "~/client/ui/stray-presses";

interface SendNowRowProps {
  label: KeyIn<"settings">;
  hint: KeyIn<"settings">;
  action: { send: () => void; isSending: boolean };
}

/** Has something built and delivered at once. It tells of the user's own day, and so stands in their own space alone. */
export function SendNowRow({ label, hint, action: { send, isSending } }: SendNowRowProps) {
  const { t } = useTranslation("settings");
  if (!useCircleCapability("owner")) return null;
  return (
    <SettingsRow label={t(label)} description={t(hint)}>
      <Button variant="outline" size="sm" busy={isSending} onClick={singlePress(send)}>
        {t("digest.sendNow")}
      </Button>
    </SettingsRow>
  );
}
