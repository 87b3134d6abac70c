/*
 * Lays out the security section of the settings: the password first, then a group for the second
 * factor and one for the account's data. It hands no props to the password section or to the
 * imported rows, so each of them finds its own data and state. The SMS row has a badge in place of
 * a control and can't be changed.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { SectionHeader, SettingsGroup, SettingsRow } from "~/client/ui/settings-layout";
import { ComingSoonBadge } from "~/client/ui/status-badge";
import { DeleteAccountRow } from "../data/deletion/delete-account-row";
import { DataExportRow } from "../data/export/export-row";
import { AuthenticatorRow } from "./authenticator-row";
import { PasswordSection } from "./password-section";
import { SupportCodeRow } from "./support-code-row";

/** What protects the account, and what becomes of its data. */
export function SecuritySettings() {
  const { t } = useTranslation("settings");
  return (
    <>
      <SectionHeader title={t("security.title")} description={t("security.description")} />
      <PasswordSection />
      <SettingsGroup label={t("groups.twoFactor")}>
        <AuthenticatorRow />
        <SettingsRow label={t("security.smsLabel")} description={t("security.smsHint")}>
          <ComingSoonBadge />
        </SettingsRow>
      </SettingsGroup>
      <SettingsGroup label={t("groups.data")}>
        <DataExportRow />
        <SupportCodeRow />
        <DeleteAccountRow />
      </SettingsGroup>
    </>
  );
}
