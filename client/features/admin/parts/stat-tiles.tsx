import type { ReactNode } from "react";

/** Up to four figures in a line, told apart by hairlines; two on a phone. */
export function StatTiles({ children }: { children: ReactNode }) {
  return <dl className="grid grid-cols-2 gap-x-6 gap-y-6 lg:grid-cols-4 lg:gap-x-0">{children}</dl>;
}

interface StatTileProps {
  label: string;
  value: string;
  hint?: ReactNode;
}

/** How high a figure can be to fill its tile, in hundredths of the tile's width. Arabic letters are half as wide. */
const fullSize = (figure: string) => 175 / figure.replace(/\p{Script=Arabic}{2}/gu, " ").length;

/** A long figure is set smaller rather than cut, and one that would be too small to read goes on below. */
export function StatTile({ label, value, hint }: StatTileProps) {
  return (
    <div className="relative min-w-0 lg:not-first:before:absolute lg:not-first:before:inset-y-0 lg:not-first:before:-start-6 lg:not-first:before:border-border-subtle lg:not-first:before:border-s lg:pe-10">
      <dt className="truncate font-medium text-2xs text-faint uppercase tracking-wider rtl:text-xs rtl:tracking-normal">
        {label}
      </dt>
      <dd className="@container mt-1.5 font-brand wrap-anywhere text-3xl tabular-nums leading-none rtl:leading-tight">
        <span style={{ fontSize: `clamp(1rem, ${fullSize(value)}cqi, 1em)` }}>{value}</span>
      </dd>
      {hint && <dd className="mt-2 text-pretty text-muted text-subtitle">{hint}</dd>}
    </div>
  );
}
