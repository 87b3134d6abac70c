import { mergeClasses } from "./classes";

interface SourceMarkProps {
  /** Where it comes from. Leave it out where the name follows in text. */
  label?: string;
  /** The source's colour, and another height where the mark stands in a line of text. */
  className?: string;
}

/** A thin stripe in the colour of the account or messenger that something comes from. */
export function SourceMark({ label, className }: SourceMarkProps) {
  const look = mergeClasses("block h-5 w-0.5 shrink-0 rounded-full forced-color-adjust-none", className);
  return label ? (
    <span role="img" aria-label={label} title={label} className={look} />
  ) : (
    <span aria-hidden="true" className={look} />
  );
}
