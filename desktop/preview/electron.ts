// biome-ignore-all lint/performance/noBarrelFile: this module takes the place of the one that the runtime offers.

import "./journey-control";
import { missing, Surface } from "./surface";

// Every name that the runtime's module gives a main process. The ones that nothing calls yet throw by name when used.

export { app } from "./app";
export { BrowserWindow } from "./browser-window";
export { clipboard } from "./clipboard";
export { desktopCapturer } from "./desktop-capturer";
export { globalShortcut } from "./global-shortcut";
export { ipcMain } from "./ipc-main";
export { net } from "./net";
export { Notification } from "./notification";
export { protocol } from "./page-protocol";
export { safeStorage } from "./safe-storage";
export { screen } from "./screen";
export { session } from "./session";
export { shell } from "./shell";
export { systemPreferences } from "./system-preferences";
export { Menu, nativeImage, Tray } from "./tray";
export { webContents } from "./web-contents-list";

/** The crash client wraps this function in one of its own; nothing calls it. */
class UtilityProcess extends Surface {
  fork = missing("utilityProcess.fork");
}

export const autoUpdater = new Surface();
export const powerMonitor = new Surface();
export const utilityProcess = new UtilityProcess();
export const BaseWindow = missing("BaseWindow");
export const BrowserView = missing("BrowserView");
export const contentTracing = missing("contentTracing");
export const crashReporter = missing("crashReporter");
export const dialog = missing("dialog");
export const inAppPurchase = missing("inAppPurchase");
export const MenuItem = missing("MenuItem");
export const MessageChannelMain = missing("MessageChannelMain");
export const nativeTheme = missing("nativeTheme");
export const netLog = missing("netLog");
export const powerSaveBlocker = missing("powerSaveBlocker");
export const pushNotifications = missing("pushNotifications");
export const ShareMenu = missing("ShareMenu");
export const TouchBar = missing("TouchBar");
export const View = missing("View");
export const WebContentsView = missing("WebContentsView");
export const webFrameMain = missing("webFrameMain");
