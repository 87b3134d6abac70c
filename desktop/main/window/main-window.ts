import { app, BrowserWindow, type BrowserWindowConstructorOptions, screen, type WebContents } from "electron";
import { errorFields, log } from "~/desktop/main/observability/log";
import { installNavigationGuards } from "~/desktop/main/security/navigation";
import { isMacOS, isWindows } from "~/desktop/main/system/os";
import type { PushPayload } from "~/desktop/shared/channel-contracts";
import type { DeepLink } from "~/desktop/shared/contracts/deep-link";
import type { UpdaterStatus } from "~/desktop/shared/contracts/updater";
import type { PushChannel } from "~/desktop/shared/ipc-contract";
import { getRendererUrl } from "./addresses";
import { installCloseBehavior } from "./app-life";
import { installCrashRecovery } from "./crash-recovery";
import { installWindowStatePersistence } from "./state-persistence";
import { WEB_PREFERENCES } from "./web-preferences";
import { loadWindowState } from "./window-state";

const MINIMUM_WINDOW_SIZE = { minWidth: 900, minHeight: 600 };
const WINDOW_BACKGROUND_COLOR = "#0a0a0e";
const MAC_TRAFFIC_LIGHT_POSITION = { x: 14, y: 26 };

let mainWindow: BrowserWindow | null = null;
const createdListeners = new Set<(page: WebContents) => void>();
const closedListeners = new Set<() => void>();

function liveWindow(): BrowserWindow | null {
  return mainWindow && !mainWindow.isDestroyed() ? mainWindow : null;
}

/** The main window, created when there is none; a hidden one waits to be revealed. */
export function createMainWindow({ hidden = false } = {}): BrowserWindow {
  const existing = liveWindow();
  if (existing) return existing;

  const state = loadWindowState(
    app.getPath("userData"),
    screen.getAllDisplays().map((display) => display.workArea),
    screen.getPrimaryDisplay().workArea,
  );
  const window = new BrowserWindow({
    ...state.bounds,
    ...titleBar(),
    ...MINIMUM_WINDOW_SIZE,
    backgroundColor: WINDOW_BACKGROUND_COLOR,
    show: !hidden,
    webPreferences: WEB_PREFERENCES,
  });
  mainWindow = window;

  // A close first saves the state, then may turn into a hide.
  installWindowStatePersistence(window, state);
  installCloseBehavior(window);
  if (state.isMaximized) {
    // A window that is shown is never announced as ready to show; one that is hidden would appear at once.
    if (hidden) window.once("show", () => window.maximize());
    else window.maximize();
  }
  for (const listener of createdListeners) listener(window.webContents);
  logPageFaults(window.webContents);
  installCrashRecovery(window);

  const address = getRendererUrl(app.isPackaged);
  installNavigationGuards(window.webContents, address);
  window.loadURL(address).catch((error: unknown) => {
    log.error("renderer load rejected", { message: errorFields(error).message });
  });

  window.on("closed", () => {
    mainWindow = null;
    for (const listener of closedListeners) listener();
  });
  return window;
}

function titleBar(): BrowserWindowConstructorOptions {
  if (isMacOS) return { titleBarStyle: "hiddenInset", trafficLightPosition: MAC_TRAFFIC_LIGHT_POSITION };
  return isWindows ? { frame: false, thickFrame: true } : { frame: false };
}

function logPageFaults(page: WebContents) {
  page.on("did-fail-load", (_event, errorCode, errorDescription, _address, isMainFrame) => {
    if (isMainFrame) log.error("renderer failed to load", { errorCode, errorDescription });
  });
  page.on("console-message", ({ level, message, sourceId, lineNumber }) => {
    if (level !== "error") return;
    log.warn("renderer console error", {
      message: message.slice(0, 200),
      source: sourceId.split("/").at(-1),
      line: lineNumber,
    });
  });
}

/** Hands a listener the page of each main window before anything is loaded there. */
export function onMainWindowCreated(listener: (page: WebContents) => void) {
  createdListeners.add(listener);
}

/** Runs a listener whenever the main window is closed for good; returns the function that removes it. */
export function onMainWindowClosed(listener: () => void): () => void {
  closedListeners.add(listener);
  return () => {
    closedListeners.delete(listener);
  };
}

export function hasMainWindow(): boolean {
  return liveWindow() !== null;
}

/** Brings the main window to the front, if there is one. */
export function focusMainWindow() {
  const window = liveWindow();
  if (!window) return;
  if (window.isMinimized()) window.restore();
  if (!window.isVisible()) window.show();
  window.focus();
}

/** Brings the main window to the front, creating it when there is none. */
export function revealMainWindow() {
  createMainWindow();
  focusMainWindow();
}

export function getMainWebContents(): WebContents | null {
  return liveWindow()?.webContents ?? null;
}

/** Whether a page is the main window's; a reload leaves it the same page. */
export function isMainWindowWebContents(page: WebContents): boolean {
  return getMainWebContents()?.id === page.id;
}

/** Sends a push to the main window's page; without a main window it is dropped. */
export function sendToRenderer<C extends PushChannel>(channel: C, payload: PushPayload<C>) {
  getMainWebContents()?.send(channel, payload);
}

export function sendDeepLinkToRenderer(link: DeepLink) {
  sendToRenderer("deep-link:received", link);
}

export function sendUpdaterStatusToRenderer(status: UpdaterStatus) {
  sendToRenderer("updater:status", status);
}
