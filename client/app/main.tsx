import { RouterClient } from "@tanstack/react-router/ssr/client";
import { StrictMode, startTransition } from "react";
import { hydrateRoot } from "react-dom/client";
import { scrubLaunchUrl, takeAuthReturnFragment } from "~/client/api/session/start-address";
import { isTelegramHost } from "~/client/base/host";
import { takeInviteTokenFromUrl } from "~/client/features/circles/stored-invite";
import { captureLaunchParams } from "~/client/features/mini-app/launch";
import { parseExportConfirmLink } from "~/client/features/settings/export-link";
import { watchFocus } from "~/client/ui/focus-watch";
import { refuseStrayFiles } from "~/client/ui/stray-files";
import { rewriteAppModeUrl } from "./app-mode-url";
import { initErrorReporting } from "./error-reporting";
import { loadScreenCode, takeAddressLanguage } from "./first-screen";
import { createAppRouter } from "./router";

// Each step finds the address as the one before it left it. Links that invite into a circle or confirm an export
// are taken out first, and what the mini app was launched with after the rewrite.
takeInviteTokenFromUrl();
parseExportConfirmLink();
rewriteAppModeUrl();
if (isTelegramHost()) captureLaunchParams();
scrubLaunchUrl();
takeAuthReturnFragment();
initErrorReporting();
takeAddressLanguage();
watchFocus();
refuseStrayFiles();

// A mailed link that is opened where its page already stands changes the fragment alone. The page starts anew with it.
addEventListener("hashchange", () => {
  const page = { href: location.href, replace: () => location.reload() };
  for (const take of [takeInviteTokenFromUrl, parseExportConfirmLink, scrubLaunchUrl]) take(page);
});

const router = createAppRouter();
loadScreenCode(router);
startTransition(() => {
  hydrateRoot(
    document,
    <StrictMode>
      <RouterClient router={router} />
    </StrictMode>,
  );
});
