import { useNavigate } from "@tanstack/react-router";
import { Controller } from "react-hook-form";
import { profileCompletionSchema } from "~/client/api/account-forms";
import { errorMessageKey } from "~/client/api/error-texts";
import { type Profile, useUpdateMe } from "~/client/api/me";
import { browserTimeZone } from "~/client/api/time-zones";
import { showLanguage } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { LanguageField } from "~/client/shared/language-field";
import { TimeZoneField } from "~/client/shared/time-zone-field";
import { isSupportedLocale, LanguageStore } from "~/client/stores/language";
import { FormAlert } from "~/client/ui/alert";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { AuthCard } from "../card/auth-card";
import { SubmitButton } from "../card/submit-button";
import { homeRoute } from "../landing";
import { StepDots } from "./step-dots";

export function AboutStep({ profile }: { profile: Profile }) {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const { form, onSubmit, error, isSubmitting } = useProfileCompletionForm(profile);
  return (
    <AuthCard title={t("about.title", { name: profile.display_name ?? "" })} subtitle={t("about.subtitle")}>
      <StepDots current={3} total={4} />
      <form noValidate onSubmit={onSubmit} className="flex flex-col gap-5">
        <Controller
          control={form.control}
          name="language"
          render={({ field }) => <LanguageField value={field.value} onChange={field.onChange} />}
        />
        <Controller
          control={form.control}
          name="timezone"
          render={({ field, fieldState }) => (
            <TimeZoneField
              value={field.value}
              onChange={field.onChange}
              onBlur={field.onBlur}
              error={messageOf(fieldState.error)}
            />
          )}
        />
        <FormAlert message={error && t(errorMessageKey(error))} />
        <SubmitButton isPending={isSubmitting} pendingLabel={t("about.submitPending")}>
          {t("about.submit")}
        </SubmitButton>
      </form>
    </AuthCard>
  );
}

function useProfileCompletionForm({ language, timezone }: Profile) {
  const navigate = useNavigate();
  const { mutateAsync, error } = useUpdateMe();
  const form = useSchemaForm(profileCompletionSchema, {
    defaultValues: {
      language: isSupportedLocale(language) ? language : LanguageStore.getState().language,
      timezone: !timezone || timezone === "UTC" ? browserTimeZone() : timezone,
    },
  });
  const onSubmit = form.handleSubmit(async (values) => {
    const isSaved = await mutateAsync(values).then(
      () => true,
      () => false,
    );
    if (!isSaved) return;
    LanguageStore.getState().setLanguage(values.language);
    await showLanguage(values.language);
    await navigate({ to: homeRoute(), search: { onboard: "sources" } });
  });
  return { form, onSubmit, error, isSubmitting: form.formState.isSubmitting };
}
