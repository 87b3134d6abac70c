import { BrowserWindow } from "electron";
import { listen } from "~/desktop/main/ipc/serve";

/** The window buttons that the page draws where the window has no system frame. */
export function registerWindowHandlers() {
  listen("window:minimize", (_message, { page }) => BrowserWindow.fromWebContents(page)?.minimize());
  listen("window:maximize", (_message, { page }) => {
    const window = BrowserWindow.fromWebContents(page);
    if (window?.isMaximized()) window.unmaximize();
    else window?.maximize();
  });
  listen("window:close", (_message, { page }) => BrowserWindow.fromWebContents(page)?.close());
}
