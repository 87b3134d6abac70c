import { type ReactNode, useRef } from "react";
import { CircleContextStrip } from "~/client/features/circles/circle-context-strip";
import { useTranslation } from "~/client/i18n/use-translation";
import { AmbientBackground } from "~/client/ui/ambient-background";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { OfflineBanner } from "~/client/ui/offline-banner";
import { RoutePendingSkeleton } from "~/client/ui/route-pending-skeleton";
import { AppSidebar, SidebarTopBar } from "./app-sidebar";
import { usePlatformInsets } from "./use-platform-insets";
import { type SidebarMode, useSidebarState } from "./use-sidebar-state";
import { WhileSpaceIsOpen } from "./while-space-is-open";

const mainContentId = "main";

const mainClearance: Record<SidebarMode, string> = {
  pinned: "ms-sidebar-clearance",
  rail: "ms-sidebar-rail-clearance",
  overlay: "md:ms-sidebar-rail-clearance",
  hidden: "",
};

/** The sidebar and beside it the screen. */
export function AppFrame({ children }: { children: ReactNode }) {
  const { t } = useTranslation("common");
  const mainRef = useRef<HTMLElement>(null);
  const sidebar = useSidebarState();
  const insets = usePlatformInsets();
  return (
    <div className="flex h-dvh flex-col bg-surface-app">
      {/* The notice itself lies over the top edge of the window; this keeps the frame from beginning under it. */}
      <div className="invisible shrink-0">
        <OfflineBanner placement="inline" />
      </div>
      {/* Clipped, not hidden: what is hidden can still be scrolled, by the focus or the browser's search. */}
      <div className="relative isolate min-h-0 flex-1 overflow-clip">
        <AmbientBackground variant="app" />
        <a
          href={`#${mainContentId}`}
          onClick={(event) => {
            // The address stays: in the desktop application its fragment is the route.
            event.preventDefault();
            mainRef.current?.focus();
          }}
          className={mergeClasses(
            focusRingClass,
            "window-no-drag fixed start-4 top-4 z-50 rounded-lg bg-popover px-4 py-2 text-sm shadow-overlay not-focus-visible:sr-only",
          )}
        >
          {t("common.skipToContent")}
        </a>
        <AppSidebar sidebar={sidebar} mainRef={mainRef} />
        <main
          ref={mainRef}
          id={mainContentId}
          tabIndex={-1}
          className={mergeClasses(
            "relative flex h-full min-w-0 flex-col outline-none transition-[margin] duration-base",
            insets.main,
            mainClearance[sidebar.mode],
          )}
        >
          <div className="contents md:hidden">
            <SidebarTopBar onOpen={sidebar.toggle} />
          </div>
          <WhileSpaceIsOpen otherwise={<RoutePendingSkeleton />}>
            <CircleContextStrip />
            {children}
          </WhileSpaceIsOpen>
        </main>
      </div>
    </div>
  );
}
