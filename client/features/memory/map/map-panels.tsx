/*
 * Opens the tip and the menu of a memory over the map. Both hang on an empty span that
 * `boxInWindow` lays over the node, so the span is placed again with each new view. The tip is
 * open for as long as it is mounted, whereas the menu follows the `isOpen` it is given and reports
 * each change to its owner, which holds the state.
 */
import { DropdownMenu, DropdownMenuTrigger } from "~/client/ui/dropdown-menu";
import { Tooltip, TooltipContent, TooltipTrigger } from "~/client/ui/tooltip";
import { MemoryMenu } from "../deeds/memory-menu";
import { CategoryCaption } from "../entries/category-look";
import { personNote } from "../entries/memory-entries";
import { memoryTitle } from "../memory-api";
import { type EntryNode, mapSizes } from "./layout-map";
import { boxInWindow, type MapView } from "./map-view";

/* What opens beside a node keeps its own size, however far the map is away: it hangs on a place over the map. */

const placeClass = "pointer-events-none absolute rounded-full";

interface NodeTipProps {
  entry: EntryNode;
  view: MapView;
}

/** The whole memory. */
export function NodeTip({ entry, view }: NodeTipProps) {
  const note = personNote(entry.memory);
  return (
    <Tooltip open>
      <TooltipTrigger asChild>
        <span className={placeClass} style={boxInWindow(view, entry, mapSizes.entry)} />
      </TooltipTrigger>
      <TooltipContent isPanel sideOffset={8} collisionPadding={8} className="pointer-events-none w-64">
        <CategoryCaption category={entry.category} />
        <span dir="auto" className="block whitespace-pre-line">
          {memoryTitle(entry.memory)}
        </span>
        {note && (
          <span dir="auto" className="block text-muted">
            {note}
          </span>
        )}
      </TooltipContent>
    </Tooltip>
  );
}

export interface MapMenu {
  memoryId: string;
  /** The button on the map, which gets the focus back. */
  node: HTMLElement;
  isOpen: boolean;
}

interface NodeMenuProps {
  menu: MapMenu;
  entry: EntryNode;
  view: MapView;
  onChange: (menu: MapMenu) => void;
}

/**
 * Closing passes on the same menu with `isOpen` false instead of null, so this stays mounted and
 * can still hand the focus back.
 */
export function NodeMenu({ menu, entry, view, onChange }: NodeMenuProps) {
  const { node, isOpen } = menu;
  return (
    <DropdownMenu open={isOpen} onOpenChange={(opens) => onChange({ ...menu, isOpen: opens })}>
      <DropdownMenuTrigger asChild>
        <span
          className={`${placeClass} aria-expanded:bg-transparent`}
          style={boxInWindow(view, entry, mapSizes.entry)}
        />
      </DropdownMenuTrigger>
      <MemoryMenu
        memory={entry.memory}
        align="center"
        sideOffset={10}
        aria-labelledby={node.id}
        className="min-w-44"
        onCloseAutoFocus={(event) => {
          // By default the focus would return to the trigger, which here is only the span over the
          // map, and the keyboard would lose its place among the memories.
          event.preventDefault();
          node.focus();
        }}
      />
    </DropdownMenu>
  );
}
