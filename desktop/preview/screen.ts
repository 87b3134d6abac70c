/*
 * Describes the preview's single display from measurements taken in a browser page. `readScreen`
 * fills a list that the getters share, so it has to finish first: until then `getAllDisplays`
 * gives an empty list, and the methods that need the primary display throw.
 */
import type { Display, Point } from "electron";
import { startBrowser } from "./browser";
import { Surface } from "./surface";

const displays: Display[] = [];

class Screen extends Surface {
  getAllDisplays(): Display[] {
    return displays;
  }

  getPrimaryDisplay(): Display {
    const [primary] = displays;
    if (!primary) throw new Error("The screen is known once the application is ready.");
    return primary;
  }

  /** The middle of the screen: no browser tells where the pointer is. */
  getCursorScreenPoint(): Point {
    const { x, y, width, height } = this.getPrimaryDisplay().bounds;
    // Rounded down to whole pixels: a width of 1367 from x = 0 gives 683.
    return { x: Math.floor(x + width / 2), y: Math.floor(y + height / 2) };
  }

  getDisplayNearestPoint(_point: Point): Display {
    return this.getPrimaryDisplay();
  }
}

export const screen = new Screen();

interface Measure {
  width: number;
  height: number;
  availWidth: number;
  availHeight: number;
  scaleFactor: number;
}

/**
 * Kept as text because it runs in the page, where `screen` is the browser's object and not the one
 * exported here.
 */
const measureScreen = `({
  width: screen.width,
  height: screen.height,
  availWidth: screen.availWidth,
  availHeight: screen.availHeight,
  scaleFactor: devicePixelRatio,
})`;

/** Reads the size of the screen that the browser shows its windows on. */
export async function readScreen() {
  const context = await startBrowser();
  const [page] = context.pages();
  // Replaces the content in place, because callers of `getAllDisplays` hold this very array.
  // Without an open page the list stays as it was.
  if (page) displays.splice(0, displays.length, describeDisplay(await page.evaluate<Measure>(measureScreen)));
}

/**
 * A height of 900 with 875 available puts the work area at y = 25. Sizes and scale factor are
 * measured; the other values are fixed.
 */
function describeDisplay({ width, height, availWidth, availHeight, scaleFactor }: Measure): Display {
  // A menu bar stands above the work area.
  const workArea = { x: 0, y: height - availHeight, width: availWidth, height: availHeight };
  return {
    id: 1,
    label: "Preview",
    internal: true,
    detected: true,
    bounds: { x: 0, y: 0, width, height },
    size: { width, height },
    workArea,
    workAreaSize: { width: availWidth, height: availHeight },
    nativeOrigin: { x: 0, y: 0 },
    scaleFactor,
    rotation: 0,
    displayFrequency: 60,
    colorDepth: 24,
    colorSpace: "srgb",
    depthPerComponent: 8,
    monochrome: false,
    maximumCursorSize: { width: 128, height: 128 },
    accelerometerSupport: "unknown",
    touchSupport: "unknown",
  };
}
