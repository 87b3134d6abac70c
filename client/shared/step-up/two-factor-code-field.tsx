/*
 * Draws the one field for a second-factor code, as a row of digits or as a plain text field
 * depending on the kind. Both are bound to the same "code" value of the caller's form and share
 * the error, its key and the read-only state. The form and the count of attempts belong to the
 * caller.
 */
import { useEffect } from "react";
import { type UseFormReturn, useFormState } from "react-hook-form";
import { useTranslation } from "~/client/i18n/use-translation";
import { latinInputClass } from "~/client/ui/input";
import { LabelledTextField } from "~/client/ui/labelled-text-field";
import { OtpCodeField } from "~/client/ui/otp-code-field";
import { useFieldMessages } from "~/client/ui/schema-form";
import {
  RECOVERY_CODE_INPUT_MAX,
  RECOVERY_CODE_LENGTH,
  TOTP_CODE_LENGTH,
  type TwoFactorForm,
  type TwoFactorKind,
} from "./two-factor";

interface TwoFactorCodeFieldProps {
  form: UseFormReturn<TwoFactorForm, unknown, TwoFactorForm>;
  kind: TwoFactorKind;
  readOnly: boolean;
  /** Why the service took the last code for wrong. */
  refusal?: string | null;
  attempt: number;
  onComplete?: () => void;
  /** Each kind has a field of its own, which takes the focus when it shows. */
  takesFocus: boolean;
}

export function TwoFactorCodeField({
  form,
  kind,
  readOnly,
  refusal,
  attempt,
  onComplete,
  takesFocus,
}: TwoFactorCodeFieldProps) {
  const { t } = useTranslation("auth");
  const { control, register, setFocus } = form;
  const { errors } = useFormState({ control });
  // The length fills in the messages: 6 for an authenticator's code, 16 for a recovery code.
  const messageOf = useFieldMessages({ length: kind === "totp" ? TOTP_CODE_LENGTH : RECOVERY_CODE_LENGTH });
  // The form's own complaint comes before the refusal of the service, which shows only while the
  // typed code has no error of its own.
  const shared = { error: messageOf(errors.code) ?? refusal, errorKey: attempt, readOnly };

  // biome-ignore lint/correctness/useExhaustiveDependencies: the field is another one with each kind
  useEffect(() => {
    // Runs again when the kind changes, since the newly drawn field would otherwise be left
    // without focus. A caller that passes false has to place the focus itself.
    if (takesFocus) setFocus("code");
  }, [kind, takesFocus, setFocus]);

  if (kind === "totp") {
    return (
      <OtpCodeField
        control={control}
        name="code"
        length={TOTP_CODE_LENGTH}
        controlSize="lg"
        label={t("twoFactor.codeLabel")}
        onComplete={onComplete}
        {...shared}
      />
    );
  }
  return (
    <LabelledTextField
      label={t("twoFactor.recoveryLabel")}
      placeholder={t("twoFactor.recoveryPlaceholder")}
      registration={register("code")}
      autoComplete="off"
      autoCapitalize="none"
      spellCheck={false}
      maxLength={RECOVERY_CODE_INPUT_MAX}
      className={latinInputClass}
      {...shared}
    />
  );
}
