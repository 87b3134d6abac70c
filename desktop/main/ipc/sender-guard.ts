import type { WebContents } from "electron";
import { log } from "~/desktop/main/observability/log";
import { isQuickCaptureWebContents } from "~/desktop/main/quick-capture/capture-window";
import { isMainWindowWebContents } from "~/desktop/main/window/main-window";
import type { AllowedSender } from "~/desktop/shared/channel-contracts";

/** Whether a page belongs to the window that a channel is for, as the windows are at this moment. */
export const isAllowedSender: Record<AllowedSender, (page: WebContents) => boolean> = {
  "any-window": () => true,
  "main-window": isMainWindowWebContents,
  "capture-window": isQuickCaptureWebContents,
};

/** Refuses a call that the sending window may not make. */
export function assertSender(allowed: boolean, channel: string) {
  if (allowed) return;
  log.warn("ipc call refused for this window", { channel });
  throw new Error(`${channel} is not available to this window`);
}
