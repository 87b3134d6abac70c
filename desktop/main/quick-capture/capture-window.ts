/*
 * Keeps one frameless, transparent window for capturing a short text and shows it on the display
 * where the mouse pointer is. Showing makes the window if there is none, places it, and reveals it
 * at once or, while its page still loads, leaves a wish that the load handler fulfils. Hiding
 * keeps the window for the next use, whereas a failed load or a lost renderer discards it. The
 * three module variables describe the current window and are reset together when it goes.
 */
import { app, BrowserWindow, screen, type WebContents } from "electron";
import { errorFields, log } from "~/desktop/main/observability/log";
import { installNavigationGuards } from "~/desktop/main/security/navigation";
import { isMacOS, isWindows } from "~/desktop/main/system/os";
import { getRendererRouteUrl, getRendererUrl } from "~/desktop/main/window/addresses";
import { loadAborted } from "~/desktop/main/window/document-watch";
import { WEB_PREFERENCES } from "~/desktop/main/window/web-preferences";
import { captureWindowBounds } from "./capture-geometry";

const QUICK_CAPTURE_WINDOW_SIZE = { width: 552, height: 132 };
const QUICK_CAPTURE_VERTICAL_ANCHOR = 0.25;
const QUICK_CAPTURE_WINDOW_BACKGROUND = "#00000000";
const QUICK_CAPTURE_ROUTE = "/capture";

/** Made when first shown, then kept hidden between uses. */
let captureWindow: BrowserWindow | null = null;
/**
 * Holds for the current window: a hidden one stays loaded, so the next use can reveal it without
 * waiting.
 */
let isLoaded = false;
let revealOnLoad = false;

/** Shows the window where the user is working: on the display under the mouse pointer. */
export function showQuickCaptureWindow() {
  const window = ensureCaptureWindow();
  const { workArea } = screen.getDisplayNearestPoint(screen.getCursorScreenPoint());
  // Placed anew at each use, since the pointer may have moved to another display.
  window.setBounds(captureWindowBounds(workArea, QUICK_CAPTURE_WINDOW_SIZE, QUICK_CAPTURE_VERTICAL_ANCHOR));
  if (isLoaded) reveal(window);
  else revealOnLoad = true;
}

export function hideQuickCaptureWindow() {
  // Also cancels a reveal that still waits for the page; otherwise the window would pop up after
  // it was dismissed.
  revealOnLoad = false;
  if (captureWindow?.isVisible()) captureWindow.hide();
}

export function toggleQuickCaptureWindow() {
  // A waiting reveal counts as shown, so a second press during the load calls it off.
  if (revealOnLoad || captureWindow?.isVisible()) hideQuickCaptureWindow();
  else showQuickCaptureWindow();
}

export function destroyQuickCaptureWindow() {
  if (captureWindow) discard(captureWindow);
}

export function isQuickCaptureWebContents(page: WebContents): boolean {
  return captureWindow?.webContents.id === page.id;
}

function ensureCaptureWindow(): BrowserWindow {
  if (captureWindow) return captureWindow;
  const window = new BrowserWindow({
    ...QUICK_CAPTURE_WINDOW_SIZE,
    ...(isMacOS && { type: "panel" }),
    show: false,
    frame: false,
    transparent: true,
    backgroundColor: QUICK_CAPTURE_WINDOW_BACKGROUND,
    hasShadow: false,
    resizable: false,
    movable: false,
    minimizable: false,
    maximizable: false,
    fullscreenable: false,
    skipTaskbar: true,
    alwaysOnTop: true,
    webPreferences: WEB_PREFERENCES,
  });
  captureWindow = window;

  window.setAlwaysOnTop(true, isMacOS ? "screen-saver" : "floating");
  if (!isWindows) {
    // Otherwise macOS would take the application out of the Dock while the window shows.
    window.setVisibleOnAllWorkspaces(true, { visibleOnFullScreen: true, skipTransformProcessType: true });
  }
  window.on("blur", hideQuickCaptureWindow);
  window.on("closed", () => forget(window));
  watchPage(window);
  installNavigationGuards(window.webContents, getRendererUrl(app.isPackaged));
  window.loadURL(getRendererRouteUrl(app.isPackaged, QUICK_CAPTURE_ROUTE)).catch((error: unknown) => {
    // After a failure that did-fail-load has handled, the window is no longer the current one, and
    // nothing is logged twice.
    if (window !== captureWindow) return; // It went while it loaded.
    log.error("quick-capture load rejected", { message: errorFields(error).message });
    discard(window);
  });
  return window;
}

function watchPage(window: BrowserWindow) {
  const page = window.webContents;
  page.on("did-finish-load", () => {
    isLoaded = true;
    if (revealOnLoad) reveal(window);
    revealOnLoad = false;
  });
  page.on("render-process-gone", (_event, { reason }) => {
    log.error("quick-capture renderer gone", { reason });
    discard(window);
  });
  page.on("did-fail-load", (_event, code, description, _address, isMainFrame) => {
    // A failed subframe or an aborted load leaves the window in use.
    if (!isMainFrame || code === loadAborted) return;
    log.error("quick-capture load failed", { code, description });
    discard(window);
  });
}

function reveal(window: BrowserWindow) {
  window.show();
  window.focus();
  window.webContents.focus();
}

/** The next use gets a new window. */
function discard(window: BrowserWindow) {
  // Forgotten before it is destroyed, so the "closed" event that follows finds nothing left to
  // reset.
  forget(window);
  if (!window.isDestroyed()) window.destroy();
}

function forget(window: BrowserWindow) {
  // A late event of an earlier window must not wipe the state of its successor.
  if (window !== captureWindow) return;
  captureWindow = null;
  isLoaded = false;
  revealOnLoad = false;
}
