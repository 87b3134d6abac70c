import { mergeClasses } from "./classes";

interface SourceMarkProps {
  /** Where it comes from. */
  label: string;
  /** The source's colour, and another height where the mark stands in a line of text. */
  className?: string;
}

/** A thin stripe in the colour of the account or messenger that something comes from. */
export function SourceMark({ label, className }: SourceMarkProps) {
  return (
    <span
      role="img"
      aria-label={label}
      title={label}
      className={mergeClasses("block h-5 w-0.5 shrink-0 rounded-full forced-color-adjust-none", className)}
    />
  );
}
