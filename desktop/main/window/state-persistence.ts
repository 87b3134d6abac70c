import { app, type BrowserWindow } from "electron";
import { errorFields, log } from "~/desktop/main/observability/log";
import { saveWindowState, saveWindowStateAsync, type WindowState } from "./window-state";

const WINDOW_STATE_SAVE_DELAY_MS = 200;

/** Saves the window's position and size shortly after each change, and at once when it closes. */
export function installWindowStatePersistence(window: BrowserWindow, loaded: WindowState) {
  const userDataFolder = app.getPath("userData");
  let isMaximized = loaded.isMaximized;
  // A window that starts maximised has no normal bounds of its own until it is first restored.
  let awaitsFirstRestore = loaded.isMaximized;
  let timer: NodeJS.Timeout | undefined;
  let isWriting = false;
  let isWriteWanted = false;
  let isClosed = false;
  /** Raised by each write on close: a slower write that began before it must not land over it. */
  let closeWrites = 0;

  function currentState(): WindowState {
    const hasOwnBounds = !window.isDestroyed() && !awaitsFirstRestore;
    return { bounds: hasOwnBounds ? window.getNormalBounds() : loaded.bounds, isMaximized };
  }

  function reportFailure(error: unknown) {
    log.warn("window state save failed", errorFields(error));
  }

  async function write() {
    if (isClosed) return;
    if (isWriting) {
      isWriteWanted = true;
      return;
    }
    isWriting = true;
    const closeWritesBefore = closeWrites;
    try {
      await saveWindowStateAsync(userDataFolder, currentState(), () => closeWrites === closeWritesBefore);
    } catch (error) {
      reportFailure(error);
    }
    isWriting = false;
    if (isWriteWanted) {
      isWriteWanted = false;
      await write();
    }
  }

  function schedule() {
    clearTimeout(timer);
    timer = setTimeout(write, WINDOW_STATE_SAVE_DELAY_MS);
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
  window.on("close", () => {
    clearTimeout(timer);
    closeWrites += 1;
    try {
      saveWindowState(userDataFolder, currentState());
    } catch (error) {
      reportFailure(error);
    }
  });
  window.on("closed", () => {
    isClosed = true;
    isWriteWanted = false;
    clearTimeout(timer);
  });
}
