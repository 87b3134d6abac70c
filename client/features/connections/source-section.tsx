import { type ReactNode, useId } from "react";
import { formatNumber } from "~/client/i18n/formats";
import { mergeClasses } from "~/client/ui/classes";

/** As many columns as fit, of at least this width, but never more than three, or four small ones. */
const columns = {
  cards: "grid-cols-[repeat(auto-fill,minmax(min(max(17.5rem,(100%-1.5rem)/3),100%),1fr))]",
  rows: "grid-cols-[repeat(auto-fill,minmax(min(max(21.25rem,(100%-1.5rem)/3),100%),1fr))]",
  small: "grid-cols-[repeat(auto-fill,minmax(min(max(14rem,(100%-2.25rem)/4),100%),1fr))]",
};

interface SourceGridProps {
  of: keyof typeof columns;
  children: ReactNode;
}

export const SourceGrid = ({ of, children }: SourceGridProps) => (
  <ul className={mergeClasses("grid gap-3", columns[of])}>{children}</ul>
);

interface SourceSectionProps {
  title: string;
  count?: number;
  /** At the end of the title's line. */
  tools?: ReactNode;
  description?: string;
  children: ReactNode;
}

/** Sources that belong together, below what they are and how many. */
export function SourceSection({ title, count, tools, description, children }: SourceSectionProps) {
  const titleId = useId();
  return (
    <section aria-labelledby={titleId}>
      <div className="mb-2 flex min-h-8 flex-wrap items-center gap-x-6 gap-y-2">
        <h2 id={titleId} className="flex items-baseline gap-2 font-medium text-sm">
          {title}
          {count !== undefined && (
            <span className="font-normal text-faint text-xs tabular-nums">{formatNumber(count)}</span>
          )}
        </h2>
        {tools}
      </div>
      {description && <p className="-mt-1 mb-4 text-pretty text-muted text-subtitle">{description}</p>}
      {children}
    </section>
  );
}
