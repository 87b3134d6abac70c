import { lazyRouteComponent } from "@tanstack/react-router";
import { type ComponentType, memo } from "react";
import { LanguageStore } from "~/client/base/language";
import { whenOnline } from "~/client/base/when-online";
import type { Namespace } from "~/client/i18n/catalogue";
import { loadTexts } from "~/client/i18n/i18n";

/**
 * A screen that arrives together with its texts, when its route is first needed. Of a change of the address it draws
 * only what asks for that: the frame around the screens stays as it is.
 */
export function lazyScreen<Screen extends ComponentType>(
  namespaces: readonly Namespace[],
  load: () => Promise<Screen>,
) {
  return lazyRouteComponent(async () => {
    const { language } = LanguageStore.getState();
    // For files that can't be had although the service answers, the router loads the whole page anew: a newer release has
    // replaced them, or the browser remembers that they failed.
    const [screen] = await whenOnline(() => Promise.all([load(), loadTexts(namespaces, language)]));
    return { default: memo(screen) };
  });
}
