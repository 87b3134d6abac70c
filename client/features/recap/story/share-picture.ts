/*
 * Paints a month's total as a PNG of the share picture's fixed size. The canvas is made first and
 * handed in later; the renderer then loads the fonts, reads the page's colours through that same
 * canvas, works out the layout and runs a list of painting steps, in which later ones cover
 * earlier ones. A missing canvas and a failed encoding both reject the promise, so a caller gets
 * either a Blob or an error.
 */
import { canvasFont, loadStoryFonts, type StoryFont, sizeWithin, trackingOf, widthOf } from "./fit-text";
import { type ShareLine, shareLayout, WRAPPED_SHARE_SIZE } from "./share-layout";
import {
  paintBrandEyes,
  paintGrains,
  paintNow,
  paintShareOrb,
  paintShareText,
  paintSparkles,
  shareBackgroundLayers,
  shareNumberLayers,
} from "./share-paint";
import { readWrappedColours } from "./story-colours";

export interface ShareContent {
  number: string;
  label: string;
  month: string;
  isRtl: boolean;
}

export const WRAPPED_SHARE_MIME = "image/png";

/** A canvas for one picture. Its memory is taken at once, which is the longest single step of the whole painting. */
export function prepareShareCanvas(): CanvasRenderingContext2D | null {
  const element = document.createElement("canvas");
  // Setting a canvas's width or height clears it and resets its context, so the size comes before
  // anything else.
  Object.assign(element, WRAPPED_SHARE_SIZE);
  const canvas = element.getContext("2d", { willReadFrequently: true });
  canvas?.save();
  canvas?.restore();
  return canvas;
}

/** The month's total as a picture to send. */
export async function renderWrappedShareImage(
  canvas: CanvasRenderingContext2D | null,
  { number, label, month, isRtl }: ShareContent,
): Promise<Blob> {
  if (!canvas) throw new Error("wrapped-share: no 2D canvas");
  // Canvas text doesn't wait for a web font, and the layout below measures the number, so the
  // fonts have to be there first.
  await loadStoryFonts(number + label + month);

  const colours = readColours(canvas);
  const layout = shareLayout((size) => widthOf(number, "number") * size, isRtl);
  /** A line with its font, no wider than the picture has room for. */
  const written = (text: string, font: StoryFont, line: ShareLine) => {
    // The size may come out below what the layout asked for; it is written back into the line, so
    // that font and line agree.
    const size = sizeWithin(text, font, line.size, layout.room);
    return { text, font: canvasFont(font, size), tracking: trackingOf(text, font), line: { ...line, size } };
  };
  canvas.direction = isRtl ? "rtl" : "ltr";
  const layers = [
    ...shareBackgroundLayers(canvas, layout, colours),
    () => paintGrains(canvas, layout, colours),
    () => paintShareOrb(canvas, layout, colours),
    () => paintSparkles(canvas, layout, colours),
    ...shareNumberLayers(canvas, written(number, "number", layout.number), layout.scale, colours),
    () => paintShareText(canvas, written(label, "label", layout.label), colours),
    () => paintShareText(canvas, written(month, "serif", layout.month), colours),
    () => paintBrandEyes(canvas, layout.mark, colours("cream")),
  ];
  for (const paint of layers) {
    paintNow(canvas, paint);
    // The slide moves meanwhile: each layer has a task of its own.
    await new Promise((resolve) => setTimeout(resolve));
  }

  const picture = await new Promise<Blob | null>((resolve) =>
    canvas.canvas.toBlob(resolve, WRAPPED_SHARE_MIME),
  );
  if (!picture) throw new Error("wrapped-share: the picture did not encode");
  return picture;
}

function readColours(canvas: CanvasRenderingContext2D) {
  const style = getComputedStyle(document.documentElement);
  return readWrappedColours(
    (variable) => style.getPropertyValue(variable),
    (colour) => {
      // The context hands an opaque colour back as "#rrggbb", the only form to which withAlpha can
      // add an alpha: "red" becomes "#ff0000".
      canvas.fillStyle = colour;
      return String(canvas.fillStyle);
    },
  );
}
