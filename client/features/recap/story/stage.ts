/** Upright, or wide. */
export type StoryLayout = "portrait" | "landscape";

const stageSizes = {
  portrait: { width: 390, height: 844 },
  landscape: { width: 1440, height: 810 },
} as const;

interface Size {
  width: number;
  height: number;
}

/** The stage that suits a window, and by how much it is enlarged to fit into it. */
export function fitWrappedStage({ width, height }: Size): Size & { layout: StoryLayout; scale: number } {
  const layout = height > width ? "portrait" : "landscape";
  const stage = stageSizes[layout];
  const scale = Math.min(width / stage.width, height / stage.height);
  return { ...stage, layout, scale: scale > 0 ? scale : 1 };
}

/** The bars that show how far the story is, one a slide. */
export function splitSegments(count: number, total: number, { inset, gap }: { inset: number; gap: number }) {
  const width = (total - 2 * inset - (count - 1) * gap) / count;
  return Array.from({ length: count }, (_, index) => ({ x: inset + index * (width + gap), width }));
}

/* The drawing of the eyes has a margin of 4 of its own units, 80.36 wide in all. */

/** Where the drawing goes for the eyes to stand in a box. */
export function brandEyesBox({ x, y, width }: { x: number; y: number; width: number }) {
  const unit = (width * 70) / 74 / 72.36;
  return { x: x - 4 * unit, y: y + (width * 0.65) / 74 - 4 * unit, width: 80.36 * unit };
}

/** The same for the eyes of an orb of that radius, from its centre. */
export function centredBrandEyesBox(radius: number) {
  const width = 0.95 * radius;
  return brandEyesBox({ x: -width / 2, y: 0.04 * radius - (width * 40) / 74 / 2, width });
}
