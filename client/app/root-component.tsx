import { Outlet } from "@tanstack/react-router";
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
  useQuickCaptureListener();
  useTrayLabels();
  return <Outlet />;
}
