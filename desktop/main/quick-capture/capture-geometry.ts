import type { Rectangle, Size } from "electron";

/** Centred across a display's work area; the anchor says how far down the window's middle is, from 0 to 1. */
export function captureWindowBounds(area: Rectangle, { width, height }: Size, anchor: number): Rectangle {
  const middle = area.y + Math.round(area.height * anchor);
  return {
    x: area.x + Math.round((area.width - width) / 2),
    y: Math.max(area.y, middle - Math.round(height / 2)),
    width,
    height,
  };
}
