import type { ReactNode } from "react";
import { splitLinks } from "./split-links";

interface LinkifiedTextProps {
  text: string;
  /** Stands after the last word. */
  children?: ReactNode;
}

/** What somebody wrote, with the addresses in it as links. */
export function LinkifiedText({ text, children }: LinkifiedTextProps) {
  return (
    <p dir="auto" className="wrap-anywhere whitespace-pre-wrap">
      {splitLinks(text).map((segment, index) =>
        segment.kind === "text" ? (
          segment.value
        ) : (
          <a
            // biome-ignore lint/suspicious/noArrayIndexKey: a link is its place in the text.
            key={index}
            href={segment.href}
            target="_blank"
            rel="noopener noreferrer"
            className="underline decoration-current/40 underline-offset-2 hover:decoration-current"
          >
            {segment.value}
          </a>
        ),
      )}
      {children}
    </p>
  );
}
