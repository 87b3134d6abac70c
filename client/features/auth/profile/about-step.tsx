/*
 * Lets the user choose a language and a time zone as the third of four set-up steps. The hook at
 * the end builds the form from the saved profile, sends the choice and returns the form together
 * with the state of the submission; the component lays these out. After a successful save the
 * language is switched first, and then the home route opens with its onboard search value set.
 */
import { useNavigate } from "@tanstack/react-router";
import { Controller } from "react-hook-form";
import type { z } from "zod";
import { type Profile, useUpdateMe } from "~/client/api/me";
import { isSupportedLocale, LanguageStore } from "~/client/base/language";
import { browserTimeZone } from "~/client/base/time-zones";
import { showLanguage } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { profileCompletionSchema } from "~/client/shared/account-forms";
import { LanguageSelect } from "~/client/shared/language-select";
import { TimeZoneSelect } from "~/client/shared/time-zone-select";
import { atField, useSubmission } from "~/client/shared/use-submission";
import { LabelledField } from "~/client/ui/labelled-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { AuthCard } from "../auth-card";
import { AuthForm } from "../card/auth-form";
import { homeRoute } from "../landing";
import { StepDots } from "./step-dots";

export function AboutStep({ profile }: { profile: Profile }) {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const titleFocusRef = useAutoFocusRef<HTMLHeadingElement>();
  // The profile supplies the form's starting values. The submit function returned here still has
  // to go through form.handleSubmit, which validates the fields before the choice is sent.
  const { form, submit, errorKey, waitSeconds } = useProfileCompletionForm(profile);
  // The dots say 3 of 4 and NameStep says 2 of 4. Both numbers are written by hand, so adding or
  // removing a step means changing them in each place. A profile without a display name gives the
  // title an empty string.
  return (
    <AuthCard
      title={t("about.title", { name: profile.display_name ?? "" })}
      subtitle={t("about.subtitle")}
      titleFocusRef={titleFocusRef}
    >
      <StepDots current={3} total={4} />
      <AuthForm
        onSubmit={form.handleSubmit(submit)}
        isPending={form.formState.isSubmitting}
        refusal={errorKey && t(errorKey)}
        waitSeconds={waitSeconds}
        submitLabel={t("about.submit")}
        pendingLabel={t("about.submitPending")}
      >
        <Controller
          control={form.control}
          name="language"
          render={({ field: { value, onChange } }) => (
            <LabelledField label={t("about.languageLabel")}>
              {(control) => (
                <LanguageSelect {...control} value={value} onChange={onChange} size="lg" className="w-full" />
              )}
            </LabelledField>
          )}
        />
        <Controller
          control={form.control}
          name="timezone"
          render={({ field: { value, onChange, onBlur }, fieldState }) => (
            <LabelledField label={t("about.timezoneLabel")} error={messageOf(fieldState.error)}>
              {(control) => (
                <TimeZoneSelect
                  {...control}
                  value={value}
                  onChange={onChange}
                  onBlur={onBlur}
                  texts={{
                    label: t("about.timezoneLabel"),
                    searchPlaceholder: t("about.timezoneSearchPlaceholder"),
                    empty: t("about.timezoneEmpty"),
                  }}
                  size="lg"
                  className="w-full"
                />
              )}
            </LabelledField>
          )}
        />
      </AuthForm>
    </AuthCard>
  );
}

function useProfileCompletionForm({ language, timezone }: Profile) {
  const navigate = useNavigate();
  // A stored language that the client does not support gives way to the one in LanguageStore. A
  // missing or empty time zone and "UTC" all count as not chosen, so the browser's zone is
  // proposed instead: "UTC" in a browser set to Europe/Berlin starts as Europe/Berlin, while a
  // stored Asia/Tokyo stays. These are starting values, and nothing is saved before the form is
  // submitted.
  const form = useSchemaForm(profileCompletionSchema, {
    defaultValues: {
      language: isSupportedLocale(language) ? language : LanguageStore.getState().language,
      timezone: !timezone || timezone === "UTC" ? browserTimeZone() : timezone,
    },
  });
  const { mutateAsync } = useUpdateMe();
  // The choice goes out just as the form holds it, so the field names of the schema are also those
  // of the update request. The last argument ties an error about the time zone to the field of
  // that name, where messageOf shows it; the language field has no place for a message.
  const submission = useSubmission(
    (choice: z.infer<typeof profileCompletionSchema>) => mutateAsync(choice),
    async (_, { language }) => {
      LanguageStore.getState().setLanguage(language);
      // Awaited before the navigation, so that leaving this step waits for the change of language
      // to finish.
      await showLanguage(language);
      await navigate({ to: homeRoute(), search: { onboard: "sources" } });
    },
    atField(form.setError, { timezone: "timezone" }),
  );

  return { form, ...submission };
}
