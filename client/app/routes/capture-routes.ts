/*
 * Shows quick capture directly under the root, without the app's frame or guard, and sends any
 * window that isn't the capture window to /, where the index route picks the destination.
 */
import { createRoute, redirect } from "@tanstack/react-router";
import { captureWindowRoute } from "~/client/base/paths";
import { isQuickCaptureWindow } from "~/client/platform/capture-window";
import { lazyScreen } from "./lazy-screen";
import { RootRoute } from "./root-route";

export const CaptureRoute = createRoute({
  getParentRoute: () => RootRoute,
  path: captureWindowRoute,
  beforeLoad: () => {
    if (!isQuickCaptureWindow()) throw redirect({ to: "/" });
  },
  component: lazyScreen(
    ["common"],
    async () => (await import("~/client/features/capture/quick-capture-window")).QuickCaptureWindow,
  ),
});
