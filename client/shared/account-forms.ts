import { z } from "zod";
import { verificationCodeValueSchema } from "~/client/api/session/start-address";
import { supportedLocales } from "~/client/base/language";
import { isKnownTimeZone } from "~/client/base/time-zones";
import type { TextKey } from "~/client/i18n/catalogue";

/*
 * The fields of the account forms. A message is a text key, and a field shows that of the first rule it breaks.
 */

export const passwordMinLength = 8;
export const passwordMaxLength = 256;
export const displayNameMaxLength = 100;

const message = (key: TextKey) => key;
const trimmedText = (missing: TextKey) => z.string().trim().min(1, message(missing));

export const emailFieldSchema = trimmedText("auth:validation.emailRequired").refine(
  (address) => z.email().safeParse(address).success,
  message("auth:validation.emailInvalid"),
);

/** Of a sign-in: an old password may be shorter than a new one has to be. */
export const passwordRequiredSchema = z.string().min(1, message("auth:validation.passwordRequired"));

export const newPasswordSchema = passwordRequiredSchema
  .min(passwordMinLength, message("auth:validation.passwordMin"))
  .max(passwordMaxLength, message("auth:validation.passwordMax"));

const confirmPasswordSchema = z.string().min(1, message("auth:validation.confirmPasswordRequired"));

export const acceptedTermsSchema = z
  .boolean()
  .refine((isAccepted) => isAccepted, message("auth:validation.termsRequired"));

/** Compares the two passwords of a form once every field by itself is in order. */
function withPasswordsMatch<Form extends { password: string; confirmPassword: string }>(
  form: z.ZodType<Form, Form>,
) {
  return form.refine(({ password, confirmPassword }) => password === confirmPassword, {
    error: message("auth:validation.passwordsMismatch"),
    path: ["confirmPassword"],
    when: ({ issues }) => issues.length === 0,
  });
}

export const forgotPasswordSchema = z.object({ email: emailFieldSchema });

export const resetPasswordFormSchema = withPasswordsMatch(
  z.object({ password: newPasswordSchema, confirmPassword: confirmPasswordSchema }),
);

export const passwordChangeSchema = withPasswordsMatch(
  z.object({
    currentPassword: passwordRequiredSchema,
    password: newPasswordSchema,
    confirmPassword: confirmPasswordSchema,
  }),
).refine(({ currentPassword, password }) => currentPassword !== password, {
  error: message("settings:security.passwordUnchanged"),
  path: ["password"],
  // Said as soon as the two are there, before the new one is typed again.
  when: () => true,
});

export const displayNameSchema = z.object({
  displayName: trimmedText("auth:validation.nameRequired").max(
    displayNameMaxLength,
    message("auth:validation.nameTooLong"),
  ),
});

export const profileCompletionSchema = z.object({
  language: z.enum(supportedLocales),
  timezone: z.string().refine(isKnownTimeZone, message("auth:validation.timezoneUnknown")),
});

export const inviteCodePattern = /^[A-Z]{8}$/;

/** The code as the service knows it, whatever case and separators it was typed or copied with. */
export function normalizeInviteCode(text: string): string {
  return text.replace(/[\s\p{Pd}]+/gu, "").toUpperCase();
}

const signUpFields = {
  email: emailFieldSchema,
  password: newPasswordSchema,
  confirmPassword: confirmPasswordSchema,
  acceptedTerms: acceptedTermsSchema,
};

export const inviteSignUpSchema = withPasswordsMatch(
  z.object({
    inviteCode: trimmedText("auth:validation.inviteRequired").refine(
      (text) => inviteCodePattern.test(normalizeInviteCode(text)),
      message("auth:validation.inviteInvalid"),
    ),
    ...signUpFields,
  }),
);

/** The same form where an invitation to a circle stands in for the code. */
export const circleInviteSignUpSchema = withPasswordsMatch(
  z.object({ inviteCode: z.string(), ...signUpFields }),
);

export const verificationCodeSchema = z.object({
  code: trimmedText("auth:validation.verificationCodeRequired").refine(
    (code) => verificationCodeValueSchema.safeParse(code).success,
    message("auth:validation.verificationCodeInvalid"),
  ),
});
