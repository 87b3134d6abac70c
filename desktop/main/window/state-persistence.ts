import { app, type BrowserWindow } from "electron";
import { errorFields, log } from "~/desktop/main/observability/log";
import { saveWindowState, type WindowState } from "./window-state";

const WINDOW_STATE_SAVE_DELAY_MS = 200;

/** Saves the window's position and size shortly after each change, and at once when it closes. */
export function installWindowStatePersistence(window: BrowserWindow, loaded: WindowState) {
  let isMaximized = loaded.isMaximized;
  // A window that starts maximised has no normal bounds of its own until it is first restored.
  let awaitsFirstRestore = loaded.isMaximized;
  let timer: NodeJS.Timeout | undefined;

  function save() {
    clearTimeout(timer);
    const bounds = awaitsFirstRestore ? loaded.bounds : window.getNormalBounds();
    try {
      saveWindowState(app.getPath("userData"), { bounds, isMaximized });
    } catch (error) {
      log.warn("window state save failed", errorFields(error));
    }
  }

  function schedule() {
    clearTimeout(timer);
    timer = setTimeout(save, WINDOW_STATE_SAVE_DELAY_MS);
  }

  window.on("move", schedule);
  window.on("resize", schedule);
  window.on("maximize", () => {
    isMaximized = true;
    schedule();
  });
  window.on("unmaximize", () => {
    isMaximized = false;
    awaitsFirstRestore = false;
    schedule();
  });
  window.on("close", save);
  window.on("closed", () => clearTimeout(timer));
}
