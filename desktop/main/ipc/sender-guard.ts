import type { IpcMainEvent, IpcMainInvokeEvent, WebContents } from "electron";
import { log } from "~/desktop/main/observability/log";
import { isQuickCaptureWebContents } from "~/desktop/main/quick-capture/capture-window";
import { isMainWindowWebContents } from "~/desktop/main/window/main-window";
import { type AllowedSender, type CallChannel, channelContracts } from "~/desktop/shared/channel-contracts";

/** Whether a page belongs to the window that a channel is for, as the windows are at this moment. */
const isAllowedPage: Record<AllowedSender, (page: WebContents) => boolean> = {
  "any-window": () => true,
  "main-window": isMainWindowWebContents,
  "capture-window": isQuickCaptureWebContents,
};

/** Refuses a call from another window than the channel's, and any from a document that is embedded in a page. */
export function assertSender(
  { sender, senderFrame }: IpcMainEvent | IpcMainInvokeEvent,
  channel: CallChannel,
) {
  const isPageItself = senderFrame?.parent === null;
  if (isPageItself && isAllowedPage[channelContracts[channel].sender](sender)) return;
  log.warn("ipc call refused for this window", { channel });
  throw new Error(`${channel} is not available to this window`);
}
