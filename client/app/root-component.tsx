import { Outlet } from "@tanstack/react-router";
import { isTelegramHost } from "~/client/base/host";
import { useQuickCaptureListener } from "~/client/features/capture/use-quick-capture-listener";
import { isQuickCaptureWindow } from "~/client/platform/capture-window";
import {
  useDesktopDeepLinks,
  useSessionEvents,
  useSessionWriter,
  useTrayLabels,
  useUpdateReadyToast,
  useVerifyEmailRedirect,
} from "./watchers";

/**
 * What stays mounted above every screen, that of the sign-in too. What accompanies only those of a signed-in user stands
 * in frame/companions.tsx. The quick-capture window needs none of it, and each page of the mini app has a session of its
 * own, whatever happens in other tabs.
 */
export function RootRouteComponent() {
  return isQuickCaptureWindow() || isTelegramHost() ? <Outlet /> : <AppFrameWatchers />;
}

function AppFrameWatchers() {
  useSessionWriter();
  useVerifyEmailRedirect();
  useDesktopDeepLinks();
  useSessionEvents();
  useUpdateReadyToast();
  useQuickCaptureListener();
  useTrayLabels();
  return <Outlet />;
}
