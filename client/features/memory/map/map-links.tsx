import { memo } from "react";
import { categoryColour } from "../entries/category-look";
import type { MemoryCategory } from "../memory-api";
import { type EntryNode, type MapLayout, mapSizes, type Point } from "./layout-map";
import type { MapPart } from "./map-view";

/** How far a line reaches into the nodes that it joins, so that they may float a little. */
const edgeInset = 5;

interface End {
  node: Point;
  size: number;
}

/** From one rim to the other. */
function linkPath(from: End, to: End): string {
  const [x, y] = [to.node.x - from.node.x, to.node.y - from.node.y];
  const length = Math.hypot(x, y) || 1;
  const on = ({ node, size }: End, direction: 1 | -1) => {
    const reach = (direction * (size / 2 - edgeInset)) / length;
    return `${(node.x + x * reach).toFixed(1)} ${(node.y + y * reach).toFixed(1)}`;
  };
  return `M${on(from, 1)}L${on(to, -1)}`;
}

const entryLink = (category: Point, entry: Point): string =>
  linkPath({ node: category, size: mapSizes.category }, { node: entry, size: mapSizes.entry });

/** Whether a line may cross a part of the map. */
const mayCross = ({ left, top, right, bottom }: MapPart, from: Point, to: Point): boolean =>
  Math.max(from.x, to.x) >= left &&
  Math.min(from.x, to.x) <= right &&
  Math.max(from.y, to.y) >= top &&
  Math.min(from.y, to.y) <= bottom;

interface MapLinksProps extends MapPart {
  layout: MapLayout;
}

/** The lines below the nodes, one path for those of a category. */
export const MapLinks = memo(function MapLinks({ layout, ...part }: MapLinksProps) {
  const { width, height, centre, categories, entries } = layout;
  return (
    <svg aria-hidden="true" width={width} height={height} className="absolute inset-0 fill-none">
      {categories.map((node) => (
        <g key={node.category} style={categoryColour(node.category)} className="stroke-(--memory)">
          <path
            strokeWidth={1.75}
            opacity={0.65}
            d={entries
              .filter((entry) => entry.category === node.category && mayCross(part, node, entry))
              .map((entry) => entryLink(node, entry))
              .join("")}
          />
          <path
            strokeWidth={2.5}
            opacity={0.9}
            d={linkPath({ node: centre, size: mapSizes.centre }, { node, size: mapSizes.category })}
          />
        </g>
      ))}
    </svg>
  );
});

interface HotLinkProps {
  layout: MapLayout;
  entry: EntryNode;
}

/** The line of the memory under the pointer, over its paler one. */
export function HotLink({ layout: { width, height, categories }, entry }: HotLinkProps) {
  const from = categories.find(({ category }: { category: MemoryCategory }) => category === entry.category);
  return (
    from && (
      <svg
        key={entry.memory.id}
        aria-hidden="true"
        width={width}
        height={height}
        style={categoryColour(entry.category)}
        className="absolute inset-0 fill-none stroke-(--memory) transition-opacity duration-fast starting:opacity-0"
      >
        <path strokeWidth={2.5} d={entryLink(from, entry)} />
      </svg>
    )
  );
}
