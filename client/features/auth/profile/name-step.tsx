/*
 * Saves the display name and moves on to the next step without a change of route. The update's
 * result doubles as the switch: while there is none the name form is shown, and once a profile has
 * come back AboutStep takes its place and receives that profile. A failed save leaves the form
 * standing with a message. The link below the form gives up this account and leads to the sign-in
 * page.
 */
import { useNavigate } from "@tanstack/react-router";
import { displayNameSchema } from "~/client/api/account-forms";
import { errorMessageKey } from "~/client/api/error-texts";
import { useUpdateMe } from "~/client/api/me";
import { signOutEverywhereOnce } from "~/client/api/session/sign-out";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { AuthCard } from "../card/auth-card";
import { SubmitButton } from "../card/submit-button";
import { authRoutes } from "../landing";
import { AboutStep } from "./about-step";
import { StepDots } from "./step-dots";

/** Asks a new account for its name and then, with the name saved, for language and time zone. */
export function NameStep() {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const { form, onSubmit, error, saved, isSubmitting } = useNameStep();
  const leaveAccount = useDifferentAccount();
  // Has to stay below the hooks above. React needs the same hooks in the same order on each
  // render, and this return begins to apply in the middle of the component's life.
  if (saved) return <AboutStep profile={saved} />;
  return (
    <AuthCard title={t("name.title")} subtitle={t("name.subtitle")}>
      <StepDots current={2} total={4} />
      <form noValidate onSubmit={onSubmit} className="flex flex-col gap-5">
        <LabelledTextField
          label={t("name.nameLabel")}
          placeholder={t("name.namePlaceholder")}
          autoComplete="name"
          required
          error={messageOf(form.formState.errors.displayName)}
          registration={form.register("displayName")}
        />
        <FormAlert message={error && t(errorMessageKey(error))} />
        <SubmitButton isPending={isSubmitting} pendingLabel={t("name.submitPending")}>
          {t("name.submit")}
        </SubmitButton>
      </form>
      <Button type="button" variant="link" className="h-auto self-center p-0" onClick={leaveAccount}>
        {t("name.useDifferentAccount")}
      </Button>
    </AuthCard>
  );
}

function useNameStep() {
  const form = useSchemaForm(displayNameSchema, { defaultValues: { displayName: "" } });
  const { mutateAsync, data, error } = useUpdateMe();
  // Awaiting the request keeps isSubmitting true until the answer is in, which holds the button in
  // its pending state.
  const onSubmit = form.handleSubmit(async ({ displayName }) => {
    await mutateAsync({ display_name: displayName }).catch(shownByForm);
  });
  return { form, onSubmit, error, saved: data, isSubmitting: form.formState.isSubmitting };
}

/**
 * Drops the rejection of mutateAsync, since the same failure is also returned as error and shown
 * in the alert. Without it the submit handler itself would reject, with nobody to catch it.
 */
const shownByForm = () => undefined;

function useDifferentAccount(): () => void {
  const navigate = useNavigate();
  // Neither call is awaited, so the sign-in page opens while the sign-out may still be running;
  // signInWithPassword calls awaitSignOut before it sends anything. Replacing the history entry
  // keeps the Back button from returning to this step.
  return () => {
    void signOutEverywhereOnce({ keepsLanguage: true });
    void navigate({ to: authRoutes.login, replace: true });
  };
}
