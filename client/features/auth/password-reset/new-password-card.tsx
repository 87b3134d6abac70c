import { useNavigate } from "@tanstack/react-router";
import { useState } from "react";
import { resetPasswordFormSchema } from "~/client/api/account-forms";
import { usePasswordReset } from "~/client/api/auth";
import { isApiError, retryAtFromHeader } from "~/client/api/errors";
import { signOutEverywhereOnce } from "~/client/api/session/sign-out";
import { clearPendingResetToken, pendingResetToken } from "~/client/api/session/start-address";
import type { TextKey } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { useSchemaForm } from "~/client/ui/schema-form";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";
import { AuthCard } from "../card/auth-card";
import { AuthLink } from "../card/auth-links";
import { SubmitButton } from "../card/submit-button";
import { NewPasswordFields } from "../fields/new-password-fields";
import { authRoutes } from "../landing";
import { classifyResetFailure, type DeadLinkStatus } from "./reset-failure";

interface NewPasswordCardProps {
  /** The link that led here turned out to be past use. */
  onDeadLink: (status: DeadLinkStatus) => void;
}

export function NewPasswordCard({ onDeadLink }: NewPasswordCardProps) {
  const { t } = useTranslation("auth");
  const { form, submit, errorKey, waitSeconds } = useNewPassword(onDeadLink);
  const { errors, isSubmitting } = form.formState;
  return (
    <AuthCard title={t("resetPassword.title")} subtitle={t("resetPassword.subtitle")}>
      <form noValidate onSubmit={submit} className="flex flex-col gap-5">
        <NewPasswordFields texts="resetPassword" register={form.register} errors={errors} />
        <FormAlert message={errorKey && t(errorKey)} />
        <SubmitButton
          isPending={isSubmitting}
          pendingLabel={t("resetPassword.submitPending")}
          waitSeconds={waitSeconds}
        >
          {t("resetPassword.submit")}
        </SubmitButton>
      </form>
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
  const [errorKey, setErrorKey] = useState<TextKey | null>(null);
  const [retryAt, setRetryAt] = useState<number | null>(null);
  const waitSeconds = useSecondsLeft(retryAt);
  const reset = usePasswordReset({ mutation: { gcTime: 0 } });

  const submit = form.handleSubmit(async ({ password }) => {
    const token = pendingResetToken();
    if (token === null) {
      onDeadLink("invalid");
      return;
    }
    setErrorKey(null);
    setRetryAt(null);
    try {
      await reset.mutateAsync({ token, new_password: password });
    } catch (error) {
      refuse(error);
      return;
    }
    clearPendingResetToken();
    const { storage, revocation } = await signOutEverywhereOnce({ keepsLanguage: true });
    const isLeft = storage !== "failed" && revocation !== "failed";
    const notice = isLeft ? "password-reset" : "password-reset-cleanup-failed";
    await navigate({ to: authRoutes.login, search: { notice } });
  });

  function refuse(error: unknown): void {
    if (!isApiError(error)) {
      setErrorKey("errors:common.unexpected");
      return;
    }
    setRetryAt(retryAtFromHeader(error));
    const failure = classifyResetFailure(error);
    if (failure.kind === "terminal") onDeadLink(failure.status);
    else if (failure.kind === "retryable") setErrorKey(failure.messageKey);
    else form.setError("password", { type: "server", message: failure.messageKey }, { shouldFocus: true });
  }

  return { form, submit, errorKey, waitSeconds };
}
