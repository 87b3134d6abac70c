/*
 * Connects the channels of the main process to their handlers, area by area. The list holds
 * functions that are not called on import; registerAllIpcHandlers calls them one after another,
 * and the ping is answered right in the list. The imported modules themselves are loaded earlier,
 * together with this one.
 */
import { registerAuthHandlers } from "~/desktop/main/auth/channels";
import { registerCaptureHandlers } from "~/desktop/main/files/capture-channels";
import { registerMeetingsHandlers } from "~/desktop/main/meetings/channels";
import { registerDeepLinkHandlers } from "~/desktop/main/protocol/deep-link-queue";
import { registerQuickCaptureHandlers } from "~/desktop/main/quick-capture/quick-capture";
import { registerShellHandlers } from "~/desktop/main/shell/channels";
import {
  registerClipboardHandlers,
  registerContactsHandlers,
  registerSystemHandlers,
  registerWakewordHandlers,
} from "~/desktop/main/system/channels";
import { registerTrayHandlers } from "~/desktop/main/tray/tray";
import { registerUpdaterHandlers } from "~/desktop/main/updater/updater";
import { registerWindowHandlers } from "~/desktop/main/window/controls";
import { handle } from "./serve";

/** Each serves the channels of one area; together they serve every channel once. */
const REGISTRARS: readonly (() => void)[] = [
  () => handle("app:ping", ({ ts }) => ({ pong: true, ts })),
  registerWindowHandlers,
  registerClipboardHandlers,
  registerSystemHandlers,
  registerShellHandlers,
  registerContactsHandlers,
  registerCaptureHandlers,
  registerWakewordHandlers,
  registerMeetingsHandlers,
  registerAuthHandlers,
  registerDeepLinkHandlers,
  registerUpdaterHandlers,
  registerQuickCaptureHandlers,
  registerTrayHandlers,
];

/** Runs once, before the first window exists. */
export function registerAllIpcHandlers() {
  // Electron throws when a channel gets a second handler, so a repeated run, or two entries that
  // handle one channel, stops the loop there.
  for (const register of REGISTRARS) register();
}
