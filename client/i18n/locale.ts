/*
 * Turns a language code into what the page needs to format and lay out its texts: a tag for
 * `Intl`, a direction, and names of regions and languages. The names go through `intlLocaleTag`,
 * which reads the chosen digits from `UiPreferencesStore` at the time of the call. Input that is
 * not supported gives a plain fallback instead of an error.
 */
import { isSupportedLocale, type Language } from "~/client/base/language";
import { type ArabicDigitStyle, UiPreferencesStore } from "~/client/base/ui-preferences";

export const rtlLocales: readonly Language[] = ["ar"];
export const digitChoiceLocales: readonly Language[] = ["ar"];
const intlLocaleBaseTags: Record<Language, string> = { en: "en", ru: "ru", ar: "ar-AE" };
export const languageSearchParam = "lng";

/** The tag that every date, number, collation and region name is formatted with. */
export function intlLocaleTag(
  language: string,
  digits: ArabicDigitStyle = UiPreferencesStore.getState().arabicDigits,
): string {
  // An unsupported code goes on unchanged and without a digit style, even if one was passed.
  if (!isSupportedLocale(language)) return language;
  const tag = intlLocaleBaseTags[language];
  // For "ar" and "latn" this gives "ar-AE-u-nu-latn", where `-u-nu-` is the standard extension
  // that selects the numbering system.
  return digitChoiceLocales.includes(language) ? `${tag}-u-nu-${digits}` : tag;
}

export function textDirection(language: string): "ltr" | "rtl" {
  return isSupportedLocale(language) && rtlLocales.includes(language) ? "rtl" : "ltr";
}

/** The supported language that an address names, or null. */
export function languageFromSearch(search: string): Language | null {
  const value = new URLSearchParams(search).get(languageSearchParam);
  return isSupportedLocale(value) ? value : null;
}

export function regionDisplayName(code: string, language: string): string {
  try {
    // `of` throws on a malformed code, and the code itself is then shown.
    return new Intl.DisplayNames(intlLocaleTag(language), { type: "region" }).of(code) ?? code;
  } catch {
    return code;
  }
}

const regionalIndicatorOffset = 127397;

/** Such as "Portuguese", with a capital letter in every language. */
export function languageDisplayName(code: string, language: string): string {
  const locale = intlLocaleTag(language);
  try {
    const name = new Intl.DisplayNames(locale, { type: "language" }).of(code) ?? code;
    // With the `u` flag the dot takes a whole code point, so a letter outside the basic plane is
    // not cut in half.
    return name.replace(/^./u, (letter) => letter.toLocaleUpperCase(locale));
  } catch {
    return code;
  }
}

export function flagEmoji(code: string): string {
  // For "AE", A (65) becomes 127462 and E (69) becomes 127466, a pair that is drawn as one flag.
  // This holds only for the letters A to Z.
  return Array.from(code.toUpperCase(), (letter) =>
    String.fromCodePoint(letter.charCodeAt(0) + regionalIndicatorOffset),
  ).join("");
}
