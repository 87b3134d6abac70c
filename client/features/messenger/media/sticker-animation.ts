import { z } from "zod";

/*
 * An animated sticker is a stranger's file. Its format can name pictures, fonts and style sheets anywhere, put its own
 * names and classes into the page, and ask for more shapes than a page can draw. Only plain shapes are left of it.
 */

/** Larger than any that a messenger takes. */
const mostUnpackedBytes = 4 * 1024 * 1024;
const mostShapes = 3000;

const animationSchema = z.looseObject({
  w: z.number().positive(),
  h: z.number().positive(),
  /** Frames a second, and the first and the last frame. */
  fr: z.number().positive().max(240),
  ip: z.number(),
  op: z.number(),
  layers: z.array(z.unknown()),
  assets: z.array(z.unknown()).default([]),
});
type StickerAnimation = z.infer<typeof animationSchema>;

/** Unpacks a sticker and leaves of it what is safe to play. */
export async function parseAnimatedSticker(file: Blob): Promise<StickerAnimation> {
  const animation = animationSchema.parse(JSON.parse(await unpack(file), withoutDangers));
  if (shapesIn(animation) > mostShapes) throw new Error("The sticker has too many shapes.");
  return animation;
}

async function unpack(file: Blob): Promise<string> {
  const reader = inPieces(await file.arrayBuffer())
    .pipeThrough(new DecompressionStream("gzip"))
    .getReader();
  const decoder = new TextDecoder();
  let text = "";
  let bytes = 0;
  for (let { done, value } = await reader.read(); !done; { done, value } = await reader.read()) {
    bytes += value?.length ?? 0;
    if (bytes > mostUnpackedBytes) {
      void reader.cancel();
      throw new Error("The sticker is too large.");
    }
    text += decoder.decode(value, { stream: true });
  }
  return text + decoder.decode();
}

/** Each piece is unpacked in one go, and may grow a thousandfold. */
const pieceBytes = 1024;

function inPieces(packed: ArrayBuffer): ReadableStream<Uint8Array<ArrayBuffer>> {
  let start = 0;
  return new ReadableStream({
    pull(controller) {
      controller.enqueue(new Uint8Array(packed.slice(start, start + pieceBytes)));
      start += pieceBytes;
      if (start >= packed.byteLength) controller.close();
    },
  });
}

type Part = Readonly<Record<string, unknown>>;

const partsOf = (list: unknown): readonly Part[] => (Array.isArray(list) ? list.filter(isPart) : []);
const isPart = (value: unknown): value is Part => typeof value === "object" && value !== null;

/** Layers of layers, areas of one colour, invisible ones and drawings; not pictures, texts, sounds and films. */
const plainLayers: readonly unknown[] = [0, 1, 3, 4];
/** Without those that repeat themselves as often as a number says. */
const plainShapes: readonly unknown[] = ["gr", "sh", "rc", "el", "fl", "st", "gf", "gs", "tr", "tm", "rd"];

const isPlainShape = ({ ty }: Part) => plainShapes.includes(ty);
const keptParts = new Map<string, (part: Part) => boolean>([
  ["layers", ({ ty }) => plainLayers.includes(ty)],
  ["shapes", isPlainShape],
  ["it", isPlainShape],
  ["assets", ({ layers }) => Array.isArray(layers)],
]);

/** The only texts that a drawing needs. */
const keptTexts = new Map([
  ["v", /^[\d.]+$/],
  ["ty", /^[a-z]{2}$/],
  ["id", /^[\w-]+$/],
  ["refId", /^[\w-]+$/],
  ["mode", /^[a-z]$/],
  ["n", /^[dgo]$/],
  ["sc", /^#[\da-f]{3,8}$/i],
]);

const droppedKeys = ["fonts", "chars", "ef", "sy", "slots", "markers"];

function withoutDangers(key: string, value: unknown): unknown {
  if (droppedKeys.includes(key)) return undefined;
  if (typeof value === "string") return keptTexts.get(key)?.test(value) ? value : undefined;
  const isKept = keptParts.get(key);
  return isKept ? partsOf(value).filter(isKept) : value;
}

/** How many shapes are drawn, each as often as the layer that it stands in. */
function shapesIn({ layers, assets }: StickerAnimation): number {
  const known = new Map<unknown, number>();

  const inLayers = (list: unknown): number =>
    sumOf(list, ({ shapes, masksProperties, refId }) => {
      return 1 + inShapes(shapes) + partsOf(masksProperties).length + inAsset(refId);
    });

  function inAsset(id: unknown): number {
    if (id === undefined) return 0;
    const counted = known.get(id);
    if (counted !== undefined) return counted;
    // One that stands within itself has no end.
    known.set(id, Number.POSITIVE_INFINITY);
    const count = inLayers(partsOf(assets).find((asset) => asset.id === id)?.layers);
    known.set(id, count);
    return count;
  }

  return inLayers(layers);
}

const inShapes = (list: unknown): number =>
  sumOf(list, ({ it, g }) => 1 + inShapes(it) + (isPart(g) ? Number(g.p) || 0 : 0));

const sumOf = (list: unknown, count: (part: Part) => number) =>
  partsOf(list).reduce((sum, part) => sum + count(part), 0);
