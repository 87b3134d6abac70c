import type { MouseEvent } from "react";

export const composerFieldId = "chat-composer";

/** For a control that goes with its press: who pressed it by keyboard goes on in the composer. */
export function moveOnToComposer({ detail }: MouseEvent): void {
  const isByKeyboard = detail === 0;
  if (isByKeyboard) focusComposer();
}

const focusComposer = () => document.getElementById(composerFieldId)?.focus();

/** The same for a part of the page that goes by itself, as its `ref`. */
export const leaveToComposer = (part: HTMLElement) => () => {
  if (part.querySelector(":focus-visible")) focusComposer();
};
