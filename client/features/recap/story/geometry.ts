/*
 * Holds the places and sizes of the story's slides as two constant tables, one for an upright
 * stage of 390 by 844 and one for a wide stage of 1440 by 810. Both have the same shape, so code
 * can pick a table by layout and read the same fields from it. Texts refer to a slide's stacks by
 * index, and drawings are placed by a kit. Spread constants give wide slides their common values,
 * and fields written after a spread replace them. The shared picture is derived from the upright
 * total slide.
 */
import type { DustSpec } from "./seeded";
import type { StoryLayout } from "./stage";

/*
 * Where everything stands on the two stages, in their own pixels. What has an x counts from the side on which the
 * language begins. Drawings are made for the upright stage; on the wide one a kit moves and enlarges them as a whole.
 */

export interface Box {
  x: number;
  y: number;
  /**
   * The side of a square: x and y are its corner, not its middle. The upright intro's orb has x 77
   * and size 236, so its middle is at 195, half of 390.
   */
  size: number;
}

/** A column of texts from x on, or in the middle. */
export interface StackPlace {
  /**
   * Null puts the column in the middle; 0 would be a real place at the edge.
   */
  x: number | null;
  y: number;
}

/**
 * A text's place within a column. The margins are added to the column's own place, so wide labels
 * with ms 6 in a column at x 128 begin at 134.
 */
interface TextBox {
  /**
   * The index in the same slide's stacks. A text whose index has no stack isn't drawn, as each
   * column picks its own texts.
   */
  stack: number;
  /**
   * The size that is meant. A text too wide for its room is drawn smaller.
   */
  size: number;
  mt?: number;
  ms?: number;
}

export interface Kit {
  x: number;
  y: number;
  /**
   * 1 keeps the size of the upright drawing.
   */
  scale: number;
}

/** The soft light behind a slide: each blob's radius and centre. */
export type Mesh = readonly (readonly [radius: number, x: number, y: number])[];

export interface PillBox extends Omit<TextBox, "size"> {
  /**
   * Of one button, not of the row. Padding and an icon are taken from it before the label is
   * fitted: 165 leaves 165 - 36 - 26 = 103 for a label with an icon.
   */
  width: number;
  height: number;
  gap: number;
  font: number;
}

interface ReplayBox extends Omit<TextBox, "size"> {
  height: number;
  font: number;
  icon: number;
  gap: number;
  before: number;
  after: number;
}

interface Ground {
  /**
   * Six lights, the topmost first. The shared picture pairs them by index with its list of
   * colours, so a changed order gives the lights other colours.
   */
  mesh: Mesh;
  /**
   * Null means a slide without grains.
   */
  dust: DustSpec | null;
  stacks: readonly StackPlace[];
}

interface CountedGeometry extends Ground {
  kit: Kit;
  /** How wide the number and its texts may be. */
  room: number;
  /**
   * The number's line stays as high as the size that is meant, even if its digits shrink. On the
   * wide stage 440 from y 116 ends at 556, just above the label's column at 566.
   */
  number: TextBox;
  label: TextBox;
}

export interface RowsBox {
  x: number;
  /**
   * One top for each row. In both tables the tops are exactly one row height apart, such as 478,
   * 570 and 662 with a height of 92, so a new height needs new tops.
   */
  tops: readonly number[];
  width: number;
  height: number;
  /**
   * Its top is counted within the row and centres it: 18 + 56 / 2 is 46, half of 92. The glow is
   * 0.35 of the medal's size in both tables.
   */
  medal: { top: number; size: number; icon: number; glow: number };
  title: { x: number; size: number };
  /**
   * It ends where the row ends, as 311 + 23 is 334, and it is centred like the medal: 34.5 + 23 /
   * 2 is 46.
   */
  check: { x: number; top: number; size: number };
}

