import type { MouseEvent } from "react";

/** For a button whose action a double click must not repeat, nor aim at what has taken the button's place. */
export const singlePress =
  (act: () => void) =>
  ({ detail }: MouseEvent): void => {
    if (detail < 2) act();
  };
