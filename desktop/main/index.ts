/*
 * Starts the application in two stages. Logging and crash reporting come first, then a lock lets a
 * single instance go on: it attaches its listeners at once and opens windows, tray and updater
 * when the runtime is ready. Quitting passes through the same listeners, which can put it off
 * while files are being written and ask for it again afterwards.
 */
import { app } from "electron";
import { installDownloadGuard } from "./files/download-guard";
import { holdQuitForFiles } from "./files/quit-hold";
import { registerAllIpcHandlers } from "./ipc/registrars";
import { shutdownMeetings } from "./meetings/channels";
import { initCrashReporting } from "./observability/crash-reporting";
import { initLogger } from "./observability/logger";
import { registerDeepLinkProtocolClient } from "./protocol/deep-link";
import { deliverLaunchDeepLink, handleDeepLinkUrl, handleSecondLaunch } from "./protocol/deep-link-queue";
import { registerAppProtocol, registerAppScheme } from "./protocol/page-protocol";
import { destroyQuickCaptureWindow, showQuickCaptureWindow } from "./quick-capture/capture-window";
import { initQuickCapture, stopQuickCapture } from "./quick-capture/quick-capture";
import { getActiveShortcut, onShortcutChange } from "./quick-capture/shortcut";
import { installPermissionHandlers } from "./security/permissions";
import { setWindowsAppUserModelId } from "./system/os";
import { createTray, refreshTrayMenu } from "./tray/tray";
import { initAutoUpdater } from "./updater/updater";
import { markAppQuitting, shouldQuitWhenAllWindowsClose } from "./window/app-life";
import { createMainWindow, onMainWindowClosed, revealMainWindow } from "./window/main-window";

// The order matters throughout: each step relies on the ones before it.

initLogger();
initCrashReporting();

if (app.requestSingleInstanceLock()) start();
else app.quit(); // The running instance is told of this launch.

/**
 * Runs without waiting for anything, so the listeners are in place before the runtime is ready and
 * a link or second launch that comes early finds its handler.
 */
function start() {
  registerAppScheme();
  setWindowsAppUserModelId(app.isPackaged);
  registerDeepLinkProtocolClient();

  app.on("before-quit", markAppQuitting);
  app.on("before-quit", shutdownMeetings);
  // Comes after the meetings' shutdown, so that a write which the shutdown registers at once is
  // already counted.
  app.on("before-quit", holdQuitForFiles);
  app.on("will-quit", holdQuitForFiles); // What came in while the windows were closing.
  // Holding the quit doesn't keep later listeners from running, so this can run again at the next
  // attempt.
  app.on("will-quit", stopQuickCapture);

  app.on("second-instance", (_event, commandLine) => handleSecondLaunch(commandLine));
  app.on("open-url", (event, address) => {
    event.preventDefault();
    handleDeepLinkUrl(address);
  });
  // Having a listener here turns off the runtime's default, which is to quit with the last window.
  app.on("window-all-closed", () => {
    if (shouldQuitWhenAllWindowsClose()) app.quit();
  });
  app.whenReady().then(open);
}

/**
 * What a page relies on is set up before the main window is created: its protocol, the permission
 * and download guards and the handlers that answer its calls.
 */
function open() {
  registerAppProtocol();
  installPermissionHandlers();
  installDownloadGuard();
  registerAllIpcHandlers();
  createMainWindow();
  onMainWindowClosed(destroyQuickCaptureWindow);
  initQuickCapture();
  const trayActions = {
    quickCapture: showQuickCaptureWindow,
    open: revealMainWindow,
    quit: () => app.quit(),
  };
  createTray(trayActions, getActiveShortcut);
  onShortcutChange(refreshTrayMenu);
  initAutoUpdater();
  deliverLaunchDeepLink(process.argv);
  app.on("activate", revealMainWindow);
}
