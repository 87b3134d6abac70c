import type { ReactNode } from "react";

interface FilterRowProps {
  /** At the line's end. */
  end?: ReactNode;
  children: ReactNode;
}

/** What narrows a list, above it. Where the line is too short, it goes on below. */
export function FilterRow({ end, children }: FilterRowProps) {
  return (
    <div className="mb-6 flex flex-wrap items-center gap-2">
      {children}
      {end && (
        <div className="flex items-center gap-2 max-sm:w-full max-sm:justify-between sm:ms-auto">{end}</div>
      )}
    </div>
  );
}
