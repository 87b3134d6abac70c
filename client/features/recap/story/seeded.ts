/** Numbers from 0 to 1, the same ones for a seed on every device. */
export function seededRandom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

export interface DustSpec {
  seed: number;
  count: number;
  x: number;
  y: number;
  width: number;
  height: number;
  maxRadius?: number;
}

/** A round grain in the square box that begins at x and y. */
export interface Grain {
  x: number;
  y: number;
  size: number;
  kind: number;
}

const minRadius = 0.6;

export function wrappedDust({ seed, count, x, y, width, height, maxRadius = 2.2 }: DustSpec): Grain[] {
  const random = seededRandom(seed);
  return Array.from({ length: count }, (_, index) => {
    const [across, down] = [random() * width, random() * height];
    const radius = minRadius + random() ** 2 * (maxRadius - minRadius);
    return { x: x + across - radius, y: y + down - radius, size: 2 * radius, kind: index % 3 };
  });
}
