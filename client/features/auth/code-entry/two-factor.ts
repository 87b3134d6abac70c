import { z } from "zod";
import type { MfaStatus } from "~/client/api/mfa";
import type { TextKey } from "~/client/i18n/catalogue";
import { normalizeTypedCode } from "~/client/ui/one-time-code";

/* The rules of two-factor sign-in that its screens share. */

export const TOTP_CODE_LENGTH = 6;
export const RECOVERY_CODE_LENGTH = 16;
/** Room for the separators that people write. */
export const RECOVERY_CODE_INPUT_MAX = 32;
export const MFA_CHALLENGE_MAX_LENGTH = 1024;

/** The picture of the authenticator's address: side, error correction and quiet zone. */
export const QR_CODE_SIZE = 200;
export const QR_ERROR_LEVEL = "M";
export const QR_MARGIN = 4;

export const RECOVERY_CODES_FILE_NAME = "orvik-recovery-codes.txt";
export const RECOVERY_CODES_FILE_TYPE = "text/plain;charset=utf-8";

export const mfaErrorCodes = {
  codeInvalid: "mfa_code_invalid",
  challengeInvalid: "mfa_challenge_invalid",
  reauthRequired: "mfa_reauth_required",
  emailUnverified: "mfa_email_unverified",
  alreadyEnabled: "mfa_already_enabled",
  enrolmentExpired: "mfa_enrolment_expired",
} as const;

/** What a failure that is none of the service's counts as. */
export const UNEXPECTED_REFUSAL = {
  kind: "refused",
  code: null,
  messageKey: "errors:common.unexpected",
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
export type TwoFactorForm = z.input<typeof twoFactorCodeSchema>;

export const EMPTY_TWO_FACTOR_FORM: TwoFactorForm = { kind: "totp", code: "" };

const retryInKeys = {
  seconds: "auth:twoFactor.retryIn.seconds",
  minutes: "auth:twoFactor.retryIn.minutes",
  hours: "auth:twoFactor.retryIn.hours",
} satisfies Record<string, TextKey>;

/** A wait in its largest unit, rounded up, with the text that names it. */
export function retryInUnit(seconds: number): { key: TextKey; count: number } {
  if (seconds < 60) return { key: retryInKeys.seconds, count: seconds };
  if (seconds < 3600) return { key: retryInKeys.minutes, count: Math.ceil(seconds / 60) };
  return { key: retryInKeys.hours, count: Math.ceil(seconds / 3600) };
}

export type TwoFactorStatus =
  | { status: "on"; recoveryCodesLeft: number; sessionPassed: boolean }
  | { status: "off"; reauthRequired: boolean };

export function mfaStatusFromAnswer(answer: MfaStatus): TwoFactorStatus {
  return answer.enabled
    ? {
        status: "on",
        recoveryCodesLeft: answer.recovery_codes_left ?? 0,
        sessionPassed: answer.session_mfa ?? false,
      }
    : { status: "off", reauthRequired: answer.reauth_required ?? false };
}

/** The authenticator's secret in groups of four, for typing by hand. */
export const formatManualKey = (secret: string): string => secret.match(/.{1,4}/g)?.join(" ") ?? "";

export function recoveryCodesFileText(codes: readonly string[], heading: string, note: string): string {
  return [heading, note, "", ...codes, ""].join("\n");
}
