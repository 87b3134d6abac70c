import { Fragment } from "react";

interface TextWithAddressProps {
  children: string | readonly string[];
}

/** A text whose long addresses go on in the next line after "@" and their dots, never within a word. */
export function TextWithAddress({ children }: TextWithAddressProps) {
  const parts = [children]
    .flat()
    .join("")
    .split(/(?<=[@.])(?=\S)/);
  return parts.map((part, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a part is its place
    <Fragment key={index}>
      {part}
      <wbr />
    </Fragment>
  ));
}
