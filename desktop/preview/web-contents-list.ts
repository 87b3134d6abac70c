/*
 * Looks pages up through the windows BrowserWindow lists at that moment; an unknown id gives
 * undefined.
 */
import { BrowserWindow } from "./browser-window";
import { Surface } from "./surface";

class WebContentsList extends Surface {
  getAllWebContents() {
    return BrowserWindow.getAllWindows().map((window) => window.webContents);
  }

  fromId(id: number) {
    return this.getAllWebContents().find((page) => page.id === id);
  }
}

export const webContents = new WebContentsList();