export interface StoryGeometry {
  width: number;
  height: number;
  chrome: {
    segments: { inset: number; gap: number; top: number; height: number };
    mark: { x: number; y: number; width: number };
    close: { x: number; y: number; size: number; icon: number };
  };
  /**
   * The one slide without a number, so it has a room of its own and no kit.
   */
  intro: Ground & {
    room: number;
    orb: Box;
    sparkles: readonly [Box, Box];
    your: TextBox;
    wrapped: TextBox;
  };
  acted: CountedGeometry;
  handled: CountedGeometry & { aside: TextBox };
  deadlines: CountedGeometry & { rows: RowsBox };
  replies: CountedGeometry;
  read: CountedGeometry;
  tip: CountedGeometry & { ask: TextBox; buttons: PillBox };
  /**
   * The upright values of this slide also shape the shared picture, which reads its mesh, dust,
   * orb, sparkles, number, label and farewell. A change here moves things there too.
   */
  total: CountedGeometry & {
    orb: Box;
    /**
     * The order counts: the shared picture paints the first one in foil with a glow and the second
     * one in plain cream.
     */
    sparkles: readonly [Box, Box];
    /**
     * Its x and y are the middle of the orb, and its scale follows the orb's size. Upright that is
     * 115 + 160 / 2 = 195 and 114 + 160 / 2 = 194; on the wide stage the scale is 400 / 160 = 2.5.
     * Move or resize both together.
     */
    sparks: Kit;
    farewell: TextBox;
    buttons: PillBox;
    replay: ReplayBox;
  };
}

/**
 * Leaves a drawing as it is. The wide deadlines and total slides use it too, because their rows
 * and orb already have places of their own for that stage.
 */
const identityKit: Kit = { x: 0, y: 0, scale: 1 };

/**
 * Shared by several wide slides. The others write out a mesh that differs from it only by a shift
 * of some lights.
 */
const wideMesh: Mesh = [
  [392, 288, 405],
  [308, 757, 147],
  [134, 1070, 461],
  [269, 1238, 248],
  [347, 813, 539],
  [532, 1037, 405],
];
/**
 * Fills the right part of the wide stage, from x 700 to 1400 and y 80 to 730, beside the texts.
 * The seed alone tells one slide's grains from another's.
 */
const wideDust = (seed: number): DustSpec => ({ seed, count: 70, x: 700, y: 80, width: 700, height: 650 });
/** Most slides have a large number, and what it counts below. */
const wideCount = {
  mesh: wideMesh,
  stacks: [
    { x: 140, y: 116 },
    { x: 150, y: 566 },
  ],
  room: 560,
  number: { stack: 0, size: 440 },
  label: { stack: 1, size: 30 },
};
/** Where more is said, the number is smaller and all texts stand in one column. */
const wideColumn = {
  room: 600,
  number: { stack: 0, size: 210 },
  label: { stack: 0, size: 28, mt: 8, ms: 6 },
};
/**
 * Two of these with their gap are 2 * 194 + 12 = 400 wide.
 */
const wideButtons = { stack: 0, mt: 54, ms: 4, width: 194, height: 56, gap: 12, font: 17 };
/**
 * Two of these with their gap are 2 * 165 + 12 = 342 wide. From x 24 that leaves 24 on the other
 * side of 390.
 */
const uprightButtons = { width: 165, height: 52, gap: 12, font: 16 };

