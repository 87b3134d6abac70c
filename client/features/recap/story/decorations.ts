import { seededRandom } from "./seeded";

interface OrbitDot {
  x: number;
  y: number;
  size: number;
  index: number;
}

const orbitCentre = { x: 195, y: 290 };
/** From the innermost on. */
const orbits = [
  { radius: 92, dots: 10 },
  { radius: 128, dots: 14 },
  { radius: 164, dots: 17 },
];
const dotSizes = { big: 10, small: 6.8 };

/** So many neighbours enter together: each motion of its own costs a browser more than all that is drawn in it. */
const dotsTogether = 5;

/** Rings with what goes round on them, placed within each ring's own square. */
export function orbitRings() {
  const random = seededRandom(41);
  const indexes = { next: 0 };
  return orbits.map(({ radius, dots: count }, ring) => {
    const dots = Array.from({ length: count }, (_, dot): OrbitDot => {
      const angle = (dot / count) * 2 * Math.PI + ring * 0.4 + random() * 0.12;
      const size = (dot + ring) % 4 === 0 ? dotSizes.big : dotSizes.small;
      return {
        x: radius + Math.cos(angle) * radius - size / 2,
        y: radius + Math.sin(angle) * radius - size / 2,
        size,
        index: indexes.next++,
      };
    });
    return {
      box: { x: orbitCentre.x - radius, y: orbitCentre.y - radius, size: 2 * radius },
      arcs: Array.from({ length: Math.ceil(count / dotsTogether) }, (_, arc) =>
        dots.slice(arc * dotsTogether, (arc + 1) * dotsTogether),
      ),
    };
  });
}

/** Cards that were put away, the newest on top. */
export const wrappedBars = Array.from({ length: 12 }, (_, index) => ({
  x: 95 + (index % 2 ? 8 : -8),
  y: 128 + 14 * index,
  turn: (index - 5.5) * 0.9,
  opacity: 1 - 0.065 * index,
}));

/** Around the last orb, every second one shorter. */
export const wrappedSparks = Array.from({ length: 20 }, (_, index) => ({
  angle: 18 * index + (index % 2 ? 5 : 0),
  reach: index % 2 ? 132 : 178,
}));
