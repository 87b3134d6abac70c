import type { WebContents } from "electron";
import { watchMainDocument } from "./document-watch";
import { getMainWebContents } from "./main-window";

/**
 * Follows whether the main window's page takes what it is sent: from the moment it says so until it takes that back or
 * its document goes. Calls back whenever it begins to take things, also after a navigation that came to nothing.
 */
export function trackPageReadiness(onReady: () => void) {
  let readyPage: number | null = null;
  let isNavigating = false;
  const watchedPages = new WeakSet<WebContents>();

  function markReady(page: WebContents) {
    if (page.id !== readyPage) isNavigating = false;
    readyPage = page.id;
    watch(page);
    if (!isNavigating) onReady();
  }

  function markUnready(page: WebContents) {
    if (page.id !== readyPage) return;
    readyPage = null;
    isNavigating = false;
  }

  function watch(page: WebContents) {
    if (watchedPages.has(page)) return;
    watchedPages.add(page);
    watchMainDocument(page, {
      onLeaving() {
        if (page.id === readyPage) isNavigating = true;
      },
      onStayed() {
        if (page.id !== readyPage) return;
        isNavigating = false;
        onReady();
      },
      onReplaced: () => markUnready(page),
    });
  }

  const isReady = () => getMainWebContents()?.id === readyPage && !isNavigating;

  return { markReady, markUnready, isReady };
}
