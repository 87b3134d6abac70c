import type { ReactNode } from "react";
import { mergeClasses } from "~/client/ui/classes";

/** The look of what connects a source: a button, or a part of a row that is one. */
export const sourcePillClass =
  "inline-flex h-7 shrink-0 items-center rounded-full border border-border-default px-3 font-medium text-subtitle text-foreground";

/** For the button with a source's name: a press anywhere in the source's place is one on it. */
export const sourceButtonClass =
  "outline-none after:absolute after:inset-0 after:rounded-2xl after:outline-ring-focus focus-visible:after:outline-2";

interface SourceRowProps {
  mark: ReactNode;
  name: ReactNode;
  status: ReactNode;
  /** What can be done, or what is under way. */
  end: ReactNode;
  /** Nothing can be done about it yet. */
  isDim?: boolean;
  className?: string;
}

/** A source in a line: its mark, its name and how it stands. */
export function SourceRow({ mark, name, status, end, isDim = false, className }: SourceRowProps) {
  return (
    <div
      className={mergeClasses(
        "relative flex min-h-integration-row items-center gap-3 rounded-2xl px-4 py-2",
        isDim && "text-muted",
        className,
      )}
    >
      <span className={mergeClasses("flex", isDim && "opacity-60")}>{mark}</span>
      <div className="min-w-0 flex-1">
        <h3 className="font-medium text-row-title">{name}</h3>
        <p className={mergeClasses("text-subtitle leading-snug", isDim ? "text-faint" : "text-muted")}>
          {status}
        </p>
      </div>
      {end}
    </div>
  );
}
