/*
 * Turns still photos into short silent films for the local service's messenger. For each film,
 * encode runs inside a headless page, where it draws the moving view frame by frame and compresses
 * it with the browser's own VP9 encoder. The frames come back as plain data, and webm wraps them
 * in a container that is put together here byte by byte.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { chromium } from "@playwright/test";
import { findHeadlessBrowser } from "./browser.mjs";

/** Where the local service has the photos and films that people send each other. */
const folder = "service/messenger/files";

const framesPerSecond = 12;

/** Each film is a slow look around a photo: from one part of it to another, as x, y and width between 0 and 1. */
const films = [
  {
    file: "stairs.webm",
    photo: "stairs.webp",
    width: 480,
    height: 360,
    seconds: 5,
    from: [0, 0, 0.75],
    to: [0.25, 0.2, 0.75],
  },
  {
    file: "walk-through.webm",
    photo: "island.webp",
    width: 320,
    height: 320,
    seconds: 6,
    from: [0.02, 0.1, 0.5],
    to: [0.45, 0.15, 0.5],
  },
  {
    file: "lights-on.webm",
    photo: "kitchen.webp",
    fadesTo: "kitchen-dusk.webp",
    width: 320,
    height: 240,
    seconds: 2,
    from: [0, 0, 1],
    to: [0, 0, 1],
  },
  {
    file: "tile-sticker.webm",
    photo: "green-tiles.webp",
    width: 256,
    height: 256,
    seconds: 1.5,
    from: [0.1, 0, 0.6],
    to: [0.3, 0, 0.6],
  },
];

const browser = await chromium.launch({ executablePath: findHeadlessBrowser() });
const page = await browser.newPage();
// Only pages that came safely may encode films.
await page.route("https://films.example/", (route) => route.fulfill({ contentType: "text/html", body: "" }));
await page.goto("https://films.example/");
// Without fadesTo the photo stands for both ends, so encode can count on two pictures.
for (const { file, photo, fadesTo = photo, ...film } of films) {
  const photos = [photo, fadesTo].map(
    (name) => `data:image/webp;base64,${readFileSync(`${folder}/${name}`, "base64")}`,
  );
  // encode goes to the page as source text, so it can use only its argument and what the browser
  // offers, not this module's names.
  const frames = await page.evaluate(encode, { ...film, photos, framesPerSecond });
  writeFileSync(`${folder}/${file}`, webm(film, frames));
}
await browser.close();

/** Runs in the page. */
async function encode({ photos, width, height, seconds, from, to, framesPerSecond }) {
  const [first, last] = await Promise.all(
    photos.map(async (source) => createImageBitmap(await (await fetch(source)).blob())),
  );
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext("2d");
  const chunks = [];
  const encoder = new VideoEncoder({
    output(chunk) {
      const bytes = new Uint8Array(chunk.byteLength);
      chunk.copyTo(bytes);
      chunks.push({ ms: chunk.timestamp / 1000, isKey: chunk.type === "key", bytes: [...bytes] });
    },
    error(error) {
      throw error;
    },
  });
  encoder.configure({ codec: "vp09.00.10.08", width, height, bitrate: 150_000, framerate: framesPerSecond });
  // 5 seconds at 12 frames make 60. The view is at its start in frame 0 and at its far end in
  // frame 30; frame 60 would repeat frame 0, so it is left out.
  const count = seconds * framesPerSecond;
  for (let index = 0; index < count; index++) {
    // It ends where it began, so that it can play without end.
    const way = (1 - Math.cos((2 * Math.PI * index) / count)) / 2;
    const [x, y, part] = from.map((start, axis) => start + (to[axis] - start) * way);
    // The height follows from the width, so that nothing is stretched: for stairs.webm it is .75
    // of the photo's width × 360 / 480. Both photos are cut by the first one's size, so a pair
    // that fades must have equal sizes to line up.
    const cut = [
      x * first.width,
      y * first.height,
      part * first.width,
      (part * first.width * height) / width,
    ];
    context.globalAlpha = 1;
    context.drawImage(first, ...cut, 0, 0, width, height);
    context.globalAlpha = last === first ? 0 : way;
    context.drawImage(last, ...cut, 0, 0, width, height);
    const frame = new VideoFrame(canvas, { timestamp: (index * 1e6) / framesPerSecond });
    encoder.encode(frame, { keyFrame: index === 0 });
    frame.close();
  }
  // Encoding goes on in the background; without this wait the last chunks could be missing from
  // the result.
  await encoder.flush();
  return chunks;
}

/** A film of one track, in the one form that every browser plays. */
function webm({ width, height, seconds }, frames) {
  const track = element("ae", [
    element("d7", [1]),
    element("73c5", [1]),
    element("83", [1]),
    element("86", Buffer.from("V_VP9")),
    element("e0", [element("b0", uint16(width)), element("ba", uint16(height))]),
  ]);
  const duration = Buffer.alloc(8);
  duration.writeDoubleBE(seconds * 1000);
  // A block starts with its track number, then its time and whether it is a key frame. The time is
  // a signed 16-bit number of milliseconds from the start of the one cluster, so a film must stay
  // below 32.8 seconds.
  const blocks = frames.map(({ ms, isKey, bytes }) =>
    element("a3", [0x81, ...uint16(Math.round(ms)), isKey ? 0x80 : 0, ...bytes]),
  );
  return Buffer.concat([
    element("1a45dfa3", [element("4282", Buffer.from("webm")), element("4287", [4]), element("4285", [2])]),
    element("18538067", [
      element("1549a966", [
        element("2ad7b1", [0x0f, 0x42, 0x40]),
        element("4489", duration),
        element("4d80", Buffer.from("ORVIK")),
        element("5741", Buffer.from("ORVIK")),
      ]),
      element("1654ae6b", [track]),
      element("1f43b675", [element("e7", [0]), ...blocks]),
    ]),
  ]);
}

/**
 * High byte first: 480 becomes 1 and 224.
 */
function uint16(value) {
  return [value >> 8, value & 0xff];
}

/** Its identifier, its length in eight bytes, and what it holds: elements or bytes. */
function element(id, content) {
  // flat leaves a Buffer whole, so a lone Buffer, a list of byte values and a mix of both end up
  // as one run of bytes.
  const held = Buffer.concat(
    [content].flat().map((part) => (Buffer.isBuffer(part) ? part : Buffer.of(part))),
  );
  const length = Buffer.alloc(8);
  // The marker bit in the first byte says that the length takes all eight: 5 becomes 01 00 00 00
  // 00 00 00 05.
  length.writeBigUInt64BE(BigInt(held.length) | (1n << 56n));
  return Buffer.concat([Buffer.from(id, "hex"), length, held]);
}
