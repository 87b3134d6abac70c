/*
 * Checks that parseAnimatedSticker unpacks a drawing and keeps its plain shapes, and that it drops
 * or refuses other things. One table adds parts that must be missing from the result, the other
 * adds parts that must make the parsing fail. Each case lays its parts over the same small valid
 * sticker, so nothing else can explain the outcome.
 */
import { gzipSync } from "node:zlib";
import { expect, test } from "vitest";
import { parseAnimatedSticker } from "./sticker-animation";

const drawing = { ty: 4, shapes: [{ ty: "gr", it: [{ ty: "fl" }, { ty: "tr" }] }] };
const sticker = { v: "5.5.2", w: 512, h: 512, fr: 60, ip: 0, op: 180, layers: [drawing] };
/**
 * Telegram's animated stickers are gzipped Lottie JSON, which this imitates.
 */
const packed = (animation: object) => new Blob([gzipSync(JSON.stringify(animation))]);

test("a drawing is played as it was made", async () => {
  // The result has an empty assets list even though the sticker that went in has none.
  expect(await parseAnimatedSticker(packed(sticker))).toEqual({ ...sticker, assets: [] });
});

const outside = "https://outside.example/";

test.each([
  [
    "pictures",
    { assets: [{ id: "a", u: outside, p: "a.png", w: 9, h: 9 }], layers: [drawing, { ty: 2, refId: "a" }] },
  ],
  ["fonts and style sheets", { fonts: { list: [{ fName: "A", fPath: outside, origin: 3 }] }, chars: [] }],
  ["texts", { layers: [drawing, { ty: 5, t: { d: { k: [{ s: { t: outside, f: "A" } }] } } }] }],
  ["names for the page's own elements", { layers: [{ ...drawing, ln: "root", cl: "fixed inset-0" }] }],
  [
    "shapes that repeat themselves",
    { layers: [{ ...drawing, shapes: [...drawing.shapes, { ty: "rp", c: { k: 1e9 } }] }] },
  ],
  ["colours from elsewhere", { layers: [{ ...drawing, sc: `url(${outside})` }] }],
])("%s are left out", async (_, parts) => {
  // Each case must end as the same bare sticker. Picture and text layers go as a whole, while a
  // drawing layer stays and loses just its ln, cl or sc, or the repeating shape.
  expect(await parseAnimatedSticker(packed({ ...sticker, ...parts }))).toEqual({ ...sticker, assets: [] });
});

/** Each layer holds the one before twice. */
const doubled = Array.from({ length: 20 }, (_, level) => ({
  id: `${level}`,
  layers: level === 0 ? [drawing] : [0, 1].map(() => ({ ty: 0, refId: `${level - 1}` })),
}));

// Both size limits are tried with input that is small when packed. The padding is about 6 million
// characters of JSON, nearly all alike. In the doubled layers, level 1 holds the drawing twice and
// level 2 four times, so level 19 holds it 524,288 times.
test.each([
  ["unpacks to more than a page can hold", { padding: Array(3_000_000).fill(0) }],
  ["draws a million shapes", { assets: doubled, layers: [{ ty: 0, refId: "19" }] }],
  [
    "stands within itself",
    { assets: [{ id: "a", layers: [{ ty: 0, refId: "a" }] }], layers: [{ ty: 0, refId: "a" }] },
  ],
  ["has a colour with a billion steps", { layers: [{ ty: 4, shapes: [{ ty: "gf", g: { p: 1e9 } }] }] }],
  ["has no size", { w: 0 }],
])("a sticker that %s isn't played", async (_, parts) => {
  await expect(parseAnimatedSticker(packed({ ...sticker, ...parts }))).rejects.toThrow();
});
