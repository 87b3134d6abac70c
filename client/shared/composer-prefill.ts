import { onUserLeft } from "~/client/base/session";

/** A text with which another screen opens the chat. */
export interface ComposerPrefill {
  text: string;
  /** Whether it is sent at once, or waits in the composer. */
  send: boolean;
}

let slot: ComposerPrefill | null = null;

export function prefillComposer(text: string): void {
  slot = { text, send: false };
}

export function prefillAndSend(text: string): void {
  slot = { text, send: true };
}

/** Hands the text over, once. */
export function takeComposerPrefill(): ComposerPrefill | null {
  const prefill = slot;
  slot = null;
  return prefill;
}

function clearComposerPrefill(): void {
  slot = null;
}

onUserLeft(clearComposerPrefill);
