/*
 * Holds the interface language for the whole page and stores a choice on the device when it is
 * set. The locale list feeds the type, the guard and the check of a stored record alike. A new
 * locale therefore starts in that list.
 */
import { create } from "zustand";
import { persist } from "zustand/middleware";
import { deviceStorage } from "./device-storage";

export const supportedLocales = ["en", "ru", "ar"] as const;
export type Language = (typeof supportedLocales)[number];
export const defaultLocale: Language = "en";
export const languageStorageKey = "orvik-language";

export function isSupportedLocale(value: string | null | undefined): value is Language {
  return supportedLocales.some((language) => language === value);
}

interface LanguageState {
  language: Language;
  setLanguage: (language: Language) => void;
}

/** The chosen language. Read from storage by the page's boot, not by itself. */
export const LanguageStore = create<LanguageState>()(
  persist((set) => ({ language: defaultLocale, setLanguage: (language) => set({ language }) }), {
    name: languageStorageKey,
    storage: deviceStorage,
    version: 0,
    skipHydration: true,
    partialize: ({ language }) => ({ language }),
    merge: (stored, current) => ({ ...current, ...storedLanguage(stored) }),
  }),
);

/**
 * A stored language outside the list, say "fr", yields an empty object, so the merge leaves the
 * current language standing.
 */
function storedLanguage(stored: unknown): Partial<LanguageState> {
  const language = (stored as { language?: string } | undefined)?.language;
  return isSupportedLocale(language) ? { language } : {};
}
