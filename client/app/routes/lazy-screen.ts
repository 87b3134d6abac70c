import { lazyRouteComponent } from "@tanstack/react-router";
import { type ComponentType, memo } from "react";
import type { Namespace } from "~/client/i18n/catalogue";
import { loadTexts } from "~/client/i18n/i18n";
import { LanguageStore } from "~/client/stores/language";
import { whenOnline } from "~/client/stores/when-online";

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
    // Without a connection the router would load the whole page anew.
    const [screen] = await whenOnline(() => Promise.all([load(), loadTexts(namespaces, language)]));
    return { default: memo(screen) };
  });
}
