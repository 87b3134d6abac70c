import { hookupIpc } from "@sentry/electron/preload-namespaced";
import { contextBridge } from "electron";
import type { Platform } from "~/desktop/shared/platform";
import { createAuthBridge } from "./auth";
import { createCaptureBridge } from "./capture";
import { createClipboardBridge } from "./clipboard";
import { createContactsBridge } from "./contacts";
import { createCoreBridge } from "./core";
import { createDeepLinkBridge } from "./deep-link";
import { createMeetingsBridge } from "./meetings";
import { areCrashReportsOn, isOwnPage } from "./page";
import { createQuickCaptureBridge } from "./quick-capture";
import { createShellBridge } from "./shell";
import { createSystemBridge } from "./system";
import { createTrayBridge } from "./tray";
import { createUpdaterBridge } from "./updater";
import { createWakewordBridge } from "./wakeword";

/** Gives the application's own pages the `platform` object, and no other document. */
export function exposePlatform() {
  if (!isOwnPage()) return;
  const platform: Platform = {
    ...createCoreBridge(),
    clipboard: createClipboardBridge(),
    shell: createShellBridge(),
    contacts: createContactsBridge(),
    system: createSystemBridge(),
    capture: createCaptureBridge(),
    wakeword: createWakewordBridge(),
    meetings: createMeetingsBridge(),
    auth: createAuthBridge(),
    deepLink: createDeepLinkBridge(),
    updater: createUpdaterBridge(),
    quickCapture: createQuickCaptureBridge(),
    tray: createTrayBridge(),
  };
  contextBridge.exposeInMainWorld("platform", platform);
  if (areCrashReportsOn()) hookupIpc();
}
