/*
 * Leads a new account through its name and then on to AboutStep, both under the same route. The
 * result of the name mutation is the switch between them: as soon as the server has answered with
 * the saved profile, the form gives way. Somebody who signed in with the wrong account can sign
 * out from the form.
 */
import { getRouteApi } from "@tanstack/react-router";
import { useUpdateMe } from "~/client/api/me";
import { authRoutes } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { displayNameSchema } from "~/client/shared/account-forms";
import { atField, useSubmission } from "~/client/shared/use-submission";
import { Button } from "~/client/ui/button";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { AuthCard } from "./auth-card";
import { AuthForm } from "./card/auth-form";
import { AboutStep } from "./profile/about-step";
import { StepDots } from "./profile/step-dots";
import { ProtectedBoundary } from "./protected-boundary";
import { useSignOut } from "./use-sign-out";

const route = getRouteApi(authRoutes.name);

export function NameScreen() {
  const { sessionHydration } = route.useRouteContext();
  return (
    <ProtectedBoundary sessionHydration={sessionHydration}>
      <NameStep />
    </ProtectedBoundary>
  );
}

/** Asks a new account for its name and then, with the name saved, for language and time zone. */
function NameStep() {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const form = useSchemaForm(displayNameSchema, { defaultValues: { displayName: "" } });
  // Undefined until the first save succeeds. It lives in this component's mutation and not in the
  // address, so a reload starts without it.
  const { mutateAsync, data: saved } = useUpdateMe();
  // No success callback is needed, because the saved data alone brings up the next step. The API
  // says display_name where the form says displayName; the map at the end carries a server error
  // over to the right input.
  const { submit, errorKey, waitSeconds } = useSubmission(
    ({ displayName }: { displayName: string }) => mutateAsync({ display_name: displayName }),
    undefined,
    atField(form.setError, { display_name: "displayName" }),
  );
  // Asks the sign-out to leave the chosen language as it is, for whoever signs in here next.
  const { signOut } = useSignOut({ keepsLanguage: true });
  // The saved profile is handed on directly, so the next step needn't wait for another fetch.
  if (saved) return <AboutStep profile={saved} />;
  return (
    <AuthCard title={t("name.title")} subtitle={t("name.subtitle")}>
      <StepDots current={2} total={4} />
      <AuthForm
        onSubmit={form.handleSubmit(submit)}
        isPending={form.formState.isSubmitting}
        refusal={errorKey && t(errorKey)}
        waitSeconds={waitSeconds}
        submitLabel={t("name.submit")}
        pendingLabel={t("name.submitPending")}
      >
        <LabelledTextField
          label={t("name.nameLabel")}
          placeholder={t("name.namePlaceholder")}
          autoComplete="name"
          required
          error={messageOf(form.formState.errors.displayName)}
          registration={form.register("displayName")}
        />
      </AuthForm>
      <Button variant="link" className="h-auto self-center p-0" onClick={signOut}>
        {t("name.useDifferentAccount")}
      </Button>
    </AuthCard>
  );
}
