/*
 * Keeps a browser window and the application's idea of its place in step, over the browser's
 * debugging protocol. The returned function applies a placement; with a display, a timer also
 * compares the browser's bounds with those last seen and reports a difference. Both sides share
 * the count of running placements and the last seen bounds, which keeps the preview's own moves
 * from being reported as the user's.
 */
import type { Rectangle } from "electron";
import type { BrowserPage } from "./browser";
import { isHeadless } from "./launch-settings";

export interface Placement {
  bounds: Rectangle;
  state: "normal" | "minimized" | "maximized";
}

const lookIntervalMs = 500;

/**
 * Puts the browser's window where the application's stands. With a display, it also tells where the user moves it;
 * the browser reports no such event.
 */
export function followPlacement(
  { page, protocol }: BrowserPage,
  onUserPlaced: (placement: Placement) => void,
) {
  let placing = 0;
  let seen = "";

  async function place({ bounds, state }: Placement) {
    const { windowId } = await protocol.send("Browser.getWindowForTarget");
    const { x: left, y: top, width, height } = bounds;
    if (isHeadless) {
      await protocol.send("Browser.setWindowBounds", { windowId, bounds: { left, top, width, height } });
      await page.setViewportSize({ width, height });
      return;
    }
    // The protocol does not move or resize a minimised or maximised window, so it becomes normal
    // first and takes its final state last.
    await protocol.send("Browser.setWindowBounds", { windowId, bounds: { windowState: "normal" } });
    // With bars of 85 pixels, a page height of 800 needs 885 outside; look takes the bars off
    // again.
    const outer = { left, top, width, height: height + (await browserFrameHeight()) };
    await protocol.send("Browser.setWindowBounds", { windowId, bounds: outer });
    if (state === "normal") return;
    await protocol.send("Browser.setWindowBounds", { windowId, bounds: { windowState: state } });
  }

  /** The browser's own bars stand above the page. */
  function browserFrameHeight(): Promise<number> {
    return page.evaluate<number>("outerHeight - innerHeight");
  }

  async function look() {
    if (placing > 0) return;
    const { bounds } = await protocol.send("Browser.getWindowForTarget");
    const { left: x = 0, top: y = 0, width = 0, height = 0, windowState: state } = bounds;
    const now = JSON.stringify(bounds);
    // The first look after a placement only records. The count is checked again because a
    // placement may have begun during the request above.
    const isNews = seen !== "" && seen !== now && placing === 0;
    seen = now;
    if (!isNews || state === "fullscreen" || state === undefined) return;
    onUserPlaced({ bounds: { x, y, width, height: height - (await browserFrameHeight()) }, state });
  }

  if (!isHeadless) {
    const timer = setInterval(() => look().catch(() => clearInterval(timer)), lookIntervalMs);
    page.once("close", () => clearInterval(timer));
  }

  return async (placement: Placement) => {
    // A count rather than a flag, because placements can overlap and the first to finish must not
    // let look resume.
    placing += 1;
    try {
      await place(placement);
    } finally {
      placing -= 1;
      seen = "";
    }
  };
}
