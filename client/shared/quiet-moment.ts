const lookMs = 200;

/** Whether a dialog or a menu is open. */
export const isLayerOpen = (): boolean =>
  document.querySelector("[role=dialog], [role=alertdialog], [role=menu]") !== null;

/** Whether the user is in the middle of a text, even if they have stopped to think. */
export function isWriting(): boolean {
  const field = document.activeElement;
  return (field instanceof HTMLTextAreaElement || field instanceof HTMLInputElement) && field.value !== "";
}

/** Waits until for a while nobody has typed and nothing else kept them busy. */
export async function quietMoment(signal: AbortSignal, forMs: number, isBusy: () => boolean): Promise<void> {
  let busyAt = Date.now();
  const noteWork = () => {
    busyAt = Date.now();
  };
  document.addEventListener("beforeinput", noteWork, { signal, capture: true });
  while (Date.now() - busyAt < forMs && !signal.aborted) {
    await new Promise((resolve) => setTimeout(resolve, lookMs));
    if (isBusy()) noteWork();
  }
  signal.throwIfAborted();
}
