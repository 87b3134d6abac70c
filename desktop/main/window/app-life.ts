import type { BrowserWindow } from "electron";
import { isMacOS } from "~/desktop/main/system/os";

let isQuitting = false;
let trayPresent = false;

export function setIsQuitting(quitting: boolean) {
  isQuitting = quitting;
}

/** From now on closing the main window really closes it, and a crashed page stays down. */
export function markAppQuitting() {
  setIsQuitting(true);
}

export function getIsQuitting(): boolean {
  return isQuitting;
}

export function setTrayPresent(present: boolean) {
  trayPresent = present;
}

/** Where the application lives on in the dock or the tray, closing its window only hides it. */
function shouldHideOnClose(): boolean {
  return isMacOS || trayPresent;
}

export function shouldQuitWhenAllWindowsClose(): boolean {
  return !isMacOS;
}

export function installCloseBehavior(window: BrowserWindow) {
  window.on("close", (event) => {
    if (isQuitting || !shouldHideOnClose()) return;
    event.preventDefault();
    window.hide();
  });
}
