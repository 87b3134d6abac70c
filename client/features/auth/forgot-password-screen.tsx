/*
 * Asks for an address and has a reset link mailed to it. The submitted address is kept in sentTo,
 * which switches the screen from the form to the card that confirms the mail. An address without
 * an account takes the same path as a known one, so the screen answers both alike.
 */
import { useState } from "react";
import { usePasswordForgot } from "~/client/api/auth";
import { isAccountNotFoundError } from "~/client/api/errors";
import { authRoutes } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import { forgotPasswordSchema } from "~/client/shared/account-forms";
import { atField, useSubmission } from "~/client/shared/use-submission";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { AuthCard } from "./auth-card";
import { AuthForm } from "./card/auth-form";
import { AuthBackLink, AuthLink } from "./card/auth-links";
import { EmailField } from "./fields/email-field";
import { ResetLinkSentCard } from "./password-reset/reset-link-sent-card";

export function ForgotPasswordScreen() {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const form = useSchemaForm(forgotPasswordSchema, { defaultValues: { email: "" } });
  // Null shows the form, an address shows the card; sending again sets it back to null.
  const [sentTo, setSentTo] = useState<string | null>(null);
  const { mutateAsync } = usePasswordForgot();
  // The catch belongs inside the submitted function: there it turns the unknown account into a
  // success before useSubmission sees an error. The platform tells the server whether the request
  // came from the desktop app or from the web. A complaint about the email field is meant for the
  // input of that name.
  const { submit, errorKey, waitSeconds } = useSubmission(
    ({ email }: { email: string }) =>
      mutateAsync({ email, platform: isDesktopShell() ? "app" : "web" }).catch(hideUnknownAccount),
    (_, { email }) => setSentTo(email),
    atField(form.setError, { email: "email" }),
  );

  // Stands below the hooks, since React needs the same ones to run whichever of the two is shown.
  if (sentTo !== null) return <ResetLinkSentCard email={sentTo} onSendAgain={() => setSentTo(null)} />;
  return (
    <AuthCard
      title={t("forgotPassword.title")}
      subtitle={t("forgotPassword.subtitle")}
      backLink={<AuthBackLink to={authRoutes.login} label={t("forgotPassword.backToLoginLink")} />}
    >
      <AuthForm
        onSubmit={form.handleSubmit(submit)}
        isPending={form.formState.isSubmitting}
        refusal={errorKey && t(errorKey)}
        waitSeconds={waitSeconds}
        submitLabel={t("forgotPassword.submit")}
        pendingLabel={t("forgotPassword.submitPending")}
      >
        <EmailField
          label={t("forgotPassword.emailLabel")}
          placeholder={t("forgotPassword.emailPlaceholder")}
          error={messageOf(form.formState.errors.email)}
          registration={form.register("email")}
        />
      </AuthForm>
      <p className="text-center text-muted text-sm">
        {t("forgotPassword.rememberedPrompt")}{" "}
        <AuthLink to={authRoutes.login}>{t("forgotPassword.rememberedLink")}</AuthLink>
      </p>
    </AuthCard>
  );
}

/** Nobody learns here which addresses have an account. */
function hideUnknownAccount(error: unknown): void {
  // Returning without a throw resolves the promise, so the sent card appears. Other errors, such
  // as a lost connection, are thrown on and become the form's refusal.
  if (!isAccountNotFoundError(error)) throw error;
}
