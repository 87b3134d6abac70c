import { categoriesWidth, type Point } from "./layout-map";

/** Where the map lies in its window: its own corner's place there, and how much it is enlarged. */
export interface MapView {
  tx: number;
  ty: number;
  scale: number;
}

export interface Size {
  width: number;
  height: number;
}

const minScale = 0.35;
const maxScale = 2.5;

/** A phone's window. One of medium width leaves the map this much beside the rail. */
const phonePx = 704;

/** The map as it opens: at its own size, on a phone as much smaller as it takes to have the categories in sight. */
export function centred(centre: Point, { width, height }: Size): MapView {
  const scale = width < phonePx ? Math.max(minScale, width / categoriesWidth) : 1;
  return { tx: width / 2 - centre.x * scale, ty: height / 2 - centre.y * scale, scale };
}

export const movedBy = (view: MapView, x: number, y: number): MapView => ({
  ...view,
  tx: view.tx + x,
  ty: view.ty + y,
});

/** Zooms by a factor. What lies at the point of the window stays there. */
export function zoomedAt({ tx, ty, scale }: MapView, point: Point, factor: number): MapView {
  const zoomed = Math.min(maxScale, Math.max(minScale, scale * factor));
  const change = zoomed / scale;
  return {
    tx: point.x - (point.x - tx) * change,
    ty: point.y - (point.y - ty) * change,
    scale: zoomed,
  };
}

/** The map's part that can be seen, a little more than that, in its own pixels. */
export function seenPart({ tx, ty, scale }: MapView, { width, height }: Size, margin: number) {
  return {
    left: -tx / scale - margin,
    top: -ty / scale - margin,
    right: (width - tx) / scale + margin,
    bottom: (height - ty) / scale + margin,
  };
}
export type MapPart = ReturnType<typeof seenPart>;

/** Lines are drawn for parts of this size, so that they seldom change while the map moves. */
const linksPartPx = 1000;

/** The parts of the map that can be seen a little of. */
export function partsAround({ left, top, right, bottom }: MapPart): MapPart {
  const outwards = (round: (value: number) => number, value: number) =>
    round(value / linksPartPx) * linksPartPx;
  return {
    left: outwards(Math.floor, left),
    top: outwards(Math.floor, top),
    right: outwards(Math.ceil, right),
    bottom: outwards(Math.ceil, bottom),
  };
}

export const isWithin = ({ left, top, right, bottom }: MapPart, { x, y }: Point): boolean =>
  x >= left && x <= right && y >= top && y <= bottom;

/** Where a node stands in the window. */
export const boxInWindow = ({ tx, ty, scale }: MapView, { x, y }: Point, size: number) => ({
  left: tx + (x - size / 2) * scale,
  top: ty + (y - size / 2) * scale,
  width: size * scale,
  height: size * scale,
});

/** Kept clear of what floats over the map: the tools above, the hints and the way to the rest below. */
const clearance = { side: 24, top: 84, bottom: 64 };
/** Where the window is narrower, both stand in two lines, as `memory-map.css` has it for the tools too. */
const oneLinePx = 864;
const secondLinePx = 48;

/** Moves the map no farther than it takes to have a node whole in sight. */
export function withInSight(view: MapView, node: Point, size: number, window: Size): MapView {
  const { left, top, width, height } = boxInWindow(view, node, size);
  const { side, top: above, bottom: below } = clearance;
  const more = window.width < oneLinePx ? secondLinePx : 0;
  return movedBy(
    view,
    shiftInto(left, width, side, window.width - side),
    shiftInto(top, height, above + more, window.height - below - more),
  );
}

function shiftInto(start: number, length: number, from: number, to: number): number {
  if (start < from) return from - start;
  return Math.min(0, to - (start + length));
}
