/*
 * Holds what the forms for second-factor codes have in common: lengths, validation, error codes
 * and the choice of texts. The schema picks its branch by kind, strips what people type around a
 * code and only then checks its length. Two helpers turn a refusal or a wait into a text key.
 */
import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";
import { normalizeTypedCode } from "~/client/ui/one-time-code";

/* The rules of second-factor codes, which all share that ask for one. */

export const TOTP_CODE_LENGTH = 6;
/**
 * The pattern in the schema repeats this 16, so the two must change together. With a separator
 * between all characters a code takes 31, which still fits the input's limit.
 */
export const RECOVERY_CODE_LENGTH = 16;
/** Room for the separators that people write. */
export const RECOVERY_CODE_INPUT_MAX = 32;

export const mfaErrorCodes = {
  codeInvalid: "mfa_code_invalid",
  codeRequired: "mfa_code_required",
  verifyLimited: "mfa_verify_limited",
  challengeInvalid: "mfa_challenge_invalid",
  reauthRequired: "mfa_reauth_required",
  emailUnverified: "mfa_email_unverified",
  alreadyEnabled: "mfa_already_enabled",
  enrolmentExpired: "mfa_enrolment_expired",
} as const;

const messages = {
  codeRequired: "auth:validation.twoFactorCodeRequired",
  codeInvalid: "auth:validation.twoFactorCodeInvalid",
  recoveryRequired: "auth:validation.recoveryCodeRequired",
  recoveryInvalid: "auth:validation.recoveryCodeInvalid",
} satisfies Record<string, TextKey>;

/** An authenticator's code or a recovery code, as it was typed. */
export const twoFactorCodeSchema = z.discriminatedUnion("kind", [
  z.object({
    kind: z.literal("totp"),
    code: z
      .string()
      .transform(normalizeTypedCode)
      .pipe(z.string().min(1, messages.codeRequired).length(TOTP_CODE_LENGTH, messages.codeInvalid)),
  }),
  z.object({
    kind: z.literal("recovery"),
    code: z
      .string()
      .transform((code) => code.replace(/[\s-]/g, ""))
      .pipe(
        z
          .string()
          .min(1, messages.recoveryRequired)
          .regex(/^[0-9a-z]{16}$/i, messages.recoveryInvalid),
      ),
  }),
]);
/**
 * The input side of the schema, because a form holds the code as typed, before the separators are
 * taken out.
 */
export type TwoFactorForm = z.input<typeof twoFactorCodeSchema>;
export type TwoFactorKind = TwoFactorForm["kind"];
/**
 * An empty code is a valid start for the form but doesn't pass the schema, which asks for at least
 * one character.
 */
export const EMPTY_TWO_FACTOR_FORM: TwoFactorForm = { kind: "totp", code: "" };

export const wrongCodeKey = (kind: TwoFactorKind): TextKey =>
  kind === "totp" ? "auth:twoFactor.wrongCode" : "auth:twoFactor.wrongRecoveryCode";

const retryInKeys = {
  seconds: "auth:twoFactor.retryIn.seconds",
  minutes: "auth:twoFactor.retryIn.minutes",
  hours: "auth:twoFactor.retryIn.hours",
} satisfies Record<string, TextKey>;

/** A wait in its largest unit, rounded up, with the text that names it. */
export function retryInUnit(seconds: number): { key: TextKey; count: number } {
  if (seconds < 60) return { key: retryInKeys.seconds, count: seconds };
  // Rounding up keeps the wait from being understated: 90 seconds give 2 minutes, and 3599 give 60
  // minutes, not 1 hour.
  if (seconds < 3600) return { key: retryInKeys.minutes, count: Math.ceil(seconds / 60) };
  // From 3600 on, hours count: 3600 gives 1, and 3601 already gives 2.
  return { key: retryInKeys.hours, count: Math.ceil(seconds / 3600) };
}
