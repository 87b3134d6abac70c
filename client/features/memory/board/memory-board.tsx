/*
 * Lays memories out as cards in a grid under each category, with the rows drawn through a virtual
 * list. The measured width of the board gives the number of columns, and each section cuts its
 * memories into rows of that many cards. No section is drawn before the width is known. Which menu
 * is open is held here, above the rows, and reaches the cards by context.
 */
import { type RefObject, useCallback, useLayoutEffect, useMemo, useRef, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { VirtualList } from "~/client/ui/virtual-list";
import { groupMemoriesByCategory, type MemoryGroup, peopleNames } from "../entries/memory-entries";
import { MemorySection } from "../entries/memory-section";
import type { Memory } from "../memory-api";
import { MemoryCard, OpenMenuContext } from "./memory-card";

const cardMinPx = 260;
/**
 * Has to match the `gap-3` of the rows, which is 12 pixels at a root font size of 16.
 */
const gapPx = 12;
const ROW_ESTIMATE_PX = 108;
const rowOverscan = 1;

/** Cards by category, as many beside each other as fit. */
export function MemoryBoardView({ memories }: { memories: readonly Memory[] }) {
  const board = useRef<HTMLDivElement>(null);
  const columns = useColumns(board);
  const groups = useMemo(() => groupMemoriesByCategory(memories), [memories]);
  const names = useMemo(() => peopleNames(memories), [memories]);
  const openMenu = useState<string | null>(null);
  return (
    <OpenMenuContext value={openMenu}>
      <div ref={board}>
        {columns > 0 &&
          groups.map((group) => (
            <BoardSection key={group.category} group={group} columns={columns} names={names} />
          ))}
      </div>
    </OpenMenuContext>
  );
}

interface BoardSectionProps {
  group: MemoryGroup;
  columns: number;
  names: ReadonlyMap<string, string>;
}

interface BoardRow {
  /** Known by its place, it keeps the cards that stay in it when others come or go. */
  place: string;
  memories: readonly Memory[];
}

function BoardSection({ group: { category, memories }, columns, names }: BoardSectionProps) {
  const { t } = useTranslation("memory");
  // With 3 columns, 7 memories make ceil(7 / 3) = 3 rows, of 3, 3 and 1. The column count is part
  // of each place, so another count gives every row a new key.
  const rows = useMemo(
    () =>
      Array.from({ length: Math.ceil(memories.length / columns) }, (_, row) => ({
        place: `${category} ${columns} ${row}`,
        memories: memories.slice(row * columns, (row + 1) * columns),
      })),
    [category, memories, columns],
  );
  const draw = useCallback(
    (row: BoardRow) => (
      <div className="grid gap-3 pb-3" style={{ gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}>
        {row.memories.map((memory) => (
          <MemoryCard key={memory.id} memory={memory} subject={names.get(memory.subject_id ?? "")} />
        ))}
      </div>
    ),
    [columns, names],
  );
  return (
    <MemorySection category={category} count={memories.length}>
      <VirtualList
        aria-label={t(`categories.${category}`)}
        items={rows}
        itemKey={placeOf}
        estimateHeight={() => ROW_ESTIMATE_PX}
        overscan={rowOverscan}
      >
        {draw}
      </VirtualList>
    </MemorySection>
  );
}

const placeOf = ({ place }: BoardRow) => place;

function useColumns(board: RefObject<HTMLElement | null>): number {
  const [columns, setColumns] = useState(0);
  useLayoutEffect(() => {
    if (!board.current) return;
    const element = board.current;
    // n cards need n × 260 + (n − 1) × 12 pixels, so one gap is added before dividing: a width of
    // 804 gives 816 / 272 = 3 columns, 803 gives 2. A board narrower than one card still gets one
    // column.
    const measure = () =>
      setColumns(Math.max(1, Math.floor((element.clientWidth + gapPx) / (cardMinPx + gapPx))));
    // Measuring in the layout effect gets the columns in before the browser paints, so the board
    // isn't seen empty first.
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    return () => observer.disconnect();
  }, [board]);
  return columns;
}
