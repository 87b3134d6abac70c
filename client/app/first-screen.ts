import type { AnyRouter } from "@tanstack/react-router";
import { adminWebUrl } from "~/client/base/host";
import { LanguageStore } from "~/client/base/language";
import { awaitService } from "~/client/base/outage";
import { loadTexts, showLanguage } from "~/client/i18n/i18n";
import { languageFromSearch } from "~/client/i18n/locale";
import { reportError } from "~/client/platform/report-error";

/** The texts that every first screen shows. */
export const firstNamespaces = ["common", "errors"] as const;

/** A language that the address names is the user's choice from then on. */
export function takeAddressLanguage(search = location.search): void {
  const named = languageFromSearch(search);
  if (named) LanguageStore.getState().setLanguage(named);
}

/**
 * The code of the addressed screen arrives while its guards still wait for the session, unless they let nobody in or
 * the screen is another host's.
 */
export function loadScreenCode(router: AnyRouter): void {
  if (adminWebUrl(router.latestLocation.pathname)) return;
  for (const { routeId } of router.matchRoutes(router.latestLocation)) {
    const route = router.routesById[routeId];
    if (route.options.preload !== false) void router.loadRouteChunk(route)?.catch(reportError);
  }
}

const restartDelayMs = 3000;

/**
 * Before the first route shows: the first texts in the user's language, or else in English. Without either the page
 * starts anew.
 */
export async function prepareFirstScreen(): Promise<void> {
  const { language } = LanguageStore.getState();
  try {
    await loadTexts(firstNamespaces, language);
    await showLanguage(language);
  } catch (error) {
    reportError(error);
    // Loaded anew while nobody answers, the page would give way to the browser's own error page.
    await awaitService();
    await new Promise(() => setTimeout(() => location.reload(), restartDelayMs));
  }
}
