/*
 * Draws the three kinds of node on the map: the centre, the categories and the single memories.
 * Their places are given in the map's own pixels, so moving or zooming the map changes nothing in
 * these styles. The buttons hold no open or collapsed state: they report pointer, focus and clicks
 * through callbacks, and the map hands the result back as props. A focus report also says how the
 * focus came, which decides whether the map moves towards the node.
 */
import { Minus, Plus } from "lucide-react";
import { type CSSProperties, memo } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { BrandEyesMark } from "~/client/ui/brand";
import { useMemoryDeeds } from "../deeds/memory-deeds";
import { categoryColour } from "../entries/category-look";
import { memoryTitle } from "../memory-api";
import { type CategoryNode, type EntryNode, mapSizes, type Point } from "./layout-map";
import type { MapMenu } from "./map-panels";

/**
 * A node's point is its middle, while CSS places the corner, so half the size is taken off: a node
 * of 100px at x 300 gets left 250.
 */
const placed = ({ x, y }: Point, size: number): CSSProperties => ({
  left: x - size / 2,
  top: y - size / 2,
  width: size,
  height: size,
});

/** Neighbours never float in step. */
const floating = (index: number): CSSProperties => ({
  animationDuration: `${4.5 + (index % 5) * 0.5}s`,
  animationDelay: `${(index % 9) * -0.6}s`,
});

export interface MapFocus {
  entry: EntryNode;
  /** Not by a press, which would miss what moves away below it. */
  isReached: boolean;
  isVisible: boolean;
}

/**
 * Has to be read while the focus event runs: a button being pressed matches `:active` then, but no
 * longer once it is let go.
 */
const focusOf = (node: HTMLElement) => ({
  isReached: !node.matches(":active"),
  isVisible: node.matches(":focus-visible"),
});

export function CentreNode({ centre }: { centre: Point }) {
  const { t } = useTranslation("common");
  return (
    <div
      role="img"
      aria-label={t("app.wordmark")}
      className="map-centre"
      style={placed(centre, mapSizes.centre)}
    >
      <BrandEyesMark className="glow-mark-sm w-26 text-brand-mark" />
    </div>
  );
}

interface CategoryNodeProps {
  node: CategoryNode;
  index: number;
  /** All of its memories, also while they are put away. */
  count: number;
  isCollapsed: boolean;
  /** Told when it has to come into sight. */
  onReach: () => void;
  onToggle: () => void;
}

/**
 * The label replaces the visible name and count for a screen reader and tells what a click will
 * do. Focus that comes by a press toggles without calling `onReach`.
 */
export function MapCategoryNode({ node, index, count, isCollapsed, onReach, onToggle }: CategoryNodeProps) {
  const { t } = useTranslation("memory");
  const name = t(`categories.${node.category}`);
  const Sign = isCollapsed ? Plus : Minus;
  return (
    <button
      type="button"
      aria-expanded={!isCollapsed}
      aria-label={t(isCollapsed ? "map.expand" : "map.collapse", { category: name })}
      onFocus={({ currentTarget }) => focusOf(currentTarget).isReached && onReach()}
      onClick={onToggle}
      className="map-category"
      style={{ ...placed(node, mapSizes.category), ...floating(index), ...categoryColour(node.category) }}
    >
      <span className="map-category-name">{name}</span>
      <span className="map-category-count">{formatNumber(count)}</span>
      <span className="map-category-sign">
        <Sign aria-hidden className="size-4" strokeWidth={2.25} />
      </span>
    </button>
  );
}

interface EntryNodeProps {
  entry: EntryNode;
  index: number;
  isOpen: boolean;
  /**
   * The callbacks must keep their identity between renders, or `memo` would draw each entry anew
   * while the map moves.
   */
  onPoint: (memoryId: string | null) => void;
  onFocus: (focus: MapFocus) => void;
  onOpen: (menu: MapMenu) => void;
}

/** Drawn anew only when something about it changes, however the map moves. */
export const MapEntryNode = memo(function MapEntryNode({
  entry,
  index,
  isOpen,
  onPoint,
  onFocus,
  onOpen,
}: EntryNodeProps) {
  // A memory without deeds gets no click handler and no menu attributes, but still reports pointer
  // and focus, so its tip and line appear.
  const { memory, category } = entry;
  const hasMenu = useMemoryDeeds(memory).length > 0;
  return (
    <button
      type="button"
      id={`memory-${memory.id}`}
      data-person={memory.contact ? true : undefined}
      {...(hasMenu && {
        "aria-haspopup": "menu",
        "aria-expanded": isOpen,
        // The button goes along because the menu takes its name from the button's id.
        onClick: ({ currentTarget: node }) => onOpen({ memoryId: memory.id, node, isOpen: true }),
      })}
      onPointerEnter={() => onPoint(memory.id)}
      onPointerLeave={() => onPoint(null)}
      onFocus={({ currentTarget }) => onFocus({ entry, ...focusOf(currentTarget) })}
      // It stays the one from which the keyboard goes on.
      onBlur={() => onFocus({ entry, isReached: false, isVisible: false })}
      className="map-entry"
      style={{ ...placed(entry, mapSizes.entry), ...floating(index), ...categoryColour(category) }}
    >
      <span dir="auto" className="line-clamp-5">
        {memoryTitle(memory)}
      </span>
    </button>
  );
});
