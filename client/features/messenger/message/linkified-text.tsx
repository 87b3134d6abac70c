import type { ReactNode } from "react";
import { OutsideLink } from "~/client/shared/outside-link";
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
          <OutsideLink
            // biome-ignore lint/suspicious/noArrayIndexKey: a link is its place in the text.
            key={index}
            href={segment.href}
          >
            {segment.value}
          </OutsideLink>
        ),
      )}
      {children}
    </p>
  );
}
