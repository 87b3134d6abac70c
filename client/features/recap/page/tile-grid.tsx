/*
 * Lays the recap's figures out as a grid of buttons, each of which reports its id to the parent
 * when pressed. The grid stretches its last tile so that no row ends in a gap, for two columns and
 * for three. What opens on a press is up to `onOpen`.
 */
import { ChevronRight, Minus, TrendingDown, TrendingUp } from "lucide-react";
import { formatNumber, formatSignedNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { statLooks } from "./recap-icons";
import { lastTileSpan, type RecapStat, type RecapTile } from "./recap-tiles";

interface TileGridProps {
  tiles: readonly RecapTile[];
  onOpen: (id: RecapStat) => void;
}

export function TileGrid({ tiles, onOpen }: TileGridProps) {
  // Both spans are handed over as CSS variables, and the breakpoint picks one, so no width is
  // measured in script. Five tiles in two columns leave one in the last row, which takes 2 - 1 + 1
  // = 2; in three columns they leave two, and the last takes 3 - 2 + 1 = 2. The column counts must
  // match the grid classes below.
  const span = (columns: number) => `span ${lastTileSpan(tiles.length, columns)}`;
  return (
    <ul
      className="grid grid-cols-2 gap-2 *:last:col-[var(--last)] md:grid-cols-3 md:gap-3 md:*:last:col-[var(--last-md)]"
      style={{ "--last": span(2), "--last-md": span(3) }}
    >
      {tiles.map((tile) => (
        <li key={tile.id} className="flex">
          <Tile tile={tile} onOpen={() => onOpen(tile.id)} />
        </li>
      ))}
    </ul>
  );
}

function Tile({ tile: { id, count, change }, onOpen }: { tile: RecapTile; onOpen: () => void }) {
  const { t } = useTranslation("recap");
  const { icon: Icon, colour } = statLooks[id];
  // The trend is left out only where `change` is null, so a change of 0 still shows. The text at
  // the bottom grows to fill the button, which keeps the arrows of a row level when labels differ
  // in length.
  return (
    <button
      type="button"
      aria-haspopup="dialog"
      onClick={onOpen}
      className={mergeClasses(
        "group flex min-w-0 flex-1 flex-col rounded-2xl bg-surface-raised p-4 text-start ring-1 ring-border-subtle ring-inset transition-colors duration-fast md:px-5",
        "hover:bg-[image:linear-gradient(var(--color-surface-hover),var(--color-surface-hover))] hover:ring-border-default",
        focusRingClass,
      )}
    >
      <span className="flex w-full items-center justify-between">
        <Icon aria-hidden className={mergeClasses("size-5", colour)} />
        {change !== null && <Change value={change} />}
      </span>
      <span className="recap-number mt-5 text-[2.75rem] md:mt-6">{formatNumber(count)}</span>
      <span className="mt-1.5 flex w-full flex-1 items-start justify-between gap-2 text-muted text-sm">
        {t(`tiles.${id}`, { count })}
        <ChevronRight
          aria-hidden
          className={mergeClasses(
            "mb-0.5 size-4 shrink-0 self-end text-faint group-hover:text-foreground",
            rtlMirrorClass,
          )}
        />
      </span>
    </button>
  );
}

/** More isn't better: a change has no colour. */
function Change({ value }: { value: number }) {
  // Zero, and nothing else among ordinary numbers, falls through to the flat line.
  const Trend = value > 0 ? TrendingUp : value < 0 ? TrendingDown : Minus;
  return (
    <span dir="ltr" className="flex items-center gap-1.5 text-muted text-xs tabular-nums">
      <Trend aria-hidden className="size-3.5 text-faint" />
      {formatSignedNumber(value)}
    </span>
  );
}
