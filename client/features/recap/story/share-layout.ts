/*
 * Computes where everything stands in the shared picture, without painting. It takes the upright
 * total slide, enlarges it to the picture's width and shifts it so that orb, number, label and
 * month are centred from top to bottom. The painting code takes the result as picture pixels.
 */
import { type Box, type Mesh, storyGeometry } from "./geometry";
import { type Grain, wrappedDust } from "./seeded";
import { brandEyesBox } from "./stage";

export const WRAPPED_SHARE_SIZE = { width: 1080, height: 1920 };

const lineHeight = 1.2;
/** The number keeps this distance from the edges, in the stage's pixels. */
const margin = 24;

/** A line of text around the middle of the picture. */
export interface ShareLine {
  x: number;
  /**
   * The top edge of the line, not the baseline; the baseline is found when the text is written.
   */
  y: number;
  size: number;
  lineHeight: number;
}

interface Circle {
  cx: number;
  cy: number;
  size: number;
}

export interface ShareLayout {
  /**
   * Picture pixels for one stage pixel, 1080 / 390 or about 2.77. Glows need it for their blur.
   */
  scale: number;
  /** How wide a line may be. */
  room: number;
  mesh: Mesh;
  grains: Grain[];
  orb: Circle;
  sparkles: Circle[];
  number: ShareLine;
  label: ShareLine;
  month: ShareLine;
  mark: { x: number; y: number; width: number };
}

/** The last slide of the upright story as a picture: its middle block moves to the middle, and the buttons stay away. */
export function shareLayout(numberWidth: (size: number) => number, isRtl: boolean): ShareLayout {
  const { width, chrome, total } = storyGeometry.portrait;
  const scale = WRAPPED_SHARE_SIZE.width / width;
  const numberTop = total.stacks[total.number.stack]?.y ?? 0;
  const labelTop = numberTop + total.number.size + (total.label.mt ?? 0);
  const monthTop = labelTop + total.label.size * lineHeight + (total.farewell.mt ?? 0);
  const blockTop = total.orb.y;
  const blockHeight = monthTop + total.farewell.size * lineHeight - blockTop;
  // The block runs from 114 to 564.8 on the stage and is about 1248 high when enlarged. That
  // leaves 336 above it, so the offset is 336 - 316, about 20.
  const offset = (WRAPPED_SHARE_SIZE.height - blockHeight * scale) / 2 - blockTop * scale;
  // For places only. Sizes are just multiplied by the scale, as the offset would falsify them.
  const down = (y: number) => y * scale + offset;

  const circle = ({ x, y, size }: Box): Circle => ({
    cx: (x + size / 2) * scale,
    cy: down(y + size / 2),
    size: size * scale,
  });
  const line = (top: number, size: number): ShareLine => ({
    x: WRAPPED_SHARE_SIZE.width / 2,
    y: down(top),
    size: size * scale,
    lineHeight: size * scale * lineHeight,
  });

  const meant = total.number.size * scale;
  const room = WRAPPED_SHARE_SIZE.width - 2 * margin * scale;
  // Relies on a width that grows evenly with the size. About 354 is meant; a number 1200 wide at
  // that size shrinks to 354 * 947 / 1200, about 280. A width of 0 keeps the meant size.
  const size = meant * Math.min(1, room / numberWidth(meant));
  const eyes = brandEyesBox(chrome.mark);
  // Canvas places count from the left, so the mark is mirrored below for languages written from
  // the right.
  const mark = { x: eyes.x * scale, y: eyes.y * scale, width: eyes.width * scale };
  return {
    scale,
    room,
    mesh: total.mesh.map(([radius, x, y]) => [radius * scale, x * scale, down(y)]),
    grains: (total.dust ? wrappedDust(total.dust) : []).map((grain) => ({
      ...grain,
      x: grain.x * scale,
      y: down(grain.y),
      size: grain.size * scale,
    })),
    orb: circle(total.orb),
    sparkles: total.sparkles.map(circle),
    number: {
      x: WRAPPED_SHARE_SIZE.width / 2,
      y: down(numberTop) + (meant - size) / 2,
      size,
      lineHeight: size,
    },
    label: line(labelTop, total.label.size),
    month: line(monthTop, total.farewell.size),
    mark: isRtl ? { ...mark, x: WRAPPED_SHARE_SIZE.width - mark.x - mark.width } : mark,
  };
}
