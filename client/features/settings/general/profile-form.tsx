/*
 * Lays out the form for name, time zone and language, with the email address shown among them for
 * reading only. The values, checks and saving live in useProfileForm; the fields here show its
 * values and report edits back through change. Messages come from the schema as keys and are
 * turned into text by messageOf, while an error of the request itself appears next to the save
 * button.
 */
import { Check } from "lucide-react";
import type { Profile } from "~/client/api/me";
import { useTranslation } from "~/client/i18n/use-translation";
import { LanguageSelect } from "~/client/shared/language-select";
import { TimeZoneSelect } from "~/client/shared/time-zone-select";
import { FormAlert } from "~/client/ui/alert";
import { Badge } from "~/client/ui/badge";
import { ForeignText } from "~/client/ui/foreign-text";
import { TextInput } from "~/client/ui/input";
import { useFieldMessages } from "~/client/ui/schema-form";
import { SettingsField, SettingsGroup, SettingsRow, settingsInputClass } from "~/client/ui/settings-layout";
import { SaveButton } from "../save-button";
import { useProfileForm } from "./use-profile-form";

export function ProfileForm({ profile }: { profile: Profile }) {
  const { t } = useTranslation("settings");
  const messageOf = useFieldMessages();
  // The hook gets the saved profile on every render, so whether something counts as changed is
  // judged against what is stored now.
  const { values, change, errorOf, save, isChanged, isSaving, isSaved, errorKey, waitSeconds } =
    useProfileForm(profile);
  // noValidate turns the browser's own checks off, so that a submit reaches save even with an
  // empty name and the schema's messages are the ones shown. Each field passes change just the
  // value it edits. The language has no error slot, because the form starts from a supported one
  // and the select offers a choice instead of free text.
  return (
    <form
      noValidate
      onSubmit={(event) => {
        // Otherwise the browser would submit the form itself and load the page anew.
        event.preventDefault();
        void save();
      }}
    >
      <SettingsGroup label={t("groups.personalData")}>
        <SettingsField label={t("profile.displayNameLabel")} error={messageOf(errorOf("display_name"))}>
          {(control) => (
            <TextInput
              {...control}
              autoComplete="name"
              placeholder={t("profile.displayNamePlaceholder")}
              value={values.display_name}
              onChange={({ target }) => change({ display_name: target.value })}
              className={settingsInputClass}
            />
          )}
        </SettingsField>
        <SettingsRow label={t("profile.emailLabel")}>
          <EmailAddress profile={profile} />
        </SettingsRow>
        <SettingsField
          label={t("profile.timezoneLabel")}
          description={t("profile.timezoneDescription")}
          error={messageOf(errorOf("timezone"))}
        >
          {(control) => (
            <TimeZoneSelect
              {...control}
              value={values.timezone}
              onChange={(timezone) => change({ timezone })}
              texts={{
                label: t("profile.timezoneLabel"),
                searchPlaceholder: t("profile.timezoneSearchPlaceholder"),
                empty: t("profile.timezoneEmpty"),
              }}
              className={settingsInputClass}
            />
          )}
        </SettingsField>
        <SettingsField label={t("profile.languageLabel")}>
          {(control) => (
            <LanguageSelect
              {...control}
              value={values.language}
              onChange={(language) => change({ language })}
              className={settingsInputClass}
            />
          )}
        </SettingsField>
      </SettingsGroup>
      <div className="-mt-4 mb-7 flex flex-wrap items-center justify-end gap-x-4 gap-y-2">
        <FormAlert message={errorKey && t(errorKey)} />
        <SaveButton
          texts={{ save: "profile.save", saving: "profile.saving", saved: "profile.saved" }}
          {...{ isChanged, isSaving, isSaved, waitSeconds }}
        />
      </div>
    </form>
  );
}

/**
 * The address is plain text without a control, and save does not send it, as the form's schema has
 * no such field. The badge names both states, verified or not, and the tick is added for the first
 * alone.
 */
function EmailAddress({ profile: { email, email_verified } }: { profile: Profile }) {
  const { t } = useTranslation("settings");
  return (
    <span className="flex w-full flex-wrap items-center justify-between gap-x-2 gap-y-1 md:w-72 md:ps-3">
      <ForeignText className="min-w-0 text-muted text-sm">{email}</ForeignText>
      <Badge variant="secondary">
        {email_verified && <Check aria-hidden />}
        {t(email_verified ? "profile.emailVerified" : "profile.emailUnverified")}
      </Badge>
    </span>
  );
}
