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

export function StatTile({ label, value, hint }: StatTileProps) {
  return (
    <div className="relative min-w-0 lg:not-first:before:absolute lg:not-first:before:inset-y-0 lg:not-first:before:-start-6 lg:not-first:before:border-border-subtle lg:not-first:before:border-s lg:pe-10">
      <dt className="truncate font-medium text-2xs text-faint uppercase tracking-wider rtl:text-xs rtl:tracking-normal">
        {label}
      </dt>
      <dd className="mt-1.5 truncate font-brand text-3xl tabular-nums leading-none rtl:leading-tight">
        {value}
      </dd>
      {hint && <dd className="mt-2 text-muted text-subtitle">{hint}</dd>}
    </div>
  );
}
