import { legalPages } from "~/client/base/build-settings";
import { defaultLocale, isSupportedLocale } from "~/client/base/language";
import { intlLocaleTag } from "~/client/i18n/locale";
import { apiBaseUrl } from "./transport";

/** The day from which the current terms of use hold. */
const termsEffectiveDate = "2026-10-29";

export function legalPageUrl(page: keyof typeof legalPages, language: string): string {
  const address = new URL(legalPages[page], apiBaseUrl());
  address.searchParams.set("lang", isSupportedLocale(language) ? language : defaultLocale);
  return address.href;
}

export function formatTermsDate(language: string): string {
  const format = new Intl.DateTimeFormat(intlLocaleTag(language), {
    day: "numeric",
    month: "short",
    year: "numeric",
    timeZone: "UTC",
  });
  return format.format(new Date(termsEffectiveDate));
}
