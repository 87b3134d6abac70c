import { useState } from "react";
import { forgotPasswordSchema } from "~/client/api/account-forms";
import { usePasswordForgot } from "~/client/api/auth";
import { errorMessageKey } from "~/client/api/error-texts";
import { isAccountNotFoundError, retryAtFromHeader } from "~/client/api/errors";
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import { FormAlert } from "~/client/ui/alert";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";
import { AuthCard } from "./card/auth-card";
import { AuthBackLink, AuthLink } from "./card/auth-links";
import { SubmitButton } from "./card/submit-button";
import { EmailField } from "./fields/email-field";
import { authRoutes } from "./landing";
import { ResetLinkSentCard } from "./password-reset/reset-link-sent-card";

export function ForgotPasswordScreen() {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const form = useSchemaForm(forgotPasswordSchema, { defaultValues: { email: "" } });
  const { errors, isSubmitting } = form.formState;
  const [sentTo, setSentTo] = useState<string | null>(null);
  const [retryAt, setRetryAt] = useState<number | null>(null);
  const waitSeconds = useSecondsLeft(retryAt);
  const request = usePasswordForgot();

  const submit = form.handleSubmit(async ({ email }) => {
    setRetryAt(null);
    try {
      await request.mutateAsync({ email, platform: isDesktopShell() ? "app" : "web" });
    } catch (error) {
      // Nobody learns here which addresses have an account.
      if (!isAccountNotFoundError(error)) {
        setRetryAt(retryAtFromHeader(error));
        return;
      }
    }
    setSentTo(email);
  });

  function startAgain(): void {
    request.reset();
    setSentTo(null);
  }

  if (sentTo !== null) return <ResetLinkSentCard email={sentTo} onSendAgain={startAgain} />;
  return (
    <AuthCard
      title={t("forgotPassword.title")}
      subtitle={t("forgotPassword.subtitle")}
      backLink={<AuthBackLink to={authRoutes.login} label={t("forgotPassword.backToLoginLink")} />}
    >
      <form noValidate onSubmit={submit} className="flex flex-col gap-5">
        <EmailField
          label={t("forgotPassword.emailLabel")}
          placeholder={t("forgotPassword.emailPlaceholder")}
          error={messageOf(errors.email)}
          registration={form.register("email")}
        />
        <FormAlert message={request.error && t(errorMessageKey(request.error))} />
        <SubmitButton
          isPending={isSubmitting}
          pendingLabel={t("forgotPassword.submitPending")}
          waitSeconds={waitSeconds}
        >
          {t("forgotPassword.submit")}
        </SubmitButton>
      </form>
      <p className="text-center text-muted text-sm">
        {t("forgotPassword.rememberedPrompt")}{" "}
        <AuthLink to={authRoutes.login}>{t("forgotPassword.rememberedLink")}</AuthLink>
      </p>
    </AuthCard>
  );
}
