import type { ReactNode } from "react";
import { ProgressRing, type RingState } from "../progress-ring";

const done: RingState = { step: 3, tone: "done" };

interface DoneRowProps {
  /** What the matter was about, for those who go from card to card by ear. */
  label: string;
  /** What happened. */
  heading: string;
  children: ReactNode;
  /** At the end. */
  actions?: ReactNode;
}

/** What is finished: one flat row. */
export function DoneRow({ label, heading, children, actions }: DoneRowProps) {
  return (
    <article
      data-card
      data-focus-next
      tabIndex={-1}
      aria-label={label}
      className="flex min-h-15 flex-wrap items-center gap-x-3 rounded-2xl px-4 py-2 outline-ring-focus ring-1 ring-border-subtle ring-inset focus-visible:outline-2"
    >
      <ProgressRing ring={done} />
      <div className="min-w-0 flex-1 basis-44 text-muted text-sm">
        <p className="text-faint text-xs rtl:leading-loose">{heading}</p>
        {children}
      </div>
      {actions && <div className="-me-2 ms-auto flex shrink-0 items-center">{actions}</div>}
    </article>
  );
}
