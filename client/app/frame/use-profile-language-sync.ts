/*
 * Applies a supported profile language to the page, and sends the page's language to a profile
 * that has none.
 */
import { useEffect, useEffectEvent, useRef } from "react";
import { type Profile, useSavedProfile, useUpdateMe } from "~/client/api/me";
import { isSupportedLocale, LanguageStore } from "~/client/base/language";
import { browserTimeZone } from "~/client/base/time-zones";

/** Shows the language of the profile, and gives a profile without one that of the page. */
export function useProfileLanguageSync(): void {
  const { data: profile } = useSavedProfile();
  const { mutate: updateMe } = useUpdateMe();
  // Allows one completion per mount, even if the profile changes while it still has no language.
  const isCompleted = useRef(false);
  const complete = useEffectEvent(({ timezone }: Profile) => {
    if (isCompleted.current) return;
    isCompleted.current = true;
    const { language } = LanguageStore.getState();
    // "UTC" counts as not set, so the browser's time zone is sent in its place.
    const hasTimeZone = timezone && timezone !== "UTC";
    updateMe(hasTimeZone ? { language } : { language, timezone: browserTimeZone() });
  });
  const language = profile?.language;
  useEffect(() => {
    if (isSupportedLocale(language)) LanguageStore.getState().setLanguage(language);
    else if (profile && !language) complete(profile);
  }, [profile, language]);
}
