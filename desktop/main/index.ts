import { app } from "electron";
import { installDownloadGuard } from "./files/download-guard";
import { registerAllIpcHandlers } from "./ipc/registrars";
import { shutdownMeetings } from "./meetings/channels";
import { initCrashReporting } from "./observability/crash-reporting";
import { initLogger } from "./observability/logger";
import { registerAppProtocol, registerAppScheme } from "./protocol/page-protocol";
import { installPermissionHandlers } from "./security/permissions";
import { setWindowsAppUserModelId } from "./system/os";
import { createTray } from "./tray/tray";
import { initAutoUpdater } from "./updater/updater";
import { markAppQuitting, shouldQuitWhenAllWindowsClose } from "./window/app-life";
import { createMainWindow, focusMainWindow, revealMainWindow } from "./window/main-window";

// The order matters throughout: each step relies on the ones before it.

initLogger();
initCrashReporting();

if (app.requestSingleInstanceLock()) start();
else app.quit(); // The running instance is told of this launch.

function start() {
  registerAppScheme();
  setWindowsAppUserModelId(app.isPackaged);
  // Deep links: claim the orvik: scheme.

  app.on("before-quit", markAppQuitting);
  app.on("before-quit", shutdownMeetings);
  // Quick capture: hold the quit while captures are written; on will-quit release its shortcuts.

  app.on("second-instance", focusMainWindow); // Deep links: deliver the one in its command line.
  // Deep links: open-url.
  app.on("window-all-closed", () => {
    if (shouldQuitWhenAllWindowsClose()) app.quit();
  });
  app.whenReady().then(open);
}

function open() {
  registerAppProtocol();
  installPermissionHandlers();
  installDownloadGuard();
  registerAllIpcHandlers();
  createMainWindow();
  // Quick capture: close its window with the main window, then restore pending captures and the shortcut.
  // Quick capture: opens its window from the tray, and shows its shortcut there.
  const trayActions = { quickCapture: revealMainWindow, open: revealMainWindow, quit: () => app.quit() };
  createTray(trayActions, () => null);
  initAutoUpdater();
  // Deep links: deliver the one in this launch's command line.
  app.on("activate", revealMainWindow);
}