// biome-ignore format: reads best as a table
const portrait: StoryGeometry = {
  width: 390,
  height: 844,
  chrome: {
    segments: { inset: 14, gap: 4, top: 12, height: 3 },
    mark: { x: 14, y: 31, width: 28 },
    close: { x: 344, y: 21, size: 40, icon: 24 },
  },
  intro: {
    mesh: [[261, 195, 675], [160, 50, 179], [70, 212, 341], [139, 299, 231], [180, 79, 382], [276, 195, 312]],
    dust: { seed: 11, count: 42, x: 20, y: 110, width: 350, height: 420 },
    stacks: [{ x: null, y: 514 }, { x: null, y: 566 }],
    room: 330,
    orb: { x: 77, y: 200, size: 236 },
    sparkles: [{ x: 303, y: 183, size: 26 }, { x: 72, y: 416, size: 16 }],
    your: { stack: 0, size: 40 },
    wrapped: { stack: 1, size: 86 },
  },
  acted: {
    mesh: [[232, 98, 169], [160, 112, 491], [70, 275, 654], [139, 362, 543], [180, 141, 694], [276, 257, 625]],
    dust: { seed: 21, count: 36, x: 40, y: 440, width: 330, height: 360 },
    kit: identityKit,
    stacks: [{ x: 26, y: 92 }, { x: 30, y: 334 }],
    room: 340,
    number: { stack: 0, size: 236 },
    label: { stack: 1, size: 20 },
  },
  handled: {
    mesh: [[232, 195, 709], [160, 50, 154], [70, 212, 316], [139, 299, 206], [180, 79, 357], [276, 195, 287]],
    dust: null,
    kit: identityKit,
    stacks: [{ x: null, y: 476 }],
    room: 342,
    number: { stack: 0, size: 200 },
    label: { stack: 0, size: 20, mt: 8 },
    aside: { stack: 0, size: 30, mt: 4 },
  },
  deadlines: {
    mesh: [[232, 117, 186], [160, 148, 441], [70, 310, 603], [139, 397, 493], [180, 177, 644], [276, 293, 574]],
    dust: { seed: 31, count: 30, x: 20, y: 90, width: 350, height: 300 },
    kit: identityKit,
    stacks: [{ x: 26, y: 84 }, { x: 30, y: 358 }],
    room: 340,
    number: { stack: 0, size: 270 },
    label: { stack: 1, size: 20 },
    rows: {
      x: 28, tops: [478, 570, 662], width: 334, height: 92,
      medal: { top: 18, size: 56, icon: 26, glow: 19.6 },
      title: { x: 74, size: 19 },
      check: { x: 311, top: 34.5, size: 23 },
    },
  },
  replies: {
    mesh: [[232, 117, 692], [160, 97, 120], [70, 259, 282], [139, 346, 172], [180, 126, 323], [276, 242, 253]],
    dust: { seed: 51, count: 30, x: 30, y: 90, width: 340, height: 380 },
    kit: identityKit,
    stacks: [{ x: 26, y: 524 }, { x: 30, y: 778 }],
    room: 340,
    number: { stack: 0, size: 250 },
    label: { stack: 1, size: 20 },
  },
  read: {
    mesh: [[203, 117, 135], [160, 50, 424], [70, 212, 586], [139, 299, 476], [180, 79, 627], [276, 195, 557]],
    dust: { seed: 61, count: 30, x: 20, y: 420, width: 350, height: 280 },
    kit: identityKit,
    stacks: [{ x: 26, y: 92 }, { x: 30, y: 238 }],
    room: 340,
    number: { stack: 0, size: 140 },
    label: { stack: 1, size: 20 },
  },
  tip: {
    mesh: [[261, 195, 641], [160, 50, 35], [70, 212, 198], [139, 299, 88], [180, 79, 238], [276, 195, 169]],
    dust: { seed: 71, count: 24, x: 30, y: 90, width: 330, height: 240 },
    kit: identityKit,
    stacks: [{ x: 26, y: 330 }, { x: 30, y: 508 }, { x: 28, y: 545 }, { x: 24, y: 764 }],
    room: 340,
    number: { stack: 0, size: 172 },
    label: { stack: 1, size: 20 },
    ask: { stack: 2, size: 38 },
    buttons: { stack: 3, ...uprightButtons },
  },
  total: {
    mesh: [[261, 195, 608], [160, 50, 69], [70, 212, 232], [139, 299, 121], [180, 79, 272], [276, 195, 203]],
    dust: { seed: 81, count: 60, x: 20, y: 80, width: 350, height: 300, maxRadius: 2.6 },
    kit: identityKit,
    stacks: [{ x: null, y: 318 }, { x: null, y: 670 }, { x: 24, y: 764 }],
    room: 342,
    orb: { x: 115, y: 114, size: 160 },
    sparkles: [{ x: 288, y: 118, size: 24 }, { x: 79, y: 253, size: 18 }],
    sparks: { x: 195, y: 194, scale: 1 },
    number: { stack: 0, size: 128 },
    label: { stack: 0, size: 20, mt: 10 },
    farewell: { stack: 0, size: 34, mt: 44 },
    replay: { stack: 1, height: 40, font: 15, icon: 16, gap: 8, before: 14, after: 16 },
    buttons: { stack: 2, ...uprightButtons },
  },
};

