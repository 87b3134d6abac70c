/*
 * Takes the mailed code, sends it and shows why it was refused. A failure passes through
 * refusalText, which raises the notice and returns a text key; that key then decides where the
 * message stands and whether the field is emptied. Nothing here navigates after success, which
 * just dismisses the notice. Asking for another mail replaces the whole form.
 */
import { useEffect, useState } from "react";
import { useEmailVerify } from "~/client/api/auth";
import { parkedVerificationCode } from "~/client/api/session/start-address";
import { toast } from "~/client/base/toast";
import type { TextKey } from "~/client/i18n/catalogue";
import { translate } from "~/client/i18n/i18n";
import { useTranslation } from "~/client/i18n/use-translation";
import { verificationCodeSchema } from "~/client/shared/account-forms";
import { useSubmission } from "~/client/shared/use-submission";
import { OtpCodeField } from "~/client/ui/otp-code-field";
import { useFieldMessages, useSchemaForm } from "~/client/ui/schema-form";
import { AuthForm } from "../card/auth-form";
import { ResendCodeButton, verificationNotice } from "./resend-code-button";
import { classifyVerifyFailure, VERIFY_FAILURE_TEXTS } from "./verify-failure";

const codeLength = 6;

export function VerificationCodeForm() {
  // Serves as the key of CodeForm: a resend takes it from 0 to 1, and React mounts a new form
  // without the typed code and errors of the old one.
  const [mailedAgain, setMailedAgain] = useState(0);
  return (
    <>
      <CodeForm key={mailedAgain} />
      <ResendCodeButton onSent={() => setMailedAgain((count) => count + 1)} />
    </>
  );
}

function CodeForm() {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages();
  const { form, submit, errorKey, waitSeconds } = useVerificationCode();
  const { errors, isSubmitting } = form.formState;
  const message = errorKey && t(errorKey);
  // A refusal of the code itself is shown at the field, others such as being offline go to the
  // form's refusal, so no message appears twice.
  const isRefusedCode = errorKey !== null && refusedCodes.includes(errorKey);
  return (
    <AuthForm
      onSubmit={form.handleSubmit(submit)}
      isPending={isSubmitting}
      refusal={isRefusedCode ? null : message}
      waitSeconds={waitSeconds}
      submitLabel={t("verifyEmail.submit")}
      pendingLabel={t("verifyEmail.submitPending")}
    >
      <OtpCodeField
        control={form.control}
        name="code"
        length={codeLength}
        controlSize="lg"
        label={t("verifyEmail.codeLabel")}
        readOnly={isSubmitting}
        error={messageOf(errors.code) ?? (isRefusedCode ? message : null)}
      />
    </AuthForm>
  );
}

const { invalid, expired, used } = VERIFY_FAILURE_TEXTS;
/**
 * A used code belongs here but not in the list below, so its message stands at the field while the
 * typed digits stay.
 */
const refusedCodes: readonly TextKey[] = [invalid, expired, used];
/** After these another code has to be typed. */
const clearingRefusals: readonly TextKey[] = [invalid, expired];

const dismissNotice = () => toast.dismiss(verificationNotice);

function useVerificationCode() {
  const form = useSchemaForm(verificationCodeSchema, {
    defaultValues: { code: parkedVerificationCode() ?? "" },
    check: "first-submit",
  });
  // The mutation's variables hold the code; with gcTime 0 they leave the cache once nothing
  // observes the mutation.
  const { mutateAsync } = useEmailVerify({ mutation: { gcTime: 0 } });
  const submission = useSubmission(mutateAsync, dismissNotice, refusalText);
  const { errorKey } = submission;

  function refusalText(error: unknown): TextKey {
    const key = VERIFY_FAILURE_TEXTS[classifyVerifyFailure(error)];
    // Shares its id with the resend notice, so a refusal takes the place of "sent" instead of
    // piling up beside it.
    toast.error(translate(key), { id: verificationNotice });
    return key;
  }

  const { reset, setFocus } = form;
  useEffect(() => setFocus("code"), [setFocus]);
  // Only a form whose sending is over can be made new, and only a new one lets the next code be typed in peace.
  useEffect(() => {
    if (!errorKey) return;
    setFocus("code");
    // An expired code is wiped for the next one; after a network error it stays, ready to be sent
    // again.
    if (clearingRefusals.includes(errorKey)) reset({ code: "" });
  }, [errorKey, reset, setFocus]);

  return { form, ...submission };
}
