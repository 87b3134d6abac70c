import type { MemoryGroup } from "../entries/memory-entries";
import type { Memory, MemoryCategory } from "../memory-api";

/** Sizes and distances on the map, in pixels at its own size. */
export const mapSizes = { centre: 180, category: 120, entry: 140 };

const categoryRadius = 420;
/** Across all the categories. */
export const categoriesWidth = 2 * categoryRadius + mapSizes.category;
const entryRadius = 630;
const ringGap = 156;
const entryGap = 14;
const padding = 60;
const maxSector = Math.PI;
const startAngle = -Math.PI / 2;
const angleStep = 0.02;

export interface Point {
  x: number;
  y: number;
}

export interface CategoryNode extends Point {
  category: MemoryCategory;
}

export interface EntryNode extends Point {
  memory: Memory;
  category: MemoryCategory;
}

export interface MapLayout {
  width: number;
  height: number;
  centre: Point;
  categories: readonly CategoryNode[];
  entries: readonly EntryNode[];
}

/**
 * Lays memories out round the middle: a category in each direction, its memories fanned out behind it. The same ones
 * always give the same picture.
 */
export function layoutMemoryMap(groups: readonly MemoryGroup[]): MapLayout {
  const angle = (2 * Math.PI) / groups.length;
  const sector = Math.min(angle, maxSector);
  const boxes = createBoxes();
  boxes.add({ x: 0, y: 0 }, mapSizes.centre);
  const categories = groups.map(({ category }, index) => {
    const node = { category, ...pointAt(startAngle + index * angle, categoryRadius) };
    boxes.add(node, mapSizes.category);
    return node;
  });
  const entries = groups.flatMap(({ category, memories }, index) => {
    const points = placeSectorEntries(memories.length, startAngle + index * angle, sector, boxes);
    return points.flatMap((point, place) => {
      const memory = memories[place];
      return memory ? { memory, category, ...point } : [];
    });
  });

  const { left, top, right, bottom } = boxes.edges();
  const centre = { x: padding - left, y: padding - top };
  const move = <Node extends Point>(node: Node): Node => ({
    ...node,
    x: node.x + centre.x,
    y: node.y + centre.y,
  });
  return {
    width: right - left + 2 * padding,
    height: bottom - top + 2 * padding,
    centre,
    categories: categories.map(move),
    entries: entries.map(move),
  };
}

const pointAt = (angle: number, radius: number): Point => ({
  x: Math.cos(angle) * radius,
  y: Math.sin(angle) * radius,
});

/** Finds places on rings, from the middle of the sector to both its sides. */
function placeSectorEntries(count: number, middle: number, sector: number, boxes: Boxes): Point[] {
  const points: Point[] = [];
  const ways = waysWithin(middle, sector);
  const take = (point: Point) => {
    points.push(point);
    boxes.add(point, mapSizes.entry);
  };
  for (let radius = entryRadius; points.length < count; radius += ringGap) {
    const before = points.length;
    for (const { x, y, opensAt } of ways) {
      if (points.length === count) break;
      const point = { x: x * radius, y: y * radius };
      if (radius >= opensAt && boxes.hasRoomFor(point, mapSizes.entry)) take(point);
    }
    // Every ring takes one at least, however narrow the sector is.
    if (points.length === before) take(pointAt(middle, radius));
  }
  return points;
}

/** The directions in which memories may lie, and how far out each keeps clear of the sector's borders. */
function waysWithin(middle: number, sector: number) {
  const steps = Math.floor(sector / 2 / angleStep);
  const aside = Array.from({ length: steps }, (_, step) => (step + 1) * angleStep);
  const edges = [middle - sector / 2, middle + sector / 2];
  return [middle, ...aside.flatMap((angle) => [middle + angle, middle - angle])].map((angle) => ({
    ...pointAt(angle, 1),
    opensAt: Math.max(...edges.map((edge) => roomBeside(edge) / Math.sin(Math.abs(angle - edge)))),
  }));
}

/** How far a memory's middle stays from the border of its sector. */
const roomBeside = (edge: number): number =>
  (mapSizes.entry / 2) * (Math.abs(Math.sin(edge)) + Math.abs(Math.cos(edge))) + entryGap / 2;

type Boxes = ReturnType<typeof createBoxes>;

interface Box extends Point {
  size: number;
}

/** Square boxes, each found by the part of the map in which its middle lies: there may be thousands. */
function createBoxes() {
  const partSize = (mapSizes.centre + mapSizes.entry) / 2 + entryGap;
  const columns = new Map<number, Map<number, Box[]>>();
  const edges = { left: 0, top: 0, right: 0, bottom: 0 };
  const partAt = (distance: number) => Math.floor(distance / partSize);
  return {
    add({ x, y }: Point, size: number) {
      const column = columns.get(partAt(x)) ?? new Map<number, Box[]>();
      columns.set(partAt(x), column);
      const part = column.get(partAt(y)) ?? [];
      column.set(partAt(y), part);
      part.push({ x, y, size });
      edges.left = Math.min(edges.left, x - size / 2);
      edges.top = Math.min(edges.top, y - size / 2);
      edges.right = Math.max(edges.right, x + size / 2);
      edges.bottom = Math.max(edges.bottom, y + size / 2);
    },
    hasRoomFor({ x, y }: Point, size: number): boolean {
      for (const besideX of [-1, 0, 1]) {
        const column = columns.get(partAt(x) + besideX);
        for (const besideY of [-1, 0, 1]) {
          for (const box of column?.get(partAt(y) + besideY) ?? []) {
            const distance = (box.size + size) / 2 + entryGap;
            if (Math.abs(box.x - x) < distance && Math.abs(box.y - y) < distance) return false;
          }
        }
      }
      return true;
    },
    edges: () => edges,
  };
}