// biome-ignore format: reads best as a table
const landscape: StoryGeometry = {
  width: 1440,
  height: 810,
  chrome: {
    segments: { inset: 40, gap: 6, top: 22, height: 4 },
    mark: { x: 40, y: 46, width: 34 },
    close: { x: 1368, y: 36, size: 40, icon: 26 },
  },
  intro: {
    mesh: [[420, 288, 405], [308, 728, 147], [134, 1042, 461], [269, 1210, 248], [347, 784, 539], [532, 1008, 405]],
    dust: { seed: 12, count: 96, x: 620, y: 60, width: 800, height: 700 },
    stacks: [{ x: 128, y: 262 }, { x: 118, y: 348 }],
    room: 580,
    orb: { x: 792, y: 197, size: 456 },
    sparkles: [{ x: 1214, y: 184, size: 44 }, { x: 786, y: 638, size: 24 }],
    your: { stack: 0, size: 64 },
    wrapped: { stack: 1, size: 156 },
  },
  acted: { ...wideCount, dust: wideDust(22), kit: { x: 644.8, y: -773.2, scale: 1.9 } },
  handled: {
    ...wideCount,
    dust: null,
    kit: { x: 727.75, y: -44.5, scale: 1.55 },
    aside: { stack: 1, size: 45, mt: 4 },
  },
  deadlines: {
    ...wideCount,
    mesh: [[392, 288, 405], [308, 786, 147], [134, 1099, 461], [269, 1267, 248], [347, 842, 539], [532, 1066, 405]],
    dust: wideDust(32),
    kit: identityKit,
    rows: {
      x: 760, tops: [220, 344, 468], width: 560, height: 124,
      medal: { top: 24, size: 76, icon: 35, glow: 26.6 },
      title: { x: 94, size: 27 },
      check: { x: 528, top: 46, size: 32 },
    },
  },
  replies: { ...wideCount, dust: wideDust(52), kit: { x: 754.5, y: -47.4, scale: 1.45 } },
  read: {
    ...wideColumn,
    mesh: wideMesh,
    dust: wideDust(62),
    kit: { x: 761.75, y: -460.65, scale: 1.45 },
    stacks: [{ x: 128, y: 280 }],
  },
  tip: {
    ...wideColumn,
    mesh: wideMesh,
    dust: wideDust(72),
    kit: { x: 622, y: 3, scale: 2 },
    stacks: [{ x: 128, y: 150 }],
    ask: { stack: 0, size: 48, mt: 14, ms: 4 },
    buttons: wideButtons,
  },
  total: {
    ...wideColumn,
    mesh: [[392, 317, 405], [308, 757, 147], [134, 1070, 461], [269, 1238, 248], [347, 813, 539], [532, 1037, 405]],
    dust: { seed: 82, count: 110, x: 700, y: 60, width: 700, height: 690, maxRadius: 3 },
    kit: identityKit,
    stacks: [{ x: 128, y: 150 }],
    orb: { x: 830, y: 220, size: 400 },
    sparkles: [{ x: 1216, y: 194, size: 40 }, { x: 800, y: 628, size: 24 }],
    sparks: { x: 1030, y: 420, scale: 2.5 },
    farewell: { stack: 0, size: 48, mt: 34, ms: 4 },
    buttons: wideButtons,
    replay: { stack: 0, mt: 22, ms: 4, height: 44, font: 16, icon: 18, gap: 9, before: 16, after: 18 },
  },
};

/**
 * The keys must be the names of the layouts, as callers look a table up by them.
 */
export const storyGeometry: Record<StoryLayout, StoryGeometry> = { portrait, landscape };
