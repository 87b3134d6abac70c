/*
 * Paints the shared picture onto a canvas from a finished layout and a palette. The slow parts,
 * background and number, come as lists of steps that paint nothing until they are called, and they
 * must be called in order; the other parts paint at once. The background covers the whole picture,
 * so it has to come before everything else, and the orb has to follow it to cover the disc that
 * casts its glow. Clips and shadows are set between save and restore, so they don't leak into the
 * next part.
 */
import { sparklePath } from "./pieces";
import { type ShareLayout, type ShareLine, WRAPPED_SHARE_SIZE } from "./share-layout";
import { centredBrandEyesBox } from "./stage";
import type { StoryColour, StoryPalette } from "./story-colours";

type Canvas = CanvasRenderingContext2D;
type Stops = readonly (readonly [offset: number, colour: StoryColour, alpha?: number])[];

interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

/**
 * The whole picture's size. Some functions below have a local width or height that hides these.
 */
const { width, height } = WRAPPED_SHARE_SIZE;

function withStops(gradient: CanvasGradient, stops: Stops, colours: StoryPalette): CanvasGradient {
  // A missing alpha is passed on as undefined, which leaves the strength to the palette.
  for (const [offset, colour, alpha] of stops) gradient.addColorStop(offset, colours(colour, alpha));
  return gradient;
}

/** The six lights of a slide's ground, the first one on top. White and cream shine through what lies below them. */
const meshLooks = [
  { colour: "ink", alphas: [0.95, 0.72], middle: 0.6 },
  { colour: "umber", alphas: [0.9, 0.378], middle: 0.55 },
  { colour: "white", alphas: [0.16, 0.067], middle: 0.55, blend: "overlay" },
  { colour: "cream", alphas: [0.32, 0.134], middle: 0.55, blend: "overlay" },
  { colour: "gold", alphas: [0.5, 0.21], middle: 0.55 },
  { colour: "deep", alphas: [0.72, 0.302], middle: 0.55 },
] as const;

/** A canvas draws no later than it is read. */
export function paintNow(canvas: Canvas, paint: () => void): void {
  paint();
  // The pixel itself isn't needed. Reading it makes the painting happen within this step and not
  // in a later one.
  canvas.getImageData(0, 0, 1, 1);
}

/** Enlarging takes longer than painting, so it is done strip by strip. */
const strips = 8;

/**
 * What paints the ground, step by step. Soft light needs no fine picture: painted small and enlarged it looks the same,
 * in a sixteenth of the time.
 */
export function shareBackgroundLayers(
  canvas: Canvas,
  layout: ShareLayout,
  colours: StoryPalette,
): (() => void)[] {
  const small = document.createElement("canvas");
  Object.assign(small, { width: width / 4, height: height / 4 });
  const ground = small.getContext("2d", { willReadFrequently: true });
  // Without a second canvas there are no steps, and the picture gets no ground.
  if (!ground) return [];
  // Lets the painting functions use the picture's own coordinates on a canvas of 270 by 480.
  ground.scale(1 / 4, 1 / 4);
  const stripHeight = height / strips;
  return [
    () => paintNow(ground, () => paintGround(ground, layout, colours)),
    () => paintNow(ground, () => paintOrbGlow(ground, layout, colours)),
    ...Array.from({ length: strips }, (_, strip) => () => {
      // Each strip is 240 high and draws the whole small canvas through a clip. Smoothing thus
      // reads across the borders of strips, and they meet without a seam.
      paintWithin(canvas, { x: 0, y: strip * stripHeight, width, height: stripHeight }, () => {
        canvas.imageSmoothingQuality = "high";
        canvas.drawImage(small, 0, 0, width, height);
      });
    }),
  ];
}

function paintWithin(canvas: Canvas, box: Rectangle, paint: () => void): void {
  // A clip can only be taken back by restoring the state from before it.
  canvas.save();
  canvas.beginPath();
  canvas.rect(box.x, box.y, box.width, box.height);
  canvas.clip();
  paint();
  canvas.restore();
}

