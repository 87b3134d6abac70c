let isLeft = false;
globalThis.addEventListener?.("pagehide", () => {
  isLeft = true;
});
// The browser may bring a page back as it was.
globalThis.addEventListener?.("pageshow", () => {
  isLeft = false;
});

/** Waits for something as long as the page is there. When it is left, what comes next happens at once, or never would. */
export async function whilePageIsOpen<Result>(
  work: Promise<Result>,
  whenLeft: () => Result,
): Promise<Result> {
  if (isLeft) return whenLeft();
  const over = new AbortController();
  const leave = new Promise<Result>((resolve) => {
    globalThis.addEventListener?.("pagehide", () => resolve(whenLeft()), over);
  });
  try {
    return await Promise.race([work, leave]);
  } finally {
    over.abort();
  }
}
