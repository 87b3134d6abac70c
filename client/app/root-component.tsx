import { Outlet } from "@tanstack/react-router";
import { isQuickCaptureWindow } from "~/client/platform/capture-window";
import {
  useDesktopDeepLinks,
  useSessionEvents,
  useSessionWriter,
  useTrayLabels,
  useUpdateReadyToast,
  useVerifyEmailRedirect,
} from "./watchers";

/** What stays mounted above every screen. The quick-capture window needs none of it. */
export function RootComponent() {
  return isQuickCaptureWindow() ? <Outlet /> : <AppFrameWatchers />;
}

function AppFrameWatchers() {
  useSessionWriter();
  useVerifyEmailRedirect();
  useDesktopDeepLinks();
  useSessionEvents();
  useUpdateReadyToast();
  // The filing of quick captures starts here, between the update notice and the tray labels.
  useTrayLabels();
  return <Outlet />;
}
