/*
 * Draws a square pattern from a text and returns it as an SVG data URL, which an image can show
 * without a further request. The pattern comes from a hash, so the same text gives the same
 * picture.
 */
import { createHash } from "node:crypto";

const size = 25;
const corner = 7;

/** A picture that looks like a code to scan. No camera reads it: here one scans by pressing a button. */
export function qrPicture(text: string): string {
  const noise = createHash("sha512").update(text).digest();
  const isDark = (x: number, y: number) => {
    const fromEdge = (at: number) => Math.min(at, size - 1 - at);
    // Three corners qualify; the last condition leaves out the bottom right one, where x and y are
    // both above 7.
    const isCorner = fromEdge(x) <= corner && fromEdge(y) <= corner && (x <= corner || y <= corner);
    // The hash has 64 bytes for 625 squares, so bytes are used again with other bits. Square (8,
    // 8) takes byte 208 % 64 = 16 and its bit 16 % 8 = 0.
    if (!isCorner) return (((noise[(x * size + y) % noise.length] ?? 0) >> ((x + y) % 8)) & 1) === 1;
    // Counts rings around the corner's centre at (3, 3): 0 and 1 are dark, 2 is light, 3 is the
    // dark frame and 4 the light gap to the noise.
    const ring = Math.max(Math.abs(fromEdge(x) - 3), Math.abs(fromEdge(y) - 3));
    return ring === 3 || ring <= 1;
  };
  const squares = Array.from({ length: size * size }, (_, at) => [at % size, Math.floor(at / size)] as const)
    .filter(([x, y]) => isDark(x, y))
    .map(([x, y]) => `M${x} ${y}h1v1h-1z`);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" shape-rendering="crispEdges"><path d="${squares.join("")}"/></svg>`;
  return `data:image/svg+xml;base64,${Buffer.from(svg).toString("base64")}`;
}
