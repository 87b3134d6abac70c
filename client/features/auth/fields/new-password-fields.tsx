/*
 * Renders the two inputs of a new password for the signup and the reset form. The caller owns the
 * form and passes in its register function and errors, while the fields bind themselves under
 * fixed names.
 */
import type { UseFormRegisterReturn } from "react-hook-form";
import { useTranslation } from "~/client/i18n/use-translation";
import { passwordMaxLength, passwordMinLength } from "~/client/shared/account-forms";
import { PasswordField } from "~/client/ui/password-field";
import { useFieldMessages } from "~/client/ui/schema-form";

/**
 * Fills in both the error messages and the first placeholder, so the two name the same limits.
 */
const passwordLengthBounds = { min: passwordMinLength, max: passwordMaxLength };

type FieldName = "password" | "confirmPassword";

interface NewPasswordFieldsProps {
  /** The form whose texts they show. */
  texts: "signup" | "resetPassword";
  /**
   * Fields named in deps are validated again when the registered one changes. The list stays empty
   * while the second field has no message, so typing the first password doesn't fault a repetition
   * that is still to come.
   */
  register: (name: FieldName, options?: { deps: FieldName[] }) => UseFormRegisterReturn;
  errors: Partial<Record<FieldName, { message?: string }>>;
}

/** A new password, typed twice. */
export function NewPasswordFields({ texts, register, errors }: NewPasswordFieldsProps) {
  const { t } = useTranslation("auth");
  const messageOf = useFieldMessages(passwordLengthBounds);
  // A message of the second field is about the first one, too, so it goes once that is mended.
  const deps: FieldName[] = errors.confirmPassword ? ["confirmPassword"] : [];
  return (
    <>
      <PasswordField
        label={t(`${texts}.passwordLabel`)}
        placeholder={t(`${texts}.passwordPlaceholder`, passwordLengthBounds)}
        autoComplete="new-password"
        required
        error={messageOf(errors.password)}
        registration={register("password", { deps })}
      />
      <PasswordField
        label={t(`${texts}.confirmPasswordLabel`)}
        placeholder={t(`${texts}.confirmPasswordPlaceholder`)}
        autoComplete="new-password"
        required
        error={messageOf(errors.confirmPassword)}
        registration={register("confirmPassword")}
      />
    </>
  );
}
