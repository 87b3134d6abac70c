/*
 * Works out window rectangles from display areas alone. One path centres a default size; the other
 * takes the first display that a saved rectangle still touches, shrinks the rectangle to fit and
 * shifts it inside.
 */
import type { Rectangle } from "electron";

const DEFAULT_WINDOW_SIZE = { width: 1200, height: 800 };

/** The default size in the middle of the primary display. */
export function centerDefaultBounds(primaryArea: Rectangle): Rectangle {
  const { width, height } = DEFAULT_WINDOW_SIZE;
  return {
    x: Math.floor(primaryArea.x + (primaryArea.width - width) / 2),
    y: Math.floor(primaryArea.y + (primaryArea.height - height) / 2),
    width,
    height,
  };
}

function overlapArea(a: Rectangle, b: Rectangle): number {
  // Negative when the two lie apart on this axis. Without the floor of zero below, two negative
  // sides would multiply into a positive area.
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  return Math.max(0, width) * Math.max(0, height);
}

/** Saved bounds pulled fully inside a display that is there now. */
export function clampWindowBounds(
  saved: Rectangle,
  displayAreas: readonly Rectangle[],
  primaryArea: Rectangle,
): Rectangle {
  const target = displayAreas.find((area) => overlapArea(saved, area) > 0) ?? primaryArea;
  const width = Math.min(saved.width, target.width);
  const height = Math.min(saved.height, target.height);
  // The size is cut first, so the upper limit cannot fall below the lower one.
  return {
    x: clamp(saved.x, target.x, target.x + target.width - width),
    y: clamp(saved.y, target.y, target.y + target.height - height),
    width,
    height,
  };
}

function clamp(value: number, low: number, high: number): number {
  return Math.max(low, Math.min(high, value));
}
