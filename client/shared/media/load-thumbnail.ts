/** The rest of the line is for what the user has asked for. */
const mostAtOnce = 3;
/** Wide enough for a tile on a screen with fine dots. */
const widthPx = 480;

type LoadFile = (signal: AbortSignal) => Promise<Blob>;

const waiting: (() => void)[] = [];
let free = mostAtOnce;

/** A small copy of a picture, so that the whole one needn't be kept. One that can't be read gives an empty file. */
export async function loadThumbnail(load: LoadFile, signal: AbortSignal): Promise<Blob> {
  if (free > 0) free--;
  else await new Promise<void>((begin) => waiting.push(begin));
  try {
    signal.throwIfAborted();
    return await shrink(await load(signal));
  } finally {
    const next = waiting.shift();
    if (next) next();
    else free++;
  }
}

async function shrink(picture: Blob): Promise<Blob> {
  const whole = await createImageBitmap(picture).catch(() => null);
  if (!whole) return new Blob();
  const scale = Math.min(1, widthPx / whole.width);
  const canvas = new OffscreenCanvas(Math.ceil(whole.width * scale), Math.ceil(whole.height * scale));
  canvas.getContext("2d")?.drawImage(whole, 0, 0, canvas.width, canvas.height);
  whole.close();
  return canvas.convertToBlob({ type: "image/webp", quality: 0.85 });
}