function paintGround(canvas: Canvas, { mesh }: ShareLayout, colours: StoryPalette): void {
  canvas.fillStyle = colours("ink");
  canvas.fillRect(0, 0, width, height);
  // Painted from the last to the first, so that the first ends up on top. The entries are numbered
  // before they are reversed, which keeps each look with its own light in the mesh.
  for (const [index, look] of [...meshLooks.entries()].reverse()) {
    // A light that the mesh lacks gets radius 0, and such a gradient paints nothing.
    const [radius, x, y] = mesh[index] ?? [0, 0, 0];
    const { colour, alphas, middle } = look;
    canvas.globalCompositeOperation = "blend" in look ? look.blend : "source-over";
    canvas.fillStyle = withStops(
      canvas.createRadialGradient(x, y, 0, x, y, radius),
      [
        [0, colour, alphas[0]],
        [middle, colour, alphas[1]],
        [1, colour, 0],
      ],
      colours,
    );
    // The whole picture can be filled, because a light is fully transparent from its radius on.
    canvas.fillRect(0, 0, width, height);
  }
  canvas.globalCompositeOperation = "source-over";
  paintVignette(canvas, colours);
}

/** Two lights around the orb. The blur of a shadow is no larger or smaller for the canvas's scale. */
function paintOrbGlow(canvas: Canvas, { orb }: ShareLayout, colours: StoryPalette): void {
  const radius = orb.size / 2;
  const glows = [
    { colour: "deep", alpha: 0.4, blur: 1.1 },
    { colour: "amber", alpha: 0.5, blur: 0.45 },
  ] as const;
  for (const { colour, alpha, blur } of glows) {
    // The small canvas has a quarter of the size, and its scale doesn't reach shadows, so the blur
    // is divided by hand. With a radius of about 222 the first blur is 1.1 * 222 / 4, about 61.
    withGlow(canvas, colours(colour, alpha), (blur * radius) / 4, () => {
      canvas.fillStyle = colours("deep");
      // A shadow needs something that casts it. The disc is as large as the orb, which is later
      // painted over it.
      fillCircle(canvas, orb.cx, orb.cy, radius);
    });
  }
}

/** Darker towards the edges, in the picture's own proportions. */
function paintVignette(canvas: Canvas, colours: StoryPalette): void {
  canvas.save();
  canvas.translate(width / 2, height / 2);
  // Turns the round gradient into an ellipse as tall in proportion as the picture. In the corners
  // it is at 764 / 842 = 0.91 of its radius, where ink has a strength of about 0.6; in the middle
  // of each edge it is about 0.2.
  canvas.scale(1, height / width);
  canvas.fillStyle = withStops(
    canvas.createRadialGradient(0, 0, 0, 0, 0, 0.78 * width),
    [
      [0, "ink", 0],
      [0.72, "ink", 0.22],
      [1, "ink", 0.8],
    ],
    colours,
  );
  // A square is enough, as the scale stretches its 1080 to 1920.
  canvas.fillRect(-width / 2, -width / 2, width, width);
  canvas.restore();
}

function withGlow(canvas: Canvas, colour: string, blur: number, paint: () => void): void {
  canvas.save();
  canvas.shadowColor = colour;
  canvas.shadowBlur = blur;
  paint();
  canvas.restore();
}

function fillCircle(canvas: Canvas, x: number, y: number, radius: number): void {
  // Without a new path, earlier circles would be filled again.
  canvas.beginPath();
  canvas.arc(x, y, radius, 0, 2 * Math.PI);
  canvas.fill();
}

const grainLooks = [
  { colour: "light", alpha: 0.9 },
  { colour: "cream", alpha: 0.55 },
  { colour: "gold", alpha: 0.35 },
] as const;

export function paintGrains(canvas: Canvas, { grains, scale }: ShareLayout, colours: StoryPalette): void {
  for (const { x, y, size, kind } of grains) {
    const paint = () => {
      // An unknown kind is painted like the first one.
      const { colour, alpha } = grainLooks[kind] ?? grainLooks[0];
      canvas.fillStyle = colours(colour, alpha);
      fillCircle(canvas, x + size / 2, y + size / 2, size / 2);
    };
    // Only every third grain glows, as kinds take turns. The blur is given in stage pixels and
    // enlarged here, since a shadow ignores the canvas's scale.
    if (kind === 0) withGlow(canvas, colours("amber", 0.8), 6 * scale, paint);
    else paint();
  }
}

