/*
 * Defines what the profile form may hold and how a stored profile is turned into its starting
 * values.
 */
import { z } from "zod";
import type { Profile } from "~/client/api/me";
import { defaultLocale, isSupportedLocale, supportedLocales } from "~/client/base/language";
import { browserTimeZone, isKnownTimeZone } from "~/client/base/time-zones";
import type { TextKey } from "~/client/i18n/catalogue";
import { displayNameMaxLength } from "~/client/shared/account-forms";

/**
 * Returns the key unchanged; its use is that the compiler checks the key against the catalogue,
 * which zod's plain strings would not get.
 */
const message = (key: TextKey) => key;

/** What the profile's form changes, under the profile's own names. */
export const profileFormSchema = z.object({
  display_name: z
    .string()
    .trim()
    .min(1, message("settings:validation.displayNameRequired"))
    .max(displayNameMaxLength, message("settings:validation.displayNameTooLong")),
  timezone: z
    .string()
    .trim()
    .min(1, message("settings:validation.timezoneRequired"))
    .refine(isKnownTimeZone, message("settings:validation.timezoneUnknown")),
  language: z.enum(supportedLocales),
});
export type ProfileValues = z.infer<typeof profileFormSchema>;

/**
 * An empty time zone falls back to the browser's, hence || and not ??. A language that is not
 * supported becomes the default, as the schema would refuse it.
 */
export const profileFormDefaults = ({ display_name, timezone, language }: Profile): ProfileValues => ({
  display_name: display_name ?? "",
  timezone: timezone || browserTimeZone(),
  language: isSupportedLocale(language) ? language : defaultLocale,
});
