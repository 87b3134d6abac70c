import { useTranslation } from "~/client/i18n/use-translation";
import { SectionHeader, SettingsGroup } from "~/client/ui/settings-layout";
import { AuthenticatorRow } from "./authenticator-row";

export function SecuritySettings() {
  const { t } = useTranslation("settings");
  return (
    <>
      <SectionHeader title={t("sections.security")} />
      <SettingsGroup label={t("groups.twoFactor")}>
        <AuthenticatorRow />
      </SettingsGroup>
    </>
  );
}