/** What falls on the orb: the light's colour and strength, its radius in the orb's, and its place in the orb's box. */
const orbLights = [
  { colour: "deep", alpha: 0.9, radius: 0.75, x: 0.725, y: 0.675 },
  { colour: "cream", alpha: 0.7, radius: 0.5, x: 0.3, y: 0.75 },
  { colour: "shine", alpha: 0.65, radius: 0.35, x: 0.65, y: 0.25 },
] as const;

export function paintShareOrb(canvas: Canvas, { orb }: ShareLayout, colours: StoryPalette): void {
  const { cx, cy, size } = orb;
  const radius = size / 2;
  const [left, top] = [cx - radius, cy - radius];
  // The light's place is given in parts of the orb's box, but its reach in pixels. The whole orb
  // is filled each time, so no light spills over its edge.
  const fillWithLight = (x: number, y: number, reach: number, stops: Stops) => {
    const [lightX, lightY] = [left + x * size, top + y * size];
    canvas.fillStyle = withStops(
      canvas.createRadialGradient(lightX, lightY, 0, lightX, lightY, reach),
      stops,
      colours,
    );
    fillCircle(canvas, cx, cy, radius);
  };
  // This one is opaque and must come first. The lights after it fade to nothing and lie on top of
  // it.
  fillWithLight(0.36, 0.3, 0.92 * size, [
    [0, "white"],
    [0.18, "cream"],
    [0.58, "gold"],
    [1, "deep"],
  ]);
  for (const { colour, alpha, radius: reach, x, y } of orbLights) {
    fillWithLight(x, y, reach * radius, [
      [0, colour, alpha],
      [1, colour, 0],
    ]);
  }
  // These places count from the orb's middle, so the middle is added.
  const eyes = centredBrandEyesBox(radius);
  paintBrandEyes(canvas, { ...eyes, x: eyes.x + cx, y: eyes.y + cy }, colours("glyph"));
}

/** The eyes of the brand's mark, in the units of its own drawing. */
const eyes = { ringRadius: 14.84, pupilRadius: 5.5, stroke: 6.5, y: 20, xs: [18.09, 54.27] };
/**
 * Follows from the eyes: the rings reach from 18.09 - 14.84 - 3.25 = 0 to 54.27 + 14.84 + 3.25 =
 * 72.36, and a margin of 4 on both sides makes 80.36.
 */
const markBox = { margin: 4, width: 80.36 };

export function paintBrandEyes(
  canvas: Canvas,
  { x, y, width }: Pick<Rectangle, "x" | "y" | "width">,
  colour: string,
): void {
  canvas.save();
  canvas.translate(x, y);
  canvas.scale(width / markBox.width, width / markBox.width);
  // Comes after the scale, so the margin is in the drawing's units.
  canvas.translate(markBox.margin, markBox.margin);
  canvas.strokeStyle = colour;
  canvas.fillStyle = colour;
  canvas.lineWidth = eyes.stroke;
  for (const eyeX of eyes.xs) {
    // The pupil of the eye before is still the current path and would otherwise be outlined too.
    canvas.beginPath();
    canvas.arc(eyeX, eyes.y, eyes.ringRadius, 0, 2 * Math.PI);
    canvas.stroke();
    fillCircle(canvas, eyeX + 2, eyes.y - 2, eyes.pupilRadius);
  }
  canvas.restore();
}

