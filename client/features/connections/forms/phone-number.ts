import { AsYouType, isValidPhoneNumber, parsePhoneNumberWithError } from "libphonenumber-js";
import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";

const messages = {
  phoneRequired: "integrations:validation.phoneRequired",
  phoneInvalid: "integrations:validation.phoneInvalid",
  codeInvalid: "integrations:validation.codeInvalid",
} satisfies Record<string, TextKey>;

export const phoneCodeLength = 5;

/** A number of any country, which becomes its international form. */
export const phoneFormSchema = z.object({
  phone: z
    .string()
    .trim()
    .min(1, messages.phoneRequired)
    .refine((phone) => isValidPhoneNumber(phone), messages.phoneInvalid)
    .transform((phone) => parsePhoneNumberWithError(phone).formatInternational()),
});

/** A messenger's code, and the password that the account may have besides. */
export const phoneCodeFormSchema = z.object({
  code: z.string().trim().length(phoneCodeLength, messages.codeInvalid),
  password: z.string(),
});

/** Writes a number as it is typed. Without a country of its own it belongs to the chosen one. */
export function formatTypedPhone(text: string, dialCode: string): string {
  // Address books put marks of direction around a number that is copied.
  const typed = text.replace(/\p{Cf}/gu, "").trimStart();
  if (typed === "") return "";
  return new AsYouType().input(typed.startsWith("+") ? typed : `${dialCode} ${typed}`);
}
