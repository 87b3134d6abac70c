/*
 * Sets a new password for the holder of a reset link and then leads to sign-in. The token is no
 * part of the form: it is read from the pending one at submit and sent along with the password. A
 * failure goes through classifyResetFailure and ends as a dead link, a message at the password
 * field or a refusal of the form.
 */
import { useNavigate } from "@tanstack/react-router";
import { usePasswordReset } from "~/client/api/auth";
import { signOutEverywhereOnce } from "~/client/api/session/sign-out";
import { clearPendingResetToken, pendingResetToken } from "~/client/api/session/start-address";
import { authRoutes } from "~/client/base/paths";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { resetPasswordFormSchema } from "~/client/shared/account-forms";
import { useSubmission } from "~/client/shared/use-submission";
import { useSchemaForm } from "~/client/ui/schema-form";
import { AuthCard } from "../auth-card";
import { AuthForm } from "../card/auth-form";
import { AuthLink } from "../card/auth-links";
import { NewPasswordFields } from "../fields/new-password-fields";
import { classifyResetFailure, type DeadLinkStatus } from "./reset-failure";

interface NewPasswordCardProps {
  /** The link that led here turned out to be past use. */
  onDeadLink: (status: DeadLinkStatus) => void;
}

export function NewPasswordCard({ onDeadLink }: NewPasswordCardProps) {
  const { t } = useTranslation("auth");
  const { form, submit, errorKey, waitSeconds } = useNewPassword(onDeadLink);
  return (
    <AuthCard title={t("resetPassword.title")} subtitle={t("resetPassword.subtitle")}>
      <AuthForm
        onSubmit={submit}
        isPending={form.formState.isSubmitting}
        refusal={errorKey && t(errorKey)}
        waitSeconds={waitSeconds}
        submitLabel={t("resetPassword.submit")}
        pendingLabel={t("resetPassword.submitPending")}
      >
        <NewPasswordFields texts="resetPassword" register={form.register} errors={form.formState.errors} />
      </AuthForm>
      <p className="text-center text-sm">
        <AuthLink to={authRoutes.login}>{t("resetPassword.backToLoginLink")}</AuthLink>
      </p>
    </AuthCard>
  );
}

function useNewPassword(onDeadLink: NewPasswordCardProps["onDeadLink"]) {
  const navigate = useNavigate();
  const form = useSchemaForm(resetPasswordFormSchema, {
    defaultValues: { password: "", confirmPassword: "" },
  });
  // The variables hold token and password, so the finished mutation isn't kept in the cache once
  // it is unobserved.
  const { mutateAsync } = usePasswordReset({ mutation: { gcTime: 0 } });
  const { submit, errorKey, waitSeconds } = useSubmission(mutateAsync, leaveForSignIn, refusalText);

  async function leaveForSignIn(): Promise<void> {
    // Comes before the awaited sign-out, so the spent token is gone even if that fails.
    clearPendingResetToken();
    const { storage, revocation } = await signOutEverywhereOnce({ keepsLanguage: true });
    // The password has been changed by now, so a failed cleanup alters the notice but doesn't stop
    // the navigation: cleared storage with a failed revocation still leads to sign-in, with
    // "password-reset-cleanup-failed".
    const isLeft = storage !== "failed" && revocation !== "failed";
    const notice = isLeft ? "password-reset" : "password-reset-cleanup-failed";
    await navigate({ to: authRoutes.login, search: { notice } });
  }

  function refusalText(error: unknown): TextKey | null {
    const failure = classifyResetFailure(error);
    if (failure.kind === "retryable") return failure.messageKey;
    if (failure.kind === "terminal") onDeadLink(failure.status);
    else form.setError("password", { type: "server", message: failure.messageKey }, { shouldFocus: true });
    // Null leaves the form's refusal empty, as the failure has already been reported by onDeadLink
    // or at the field.
    return null;
  }

  return {
    form,
    submit: form.handleSubmit(({ password }) => {
      // Read at submit, not at render, so the token pending at that moment counts. Without one no
      // request is made and the link is reported as invalid.
      const token = pendingResetToken();
      // Returning the promise keeps isSubmitting true until the request and the way to sign-in are
      // through. The repeated password isn't sent.
      return token === null ? onDeadLink("invalid") : submit({ token, new_password: password });
    }),
    errorKey,
    waitSeconds,
  };
}
