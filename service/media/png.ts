import { crc32, deflateSync } from "node:zlib";

/** Red, green and blue, each from 0 to 255. */
type Colour = readonly [number, number, number];

/** A picture whose every point is asked for. */
function createPng(
  width: number,
  height: number,
  colourAt: (x: number, y: number) => Colour,
): Uint8Array<ArrayBuffer> {
  const lineLength = 1 + 3 * width;
  const lines = new Uint8ClampedArray(lineLength * height);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) lines.set(colourAt(x, y), lineLength * y + 1 + 3 * x);
  }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  // Eight bits for each of three colours.
  head.set([8, 2], 8);
  const signature = Buffer.from("\x89PNG\r\n\x1a\n", "latin1");
  const chunks = [chunk("IHDR", head), chunk("IDAT", deflateSync(lines)), chunk("IEND", Buffer.alloc(0))];
  return new Uint8Array(Buffer.concat([signature, ...chunks]));
}

function chunk(name: string, content: Buffer): Buffer {
  const named = Buffer.concat([Buffer.from(name, "latin1"), content]);
  const whole = Buffer.alloc(named.length + 8);
  whole.writeUInt32BE(content.length);
  whole.set(named, 4);
  whole.writeUInt32BE(crc32(named), named.length + 4);
  return whole;
}

const tileSize = 60;
const groutSize = 4;

/** A wall of glazed tiles, each of which came out of the kiln a little different. */
export function createTileWall([red, green, blue]: Colour, grout: Colour): Uint8Array<ArrayBuffer> {
  return createPng(480, 300, (x, y) => {
    const [right, down] = [x % tileSize, y % tileSize];
    if (right < groutSize || down < groutSize) return grout;
    const firing = Math.sin(97 * Math.floor(x / tileSize) + 31 * Math.floor(y / tileSize) ** 2);
    const glaze = Math.sin(right / 14 + 3 * firing) * Math.cos(down / 11 + firing);
    const light = 1 + 0.13 * firing + 0.05 * glaze - 0.0003 * x;
    return [red * light, green * light, blue * (light - 0.06 * firing)];
  });
}
