import type { MouseEvent } from "react";

export const composerFieldId = "chat-composer";

/** For a control that goes with its press: who pressed it by keyboard goes on in the composer. */
export function moveOnToComposer({ detail }: MouseEvent): void {
  const isByKeyboard = detail === 0;
  if (isByKeyboard) document.getElementById(composerFieldId)?.focus();
}
