import { legalPages } from "~/client/base/build-settings";
import { defaultLocale, isSupportedLocale } from "~/client/base/language";
import { apiBaseUrl } from "./transport";

/** The day from which the current terms of use hold. */
export const termsEffectiveDate = "2026-10-29";

export function legalPageUrl(page: keyof typeof legalPages, language: string): string {
  const address = new URL(legalPages[page], apiBaseUrl());
  address.searchParams.set("lang", isSupportedLocale(language) ? language : defaultLocale);
  return address.href;
}
