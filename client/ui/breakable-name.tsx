import { Fragment } from "react";

/** A long name without a space, such as an address. A line may end after each of its words. */
export const BreakableName = ({ words }: { words: readonly string[] }) =>
  words.map((word, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a word is its place
    <Fragment key={index}>
      <wbr />
      {word}
    </Fragment>
  ));
