let press: Promise<void> = Promise.resolve();

// Rendered at build time, the page has no pointer.
globalThis.addEventListener?.(
  "pointerdown",
  () => {
    press = new Promise((resolve) => {
      // The click comes in the same task as the release.
      const end = () => setTimeout(resolve);
      addEventListener("pointerup", end, { once: true });
      addEventListener("pointercancel", end, { once: true });
    });
  },
  true,
);

/**
 * Resolves as soon as nothing is being pressed. What moves the page waits for it: a button that moved away from
 * under the pointer would miss its click.
 */
export const pointerReleased = (): Promise<void> => press;
