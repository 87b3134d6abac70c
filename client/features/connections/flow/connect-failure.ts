import { errorMessageKey } from "~/client/api/error-texts";
import { errorBodyString, isApiError, isUnanswered } from "~/client/api/errors";
import type { TextKey } from "~/client/i18n/catalogue";

const passwordKeys = {
  needed: "integrations:errors.telegramPasswordNeeded",
  invalid: "integrations:errors.telegramPasswordInvalid",
} satisfies Record<string, TextKey>;

/** Telegram's own words for what it holds against a login. The first row that fits counts. */
const telegramRefusals: readonly (readonly [RegExp, TextKey])[] = [
  [/phone number is invalid|PhoneNumberInvalid/i, "integrations:errors.telegramPhoneInvalid"],
  [/(number has been|phone number is) banned|PhoneNumberBanned/i, "integrations:errors.telegramPhoneBanned"],
  [/wait of \d+ seconds|FloodWait|too many/i, "integrations:errors.telegramFloodWait"],
  [/two-steps? verification|password is required|SessionPasswordNeeded/i, passwordKeys.needed],
  [/password .*invalid|PasswordHashInvalid/is, passwordKeys.invalid],
  [/code .*(invalid|empty)|PhoneCode(Invalid|Empty)/is, "integrations:errors.telegramCodeInvalid"],
  [/code .*expired|PhoneCodeExpired/is, "integrations:errors.telegramCodeExpired"],
  [/No Telegram login in progress/i, "integrations:errors.telegramNoPendingLogin"],
  [/Telegram login is not configured/i, "integrations:errors.telegramNotConfigured"],
];

/** Why a number, a code or a password was refused. */
export function refusalKey(error: unknown): TextKey {
  const detail = (isApiError(error) && error.status === 422 && errorBodyString(error, "detail")) || "";
  const refusal = telegramRefusals.find(([words]) => words.test(detail));
  return refusal?.[1] ?? errorMessageKey(error);
}

/** The code was right, but not what was said of the account's password. */
export const isPasswordNeededKey = (key: TextKey | null): boolean =>
  key === passwordKeys.needed || key === passwordKeys.invalid;

/**
 * Why no connect could begin, where another try may do better. Nothing for a provider that can't be connected: a pause
 * is no refusal.
 */
export function startFailureKey(error: unknown): TextKey | null {
  if (!isApiError(error) || isUnanswered(error) || error.status === 408) {
    return "integrations:errors.authorizeUnreachable";
  }
  return error.status === 429 ? errorMessageKey(error) : null;
}
