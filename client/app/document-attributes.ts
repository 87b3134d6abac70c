import { useEffect, useLayoutEffect } from "react";
import { LanguageStore } from "~/client/base/language";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import { showLanguage } from "~/client/i18n/i18n";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { reportError } from "~/client/platform/report-error";
import { useMotionMode } from "~/client/ui/motion";

/**
 * Keeps the document in step with the user's choices. Mounted only after the page has taken over the entry
 * document: until then the stores show their defaults, which would flash over what stands there.
 */
export function DocumentAttributes(): null {
  useMotionAttribute();
  useThemeAttributes();
  useDocumentLanguage();
  useHiddenDocumentAttribute();
  return null;
}

/** Keeps an attribute of the html element at a value, absent for null. */
function useRootAttribute(name: string, value: string | null): void {
  useLayoutEffect(() => {
    if (value === null) document.documentElement.removeAttribute(name);
    else document.documentElement.setAttribute(name, value);
  }, [name, value]);
}

function useThemeAttributes(): void {
  const theme = UiPreferencesStore((state) => state.themePreference);
  const accent = UiPreferencesStore((state) => state.accentPreference);
  useRootAttribute("data-theme", theme === "light" ? "light" : null);
  useRootAttribute("data-accent", accent === "gold" ? "gold" : null);
}

function useMotionAttribute(): void {
  useRootAttribute("data-motion", useMotionMode());
}

/**
 * The texts follow the chosen language. The document's language and direction change together with them, when
 * they have arrived.
 */
function useDocumentLanguage(): void {
  const chosen = LanguageStore((state) => state.language);
  useEffect(() => void showLanguage(chosen).catch(reportError), [chosen]);
  const { language } = useTranslation();
  useRootAttribute("lang", language);
  useRootAttribute("dir", textDirection(language));
}

/** Marks the document while nobody sees it, so that styles can rest their motion. */
function useHiddenDocumentAttribute(): void {
  useEffect(() => {
    const mark = () => document.documentElement.toggleAttribute("data-hidden", document.hidden);
    mark();
    document.addEventListener("visibilitychange", mark);
    return () => document.removeEventListener("visibilitychange", mark);
  }, []);
}
