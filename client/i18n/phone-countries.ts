/*
 * Builds the list of countries for phone numbers once, when the module loads, and gives it out
 * sorted for a language on request.
 */
import { type CountryCode, getCountries, getCountryCallingCode } from "libphonenumber-js";
import { flagEmoji, intlLocaleTag, regionDisplayName } from "./locale";

export interface PhoneCountry {
  code: CountryCode;
  dialCode: string;
  flag: string;
}

export const phoneCountries: readonly PhoneCountry[] = getCountries().map((code) => ({
  code,
  dialCode: `+${getCountryCallingCode(code)}`,
  flag: flagEmoji(code),
}));
export const defaultPhoneCountry: CountryCode = "AE";
export const phoneInputMaxLength = 24;

/** The countries by their names in a language. */
export function sortedPhoneCountries(language: string): PhoneCountry[] {
  const collator = new Intl.Collator(intlLocaleTag(language));
  // The first `map` makes a new array, so `sort` leaves the shared `phoneCountries` in its order.
  // It also looks up each name once instead of at every comparison.
  return phoneCountries
    .map((country) => ({ country, name: regionDisplayName(country.code, language) }))
    .sort((a, b) => collator.compare(a.name, b.name))
    .map(({ country }) => country);
}
