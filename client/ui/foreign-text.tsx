import type { ComponentProps } from "react";
import { mergeClasses } from "./classes";

/**
 * Somebody's own words on one line: a name, a subject, a file. They run in their own direction, stand where the
 * page's lines begin, and are cut at their end.
 */
export function ForeignText({ className, ...props }: ComponentProps<"bdi">) {
  return (
    <bdi
      // The tails of Arabic letters reach below the line and stay whole.
      className={mergeClasses(
        "inline-block w-fit min-w-0 max-w-full aligned-as-around overflow-x-clip text-ellipsis whitespace-nowrap align-bottom",
        className,
      )}
      {...props}
    />
  );
}

interface TheirWordsProps {
  words: string;
  /** What we say around them. */
  line: (words: string) => string;
}

/** Somebody's words in a line of ours. They run in their own direction, and are cut at their own end. */
export function TheirWords({ words, line }: TheirWordsProps) {
  const [before, after] = line("\n").split("\n");
  return (
    <span className="flex min-w-0">
      <span className="shrink-0 whitespace-pre">{before}</span>
      <ForeignText>
        {words}
        {after}
      </ForeignText>
    </span>
  );
}
