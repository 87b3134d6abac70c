import { shell, type WebContents } from "electron";
import { errorFields, log } from "~/desktop/main/observability/log";
import { isAllowedExternal, isSameOrigin } from "./external-addresses";

/** Keeps a page on its own origin and without windows of its own; links go to the system's browser. */
export function installNavigationGuards(page: WebContents, homeAddress: string) {
  page.setWindowOpenHandler(({ url }) => {
    openOutside(url);
    return { action: "deny" };
  });

  function keepHome(navigation: { url: string; isMainFrame: boolean; preventDefault: () => void }) {
    if (!navigation.isMainFrame || isSameOrigin(navigation.url, homeAddress)) return;
    navigation.preventDefault();
    openOutside(navigation.url);
  }
  page.on("will-navigate", keepHome);
  page.on("will-redirect", keepHome);
}

/** Hands an allowed address to the system's default program; drops any other. */
function openOutside(address: string) {
  if (!isAllowedExternal(address)) return;
  shell.openExternal(address).catch((error: unknown) => {
    log.warn("outside link could not be opened", errorFields(error));
  });
}
