/*
 * Shows memories as a map that can be moved and zoomed, with their categories round a centre.
 * Memories are grouped, then laid out, and `useMapView` turns the layout's middle and the user's
 * input into a view. That view decides which entries and lines are drawn, and it places the
 * canvas, the grid, the tip and the menu. Pointer, focus and menu are kept apart as state, and
 * from them one entry at most is chosen as the hot one, which gets the stronger line and the tip.
 */
import { useCallback, useMemo, useState } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { groupMemoriesByCategory } from "../entries/memory-entries";
import type { Memory, MemoryCategory } from "../memory-api";
import { type EntryNode, layoutMemoryMap, mapSizes } from "./layout-map";
import { HotLink, MapLinks } from "./map-links";
import { CentreNode, MapCategoryNode, MapEntryNode, type MapFocus } from "./map-nodes";
import { type MapMenu, NodeMenu, NodeTip } from "./map-panels";
import { isWithin, type MapView, partsAround, seenPart } from "./map-view";
import { useMapView } from "./use-map-view";
import "./memory-map.css";

/**
 * In map pixels, so the grid's spacing grows and shrinks with the scale.
 */
const gridPx = 28;
/** From farther away, names and colours are drawn stronger. */
const farScale = 0.6;

interface MemoryMapProps {
  memories: readonly Memory[];
}

/** What is remembered, round the assistant that remembers it. Only what is in sight is drawn. */
export function MemoryMap({ memories }: MemoryMapProps) {
  const { t } = useTranslation("memory");
  const [collapsed, setCollapsed] = useState<readonly MemoryCategory[]>([]);
  const groups = useMemo(() => groupMemoriesByCategory(memories), [memories]);
  // A collapsed category keeps its group with no memories in it, so its node stays and can be
  // expanded again. `groups` itself is left whole, because the counts are read from it by index;
  // the layout's categories must therefore keep the order of the groups.
  const layout = useMemo(
    () =>
      layoutMemoryMap(
        groups.map((group) => (collapsed.includes(group.category) ? { ...group, memories: [] } : group)),
      ),
    [groups, collapsed],
  );
  // When collapsing shifts the layout's middle, the hook moves the view against it: from x 900 to
  // 700 at scale 0.5, `tx` grows by 100 and the centre stays put on screen. `windowProps` carries
  // the ref that is measured, so it belongs on the outer section.
  const { view, size, motion, isDragged, showNode, windowProps } = useMapView(layout.centre);

  const [pointedId, setPointedId] = useState<string | null>(null);
  const [focus, setFocus] = useState<MapFocus | null>(null);
  // Holds an id and not the entry, so each render finds the entry in the current layout. It stays
  // set after closing, with `isOpen` false.
  const [menu, setMenu] = useState<MapMenu | null>(null);
  // Stable because `showNode` is, which the memoised entry nodes depend on.
  const onFocus = useCallback(
    (next: MapFocus) => {
      setFocus(next);
      if (next.isReached) showNode(next.entry, mapSizes.entry);
    },
    [showNode],
  );

  const { entries } = layout;
  // A missing id or a memory no longer laid out gives -1, and `entries[-1]` is undefined, so its
  // menu, line and tip disappear without a further check.
  const indexOf = (id: string | null | undefined) =>
    id ? entries.findIndex(({ memory }) => memory.id === id) : -1;
  const menuEntry = entries[indexOf(menu?.memoryId)];
  // An open menu wins over the pointer, and the pointer over the keyboard's focus, which counts
  // only while it is visible.
  const hot = menu?.isOpen
    ? menuEntry
    : entries[indexOf(pointedId ?? (focus?.isVisible ? focus.entry.memory.id : null))];
  // Still found after a blur, since the blur report carries the entry too. With 7 focused, 6 to 8
  // are drawn; the first and last entries let Tab enter from either end.
  const focusedIndex = indexOf(focus?.entry.memory.id);
  // `isWithin` tests only a node's middle, so the margin of one entry's size keeps nodes drawn
  // whose edge still shows. With `tx` -200, scale 0.5 and a window 800 wide, the part spans 400 to
  // 2000 across before the margin.
  const seen = seenPart(view, size, mapSizes.entry);
  const isDrawn = (entry: EntryNode, index: number) =>
    isWithin(seen, entry) ||
    // The keyboard gets from each memory to the next, in sight or not.
    (focusedIndex >= 0 && Math.abs(index - focusedIndex) <= 1) ||
    index === 0 ||
    index === entries.length - 1;

  return (
    <section
      aria-label={t("view.map")}
      {...windowProps}
      className={mergeClasses("map-window", isDragged ? "cursor-grabbing select-none" : "cursor-grab")}
    >
      <div className="map-ground">
        <div aria-hidden className="map-grid" style={gridPlace(view)} data-motion={motion} />
        <div
          dir="ltr"
          className="map-canvas"
          data-motion={motion}
          data-far={view.scale < farScale || undefined}
          style={{
            width: layout.width,
            height: layout.height,
            transform: `translate(${view.tx}px, ${view.ty}px) scale(${view.scale})`,
          }}
        >
          <div aria-hidden className="map-light" style={{ left: layout.centre.x, top: layout.centre.y }} />
          <MapLinks layout={layout} {...partsAround(seen)} />
          {hot && <HotLink layout={layout} entry={hot} />}
          <CentreNode centre={layout.centre} />
          {layout.categories.map((node, index) => (
            <MapCategoryNode
              key={node.category}
              node={node}
              index={index}
              count={groups[index]?.memories.length ?? 0}
              isCollapsed={collapsed.includes(node.category)}
              onReach={() => showNode(node, mapSizes.category)}
              onToggle={() =>
                setCollapsed((now) =>
                  now.includes(node.category)
                    ? now.filter((category) => category !== node.category)
                    : [...now, node.category],
                )
              }
            />
          ))}
          {entries.map(
            (entry, index) =>
              isDrawn(entry, index) && (
                <MapEntryNode
                  key={entry.memory.id}
                  entry={entry}
                  index={index}
                  isOpen={menu?.isOpen === true && entry === menuEntry}
                  onPoint={setPointedId}
                  onFocus={onFocus}
                  onOpen={setMenu}
                />
              ),
          )}
        </div>
      </div>
      {hot && !menu?.isOpen && motion === "rests" && <NodeTip key={hot.memory.id} entry={hot} view={view} />}
      {menu && menuEntry && <NodeMenu menu={menu} entry={menuEntry} view={view} onChange={setMenu} />}
      <p className="map-hints">
        <span className="map-hint map-hint-mouse">{t("map.dragHint")}</span>
        <span className="map-hint">
          <span className="font-medium text-foreground tabular-nums">
            {t("map.zoomLabel", { percent: formatNumber(Math.round(view.scale * 100)) })}
          </span>
          <span className="map-hint-mouse">{t("map.zoomHint")}</span>
        </span>
      </p>
    </section>
  );
}

/**
 * The grid lies outside the canvas and gets no transform, so offset and scale are applied to its
 * background: at scale 0.5 a tile is 14px wide.
 */
const gridPlace = ({ tx, ty, scale }: MapView) => ({
  backgroundSize: `${gridPx * scale}px ${gridPx * scale}px`,
  backgroundPosition: `${tx}px ${ty}px`,
});
