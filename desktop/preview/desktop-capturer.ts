/*
 * Answers a request for capture sources with a fixed entry for the screen and one for each open
 * window, as far as the asked types include them.
 */
import { BrowserWindow } from "./browser-window";
import { Surface } from "./surface";

/** Knows of the preview's own windows only. */
class DesktopCapturer extends Surface {
  async getSources({ types }: { types: string[] }) {
    const screens = types.includes("screen") ? [{ id: "screen:0:0", name: "Entire screen" }] : [];
    const windows = types.includes("window") ? BrowserWindow.getAllWindows() : [];
    return [...screens, ...windows.map(({ id }) => ({ id: `window:${id}:0`, name: `ORVIK ${id}` }))];
  }
}

export const desktopCapturer = new DesktopCapturer();
