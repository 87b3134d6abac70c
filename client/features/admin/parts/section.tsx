import { type ReactNode, useId } from "react";

interface SectionProps {
  title: string;
  /** Such as how many there are. */
  count?: string;
  text?: string;
  /** One small button. */
  action?: ReactNode;
  children: ReactNode;
}

/** A part of a screen under a title of its own. */
export function Section({ title, count, text, action, children }: SectionProps) {
  const titleId = useId();
  return (
    <section aria-labelledby={titleId} className="mt-9 first:mt-0 [p+&]:mt-0">
      <div className="mb-1.5 flex items-center justify-between gap-x-8 gap-y-2 max-sm:flex-wrap">
        <div className="min-w-0">
          <h2 className="flex flex-wrap items-baseline gap-x-2 font-medium text-base">
            <span id={titleId}>{title}</span>
            {count && <span className="font-normal text-faint text-subtitle tabular-nums">{count}</span>}
          </h2>
          {text && <p className="max-w-184 text-muted text-subtitle">{text}</p>}
        </div>
        {action}
      </div>
      {children}
    </section>
  );
}
