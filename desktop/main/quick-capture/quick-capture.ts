/*
 * Connects the parts of quick capture: the global shortcut toggles the capture window, and the
 * text submitted there goes through the delivery queue to the main window's page. The IPC handlers
 * serve both pages as well as the choice of the shortcut.
 */
import { randomUUID } from "node:crypto";
import { globalShortcut } from "electron";
import { onAccountLeft } from "~/desktop/main/auth/account-change";
import { handle } from "~/desktop/main/ipc/serve";
import { isMacOS } from "~/desktop/main/system/os";
import { revealMainWindow } from "~/desktop/main/window/main-window";
import { acceleratorLabel, isPreset, QUICK_CAPTURE_PRESETS } from "./accelerator";
import {
  destroyQuickCaptureWindow,
  hideQuickCaptureWindow,
  toggleQuickCaptureWindow,
} from "./capture-window";
import {
  deliverOrQueueCapture,
  discardPendingCaptures,
  forgetFiledCapture,
  markCaptureRendererReady,
  markCaptureRendererUnready,
  restorePendingCaptures,
} from "./delivery-queue";
import { changeShortcut, getShortcut, startShortcut } from "./shortcut";
import { loadShortcutSetting, saveShortcutSetting } from "./shortcut-setting";

/** Takes up the captures of the last run and starts the shortcut. */
export function initQuickCapture() {
  // Registered before the restore starts, so an account that leaves during the read still voids
  // what it brings.
  onAccountLeft(discardPendingCaptures);
  void restorePendingCaptures();
  startShortcut(loadShortcutSetting(), toggleQuickCaptureWindow);
}

export function stopQuickCapture() {
  // Releases every global shortcut of the application; after that no key press can make a new
  // capture window.
  globalShortcut.unregisterAll();
  destroyQuickCaptureWindow();
}

export function registerQuickCaptureHandlers() {
  handle("quick-capture:submit", ({ text }) => {
    hideQuickCaptureWindow();
    // The id is made here and comes back with "quick-capture:filed", which is how the queue knows
    // what to remove.
    deliverOrQueueCapture({ id: randomUUID(), text });
  });
  handle("quick-capture:hide", hideQuickCaptureWindow);
  handle("quick-capture:get-shortcut", () => ({ ...getShortcut(), presets: describePresets() }));
  handle("quick-capture:set-shortcut", ({ accelerator }) => setQuickCaptureShortcut(accelerator));
  handle("quick-capture:ready", markCaptureRendererReady);
  handle("quick-capture:unready", markCaptureRendererUnready);
  handle("quick-capture:filed", ({ id }) => forgetFiledCapture(id));
  handle("quick-capture:open-in-app", revealMainWindow);
}

function describePresets() {
  return QUICK_CAPTURE_PRESETS.map((accelerator) => ({
    accelerator,
    label: acceleratorLabel(accelerator, isMacOS),
  }));
}

function setQuickCaptureShortcut(accelerator: string | null) {
  // Null passes, as it switches the shortcut off. An unknown accelerator is an error of the caller
  // and throws, while one that is taken is an ordinary answer.
  if (accelerator !== null && !isPreset(accelerator)) {
    throw new Error("not a quick-capture preset on this platform");
  }
  if (!changeShortcut(accelerator)) return { ok: false, reason: "taken" } as const;
  // Saved after the change has succeeded, so a refused shortcut never replaces the stored one.
  saveShortcutSetting(accelerator);
  return { ok: true, accelerator } as const;
}
