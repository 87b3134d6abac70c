import { useNavigate } from "@tanstack/react-router";
import { useEffect } from "react";
import { screenPaths } from "~/client/base/paths";
import { isDesktopShell } from "~/client/platform/bridge";
import {
  markQuickCaptureReady,
  markQuickCaptureUnready,
  onQuickCaptureSubmitted,
} from "~/client/platform/desktop";
import { reportError } from "~/client/platform/report-error";

/** Has what is jotted down in the capture window filed, also while nobody is signed in. */
export function useQuickCaptureListener(): void {
  const navigate = useNavigate();
  useEffect(() => {
    if (!isDesktopShell()) return;
    const openNewChat = () =>
      void navigate({ to: screenPaths.chat, search: { draft: Date.now(), circle: undefined } });
    const unsubscribe = onQuickCaptureSubmitted(async (capture) => {
      const { takeQuickCapture } = await import("./filing/take-quick-capture");
      await takeQuickCapture(capture, openNewChat);
    });
    markQuickCaptureReady().catch(reportError);
    return () => {
      unsubscribe();
      // The page may be on its way out.
      markQuickCaptureUnready().catch(() => undefined);
    };
  }, [navigate]);
}
