/*
 * Formats the numbers that i18next puts into texts, with the tag from `intlLocaleTag` deciding
 * digits and separators. Options are filtered by name before they reach `Intl.NumberFormat`.
 */
import { defaultLocale } from "~/client/base/language";
import { intlLocaleTag } from "./locale";

/** The only options of a placeholder that reach the number format. */
const i18nNumberOptionNames = [
  "compactDisplay",
  "currency",
  "currencyDisplay",
  "currencySign",
  "maximumFractionDigits",
  "maximumSignificantDigits",
  "minimumFractionDigits",
  "minimumIntegerDigits",
  "minimumSignificantDigits",
  "notation",
  "roundingMode",
  "roundingPriority",
  "signDisplay",
  "style",
  "trailingZeroDisplay",
  "unit",
  "unitDisplay",
  "useGrouping",
] as const;

/** Formats the numbers of `{{name, number}}` placeholders in the language's digits. */
export function i18nNumberFormatter(value: unknown, language: string | undefined, options: unknown): string {
  // A string is not parsed, even if it holds a number: "12" stays "12".
  if (typeof value !== "number" && typeof value !== "bigint") return String(value);
  const given = new Map(Object.entries(typeof options === "object" && options ? options : {}));
  // Names outside the list are dropped, so a `numberingSystem` can't override the digits in the
  // tag. An option that is null or undefined is left out too, and `Intl` uses its default.
  const kept = i18nNumberOptionNames.flatMap((name) => {
    const option = given.get(name);
    return option == null ? [] : [[name, option]];
  });
  return new Intl.NumberFormat(intlLocaleTag(language ?? defaultLocale), Object.fromEntries(kept)).format(
    value,
  );
}
