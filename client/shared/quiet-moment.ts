const typingPauseMs = 2000;

/** Whether a dialog or a menu is open. */
export const isLayerOpen = (): boolean =>
  document.querySelector("[role=dialog], [role=alertdialog], [role=menu]") !== null;

/** Waits until the user has stopped typing and no other layer is open, for what opens by itself. */
export async function quietMoment(signal: AbortSignal): Promise<void> {
  let typedAt = Date.now();
  document.addEventListener("beforeinput", () => (typedAt = Date.now()), { signal, capture: true });
  const isBusy = () => Date.now() - typedAt < typingPauseMs || isLayerOpen();
  while (isBusy() && !signal.aborted) await new Promise((resolve) => setTimeout(resolve, 500));
  signal.throwIfAborted();
}
