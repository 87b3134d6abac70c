import { type SignOutResult, signOutEverywhereOnce } from "~/client/api/session/sign-out";
import { LanguageStore } from "~/client/stores/language";

/** Signs out a user who goes on here with another address or password, and who therefore keeps the language. */
export function leaveSession(): Promise<SignOutResult> {
  const { language, setLanguage } = LanguageStore.getState();
  const result = signOutEverywhereOnce();
  setLanguage(language);
  return result;
}
