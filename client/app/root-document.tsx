import { HeadContent, Scripts, useHydrated } from "@tanstack/react-router";
import { Direction } from "radix-ui";
import type { ReactNode } from "react";
import { isTelegramHost } from "~/client/base/host";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { isQuickCaptureWindow } from "~/client/platform/capture-window";
import { Notices } from "~/client/ui/notices";
import { OfflineBanner } from "~/client/ui/offline-banner";
import { RoutePendingSkeleton } from "~/client/ui/route-pending-skeleton";
import { WindowControlsMount, WindowEdge } from "~/client/ui/window-controls";
import { DocumentAttributes } from "./document-attributes";
import { PRE_PAINT_THEME_SCRIPT, RESTART_SCRIPT } from "./pre-paint-script";

/** What stands beside every page. It has no part in what the page is given, so a change of the address passes it by. */
const attributes = <DocumentAttributes />;
const windowEdge = <WindowEdge />;
const aroundPage = (
  <>
    <OfflineBanner />
    <WindowControlsMount />
  </>
);
const notices = <Notices />;

/**
 * The html document around every page. The entry document holds it rendered, with the pending view in the page's
 * place; the page takes that over first and shows its route only then, however fast the route has loaded.
 */
export function RootDocument({ children }: { children: ReactNode }) {
  const direction = textDirection(useTranslation().language);
  const isHydrated = useHydrated();
  const hasWindowFrame = !isQuickCaptureWindow() && !isTelegramHost();

  return (
    <html lang="en" suppressHydrationWarning>
      <head>
        {/* biome-ignore lint/security/noDangerouslySetInnerHtml: our own fixed script, which must run before the first paint */}
        <script dangerouslySetInnerHTML={{ __html: PRE_PAINT_THEME_SCRIPT }} />
        {/* biome-ignore lint/security/noDangerouslySetInnerHtml: our own fixed script, for when no other arrives */}
        <script dangerouslySetInnerHTML={{ __html: RESTART_SCRIPT }} />
        <HeadContent />
      </head>
      <body>
        <Direction.Provider dir={direction}>
          {isHydrated ? (
            <>
              {attributes}
              {hasWindowFrame && windowEdge}
              {children}
              {hasWindowFrame && aroundPage}
              {notices}
            </>
          ) : (
            <RoutePendingSkeleton />
          )}
        </Direction.Provider>
        <Scripts />
      </body>
    </html>
  );
}
