import type { ReactNode } from "react";

interface FilterRowProps {
  /** At the line's end. */
  end?: ReactNode;
  children: ReactNode;
}

/** What narrows a list, above it. Where the line is too short, it goes on below. */
export function FilterRow({ end, children }: FilterRowProps) {
  return (
    <div className="mb-4 flex flex-wrap items-center gap-2">
      {children}
      {end && <div className="ms-auto flex items-center gap-2">{end}</div>}
    </div>
  );
}
