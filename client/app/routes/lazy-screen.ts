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
    const [screen] = await Promise.all([load(), loadTexts(namespaces, language)]);
    return { default: screen };
  });
}
