import { useEffect, useState } from "react";
import { toast } from "sonner";
import { verificationCodeSchema } from "~/client/api/account-forms";
import { useEmailResend, useEmailVerify } from "~/client/api/auth";
import { isAbortError, retryAtFromHeader } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { clearParkedVerificationCode, parkedVerificationCode } from "~/client/api/session/start-address";
import { translate } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { OtpCodeField } from "~/client/ui/otp-code-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { useSecondsLeft } from "~/client/ui/use-seconds-left";
import { SubmitButton } from "../card/submit-button";
import { ResendCodeButton } from "./resend-code-button";
import { noteVerifiedEmail } from "./use-verified-profile";
import { classifyVerifyFailure, VERIFY_FAILURE_TEXTS, type VerifyFailure } from "./verify-failure";

const codeLength = 6;
const RESEND_COOLDOWN_MS = 60_000;
const verificationNotice = "email-verification";

export function VerificationCodeForm() {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const { form, submit, failure, attempt, waitSeconds, resend } = useVerificationCode();
  const { errors, isSubmitting } = form.formState;
  const message = failure && t(VERIFY_FAILURE_TEXTS[failure.status]);
  const isRefusedCode = failure !== null && refusedCodes.includes(failure.status);
  return (
    <>
      <form noValidate onSubmit={submit} className="flex flex-col gap-5">
        <OtpCodeField
          control={form.control}
          name="code"
          length={codeLength}
          controlSize="lg"
          label={t("verifyEmail.codeLabel")}
          readOnly={isSubmitting}
          error={messageOf(errors.code) ?? (isRefusedCode ? message : null)}
          errorKey={attempt}
        />
        <FormAlert key={attempt} message={isRefusedCode ? null : message} />
        <SubmitButton
          isPending={isSubmitting}
          pendingLabel={t("verifyEmail.submitPending")}
          waitSeconds={waitSeconds}
        >
          {t("verifyEmail.submit")}
        </SubmitButton>
      </form>
      <ResendCodeButton {...resend} />
    </>
  );
}

const refusedCodes: readonly VerifyFailure["status"][] = ["invalid", "expired", "used"];
/** After these another code has to be typed. */
const clearingFailures: readonly VerifyFailure["status"][] = ["invalid", "expired"];

function useVerificationCode() {
  const form = useSchemaForm(verificationCodeSchema, {
    defaultValues: { code: parkedVerificationCode() ?? "" },
    check: "first-submit",
  });
  const [lastFailure, setLastFailure] = useState<VerifyFailure | null>(null);
  const [attempt, setAttempt] = useState(0);
  const [resendAt, setResendAt] = useState<number | null>(null);
  const verification = useEmailVerify({ mutation: { gcTime: 0 } });
  const resending = useEmailResend();

  const retryAt = lastFailure?.status === "rate-limited" ? lastFailure.cooldownEndsAt : null;
  const waitSeconds = useSecondsLeft(retryAt);

  const { reset, setFocus } = form;
  useEffect(() => setFocus("code"), [setFocus]);

  async function verify({ code }: { code: string }): Promise<void> {
    setLastFailure(null);
    toast.dismiss(verificationNotice);
    try {
      await verification.mutateAsync({ code });
    } catch (error) {
      if (!isAbortError(error)) refuse(classifyVerifyFailure(error));
      return;
    }
    noteVerifiedEmail();
  }

  function refuse(failure: VerifyFailure): void {
    setLastFailure(failure);
    setAttempt((count) => count + 1);
    toast.error(translate(VERIFY_FAILURE_TEXTS[failure.status]), { id: verificationNotice });
  }

  // Only a form whose sending is over can be made new, and only a new one lets the next code be typed in peace.
  useEffect(() => {
    if (!lastFailure) return;
    setFocus("code");
    if (clearingFailures.includes(lastFailure.status)) reset({ code: "" });
  }, [lastFailure, reset, setFocus]);

  async function sendAgain(): Promise<void> {
    try {
      await resending.mutateAsync();
    } catch (error) {
      setResendAt(retryAtFromHeader(error));
      await showFailure(error);
      return;
    }
    setResendAt(Date.now() + RESEND_COOLDOWN_MS);
    setLastFailure(null);
    clearParkedVerificationCode();
    // In this order: the form finds its fields again only with the next render.
    setFocus("code");
    reset({ code: "" });
    toast.success(translate("auth:verifyEmail.sentDescription"), { id: verificationNotice });
  }

  return {
    form,
    submit: form.handleSubmit(verify),
    failure: retryAt !== null && waitSeconds === 0 ? null : lastFailure,
    attempt,
    waitSeconds,
    resend: {
      cooldownEndsAt: resendAt,
      isResending: resending.isPending,
      onResend: () => void sendAgain(),
    },
  };
}
