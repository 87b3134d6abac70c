import type { Page, Request } from "@playwright/test";

/** The function it gives back resolves once the page has got all that it asked for and rests. */
export function watchSettling(page: Page): () => Promise<void> {
  const open = new Set<Request>();
  const forget = (request: Request) => open.delete(request);
  page.on("request", (request) => open.add(request));
  page.on("requestfinished", forget);
  page.on("requestfailed", forget);
  // A stream that stays open is no reason to wait.
  page.on("response", (response) => {
    if (response.headers()["content-type"]?.startsWith("text/event-stream")) forget(response.request());
  });
  return async () => {
    const deadline = Date.now() + 20_000;
    let wasWaiting: boolean;
    do {
      wasWaiting = open.size > 0;
      await page.evaluate(rest);
    } while ((wasWaiting || open.size > 0) && Date.now() < deadline);
  };
}

/** Runs in the page: resolves once its fonts are there and nothing has changed for a moment. */
async function rest(): Promise<void> {
  await document.fonts.ready;
  await new Promise<void>((resolve) => {
    const finish = () => {
      observer.disconnect();
      resolve();
    };
    let quiet = setTimeout(finish, 300);
    const observer = new MutationObserver(() => {
      clearTimeout(quiet);
      quiet = setTimeout(finish, 300);
    });
    observer.observe(document, { childList: true, subtree: true, characterData: true });
    setTimeout(finish, 5_000);
  });
}
