/*
 * Holds the chosen language and keeps it on the device, in step with other tabs. The stored value
 * is read as soon as the module loads; a missing or unsupported one leaves English. The record
 * names no account, so it outlasts a sign-out.
 */
import { z } from "zod";
import { create } from "zustand";
import { keepOnDevice } from "./device-storage";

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

/** The language that was chosen on this device. */
export const LanguageStore = create<LanguageState>()((set) => ({
  language: defaultLocale,
  setLanguage: (language) => set({ language }),
}));

keepOnDevice(LanguageStore, {
  key: languageStorageKey,
  schema: z.object({ language: z.enum(supportedLocales) }),
  // Reading ignores the version and takes only what stands under state.
  pack: (state) => ({ state, version: 0 }),
  unpack: (record) => z.object({ state: z.unknown() }).safeParse(record).data?.state,
});
