/*
 * Builds an animated drawing as plain nested objects in Lottie's JSON and compresses it with gzip.
 * Small helpers make values, paints, paths and groups; steam and glass combine them into layers,
 * and the exported function numbers these and wraps them up. The glass is built while the module
 * loads, so the constants it uses must stand above it.
 */
import { gzipSync } from "node:zlib";

/* A glass of tea that steams, in the format of the messengers' animated stickers. */

const frames = 180;

type Point = readonly [x: number, y: number];

/** A value that stays, and one that goes from the first to the last and back while the sticker plays. */
const still = (value: unknown) => ({ a: 0, k: value });
/**
 * Keyframes at 0, 90 and 180: the last repeats the first, so the loop closes without a jump.
 */
const moving = (from: readonly number[], to: readonly number[]) => {
  const ease = { i: { x: [0.4], y: [1] }, o: { x: [0.6], y: [0] } };
  return {
    a: 1,
    k: [
      { t: 0, s: from, ...ease },
      { t: frames / 2, s: to, ...ease },
      { t: frames, s: from },
    ],
  };
};

/**
 * Takes channels from 0 to 255 and gives them from 0 to 1, so 51 becomes 0.2; the fourth number is
 * full opacity.
 */
const colour = (...[red, green, blue]: readonly [number, number, number]) =>
  still([red / 255, green / 255, blue / 255, 1]);
const fill = (c: unknown) => ({ ty: "fl", c, o: still(100), r: 1 });
const stroke = (c: unknown, width: number) => ({ ty: "st", c, o: still(100), w: still(width), lc: 2, lj: 2 });
const asDrawn = {
  ty: "tr",
  p: still([0, 0]),
  a: still([0, 0]),
  s: still([100, 100]),
  r: still(0),
  o: still(100),
};
/**
 * The transform goes last in the group and changes nothing.
 */
const group = (...items: unknown[]) => ({ ty: "gr", it: [...items, asDrawn] });

/** A line through points, each of which may bend it by the way to its next handle. */
function path(
  points: readonly Point[],
  { bend = [0, 0], isClosed = false }: { bend?: Point; isClosed?: boolean } = {},
) {
  // Handles are relative to their point. Opposite ones keep the curve smooth: [14, -16] out means
  // [-14, 16] in.
  const back = bend.map((way) => -way);
  return {
    ty: "sh",
    ks: still({ c: isClosed, v: points, i: points.map(() => back), o: points.map(() => bend) }),
  };
}

interface Layer {
  shapes: unknown[];
  opacity?: unknown;
  position?: unknown;
}

/**
 * The index comes from map, while ind counts from 1. Shapes are drawn around 0, 0, which the
 * default position puts at the centre of the 512 canvas.
 */
const layer = ({ shapes, opacity = still(100), position = still([256, 256, 0]) }: Layer, index: number) => ({
  ty: 4,
  ind: index + 1,
  ip: 0,
  op: frames,
  st: 0,
  ks: { o: opacity, r: still(0), p: position, a: still([0, 0, 0]), s: still([165, 165, 100]) },
  shapes,
});

/**
 * The outer wisps drift apart as they rise: x of -36 moves from 256 to 250, x of 36 to 262.
 */
const steam = (x: number): Layer => ({
  shapes: [
    group(
      path(
        [
          [x, -60],
          [x, -110],
          [x, -160],
        ],
        { bend: [14, -16] },
      ),
      stroke(colour(232, 224, 210), 11),
    ),
  ],
  opacity: moving([15], [85]),
  position: moving([256, 262, 0], [256 + x / 6, 238, 0]),
});

const glass: Layer = {
  shapes: [
    group(
      path(
        [
          [-78, -34],
          [78, -34],
          [58, 138],
          [-58, 138],
        ],
        { isClosed: true },
      ),
      stroke(colour(250, 246, 238), 12),
    ),
    group(
      path(
        [
          [-70, 0],
          [70, 0],
          [54, 130],
          [-54, 130],
        ],
        { isClosed: true },
      ),
      fill(colour(196, 98, 36)),
    ),
    group({ ty: "el", p: still([0, 156]), s: still([250, 38]) }, fill(colour(233, 197, 131))),
  ],
};

/**
 * At 60 frames a second the 180 frames last three seconds.
 */
export const teaSticker = () =>
  new Uint8Array(
    gzipSync(
      JSON.stringify({
        v: "5.5.2",
        fr: 60,
        ip: 0,
        op: frames,
        w: 512,
        h: 512,
        layers: [steam(-36), steam(0), steam(36), glass].map(layer),
      }),
    ),
  );
