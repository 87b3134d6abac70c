import { lazyRouteComponent } from "@tanstack/react-router";
import type { ComponentType } from "react";
import type { Namespace } from "~/client/i18n/catalogue";
import { loadTexts } from "~/client/i18n/i18n";
import { LanguageStore } from "~/client/stores/language";

/** A screen that arrives together with its texts, when its route is first needed. */
export function lazyScreen<Screen extends ComponentType>(
  namespaces: readonly Namespace[],
  load: () => Promise<Screen>,
) {
  return lazyRouteComponent(async () => {
    const { language } = LanguageStore.getState();
    const [screen] = await whenOnline(() => Promise.all([load(), loadTexts(namespaces, language)]));
    return { default: screen };
  });
}

/** Without a connection, the work is done as soon as there is one. The router would load the whole page anew. */
async function whenOnline<Result>(work: () => Promise<Result>): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    if (navigator.onLine) throw error;
    await new Promise((resolve) => addEventListener("online", resolve, { once: true }));
    return whenOnline(work);
  }
}