export function paintSparkles(canvas: Canvas, { sparkles, scale }: ShareLayout, colours: StoryPalette): void {
  for (const [index, { cx, cy, size }] of sparkles.entries()) {
    const [x, y] = [cx - size / 2, cy - size / 2];
    const star = new Path2D();
    // The path is drawn in a box of 2 by 2, so half the size is its scale. Transforming the path
    // and not the canvas keeps the foil's gradient in picture pixels.
    star.addPath(new Path2D(sparklePath), new DOMMatrix([size / 2, 0, 0, size / 2, x, y]));
    canvas.fillStyle =
      index === 0 ? foilGradient(canvas, { x, y, width: size, height: size }, colours) : colours("cream");
    if (index === 0) withFoilGlow(canvas, scale, colours, () => canvas.fill(star));
    else canvas.fill(star);
  }
}

const withFoilGlow = (canvas: Canvas, scale: number, colours: StoryPalette, paint: () => void) =>
  withGlow(canvas, colours("amber", 0.28), 36 * scale, paint);

/** The line of a gradient to the bottom right corner, as a style sheet draws it. */
function gradientLine({ x, y, width, height }: Rectangle) {
  const [centreX, centreY] = [x + width / 2, y + height / 2];
  const diagonal = Math.hypot(width, height);
  // Half the gradient's length, chosen so that the outer colours meet the corners and the other
  // two corners get the middle colour. A box of 400 by 300 has a diagonal of 500 and a half of
  // 240, so the line goes 144 across and 192 down from the centre. A box without width and height
  // would divide 0 by 0.
  const half = (width * height) / diagonal;
  const [byX, byY] = [(half * height) / diagonal, (half * width) / diagonal];
  return { x0: centreX - byX, y0: centreY - byY, x1: centreX + byX, y1: centreY + byY };
}

function foilGradient(canvas: Canvas, box: Rectangle, colours: StoryPalette): CanvasGradient {
  const { x0, y0, x1, y1 } = gradientLine(box);
  return withStops(
    canvas.createLinearGradient(x0, y0, x1, y1),
    [
      [0.044, "deep"],
      [0.263, "pale"],
      [0.445, "light"],
      [0.591, "gold"],
      [0.792, "cream"],
      [0.956, "antique"],
    ],
    colours,
  );
}

export interface Writing {
  text: string;
  line: ShareLine;
  /**
   * It must already name the line's size, because tracking and baseline are computed from that
   * size and not from the font.
   */
  font: string;
  /** In parts of the size. */
  tracking: number;
}

/** Writes a line around its middle, filled as the box of its text says. */
function write(
  canvas: Canvas,
  { text, line, font, tracking }: Writing,
  fill: (box: Rectangle) => CanvasGradient | string,
): void {
  canvas.textAlign = "center";
  canvas.font = font;
  canvas.letterSpacing = `${tracking * line.size}px`;
  // Measured after font and spacing are set, as both change the width.
  const metrics = canvas.measureText(text);
  const { width } = metrics;
  canvas.fillStyle = fill({ x: line.x - width / 2, y: line.y, width, height: line.size });
  canvas.fillText(text, line.x, textBaseline(line, metrics));
}

/** The baseline that puts a font's letters into the middle of their line. */
function textBaseline(
  { y, size, lineHeight }: Omit<ShareLine, "x">,
  {
    fontBoundingBoxAscent: ascent = 0.978 * size,
    fontBoundingBoxDescent: descent = 0.255 * size,
  }: Partial<TextMetrics>,
): number {
  // With size 100, line height 120 and the default ascent and descent, the letters take 123.3.
  // They begin 1.65 above the line, so the baseline is at y + 96.15.
  return y + (lineHeight - (ascent + descent)) / 2 + ascent;
}

/** What paints the number, half by half: its glow takes long. */
export const shareNumberLayers = (canvas: Canvas, number: Writing, scale: number, colours: StoryPalette) =>
  [0, width / 2].map((x) => () => {
    // Both halves write the whole number, so glow and foil go on across the middle. The clip keeps
    // them apart; where they overlapped, the glow would be painted twice.
    paintWithin(canvas, { x, y: 0, width: width / 2, height }, () =>
      withFoilGlow(canvas, scale, colours, () =>
        write(canvas, number, (box) => foilGradient(canvas, box, colours)),
      ),
    );
  });

export function paintShareText(canvas: Canvas, text: Writing, colours: StoryPalette): void {
  write(canvas, text, () => colours("cream"));
}
