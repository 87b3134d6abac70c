/*
 * Keeps the tray icon and its menu. createTray stores the actions and the shortcut reader, makes
 * the icon and builds the first menu; later changes reach the menu through refreshTrayMenu, which
 * rebuilds it whole from the module's current state. Labels arrive from a page over
 * tray:set-labels and may come before or after the icon exists.
 */
import { join } from "node:path";
import { app, Menu, type MenuItemConstructorOptions, nativeImage, Tray } from "electron";
import { handle } from "~/desktop/main/ipc/serve";
import { log } from "~/desktop/main/observability/log";
import { isMacOS, isWindows } from "~/desktop/main/system/os";
import { setTrayPresent } from "~/desktop/main/window/app-life";
import type { TrayLabels } from "~/desktop/shared/contracts/tray";

const TRAY_TOOLTIP = "ORVIK";
const TRAY_ICON_DIRECTORY = "tray";
const TRAY_ICON_SOURCE_DIRECTORY = "build-resources";
const DEFAULT_TRAY_LABELS: TrayLabels = {
  quickCapture: "Quick capture",
  open: "Open ORVIK",
  quit: "Quit ORVIK",
};

interface TrayActions {
  quickCapture: () => void;
  open: () => void;
  quit: () => void;
}

let tray: Tray | null = null;
let labels = DEFAULT_TRAY_LABELS;
let actions: TrayActions | null = null;
/**
 * Read anew at each rebuild, so a changed shortcut shows only once refreshTrayMenu is called.
 */
let readAccelerator: () => string | null = () => null;

/** Puts the icon into the system's tray or menu bar, once. Without its image the application runs without a tray. */
export function createTray(trayActions: TrayActions, getAccelerator: () => string | null) {
  if (tray) return;
  actions = trayActions;
  readAccelerator = getAccelerator;

  const icon = nativeImage.createFromPath(trayIconPath());
  // Electron gives an empty image for a file it cannot load and doesn't throw. Returning here
  // leaves tray null, so later refreshes do nothing and setTrayPresent is not called.
  if (icon.isEmpty()) {
    log.warn("tray icon missing; running without a tray");
    return;
  }
  // macOS colours a template image to suit a light or dark menu bar.
  if (isMacOS) icon.setTemplateImage(true);
  tray = new Tray(icon);
  tray.setToolTip(TRAY_TOOLTIP);
  if (isWindows) tray.on("click", trayActions.open);
  refreshTrayMenu();
  setTrayPresent(true);
}

function trayIconPath(): string {
  // A packaged application finds the tray folder in its resources, an unpackaged run in
  // build-resources of the project.
  const folder = app.isPackaged ? process.resourcesPath : join(app.getAppPath(), TRAY_ICON_SOURCE_DIRECTORY);
  return join(folder, TRAY_ICON_DIRECTORY, isMacOS ? "trayTemplate.png" : "tray.png");
}

/** Shows the labels and the quick-capture shortcut as they are now. */
export function refreshTrayMenu() {
  // Labels set before the tray exists aren't lost: they stay in the module and createTray uses
  // them for its first menu.
  if (!tray || !actions) return;
  tray.setContextMenu(Menu.buildFromTemplate(buildTrayMenuTemplate(labels, readAccelerator(), actions)));
}

function buildTrayMenuTemplate(
  { quickCapture, open, quit }: TrayLabels,
  accelerator: string | null,
  run: TrayActions,
): MenuItemConstructorOptions[] {
  return [
    {
      label: quickCapture,
      click: run.quickCapture,
      // Only shown here: the global shortcut does the work.
      ...(accelerator && { accelerator, registerAccelerator: false }),
    },
    { label: open, click: run.open },
    { type: "separator" },
    { label: quit, click: run.quit },
  ];
}

export function registerTrayHandlers() {
  handle("tray:set-labels", (newLabels) => {
    labels = newLabels;
    refreshTrayMenu();
  });
}
