import { watchMainDocument } from "./document-watch";
import { hasMainWindow, onMainWindowCreated } from "./main-window";

/**
 * Follows whether the main window's document takes what it is sent: from the moment it says so until it takes that back
 * or is left. Calls back whenever it begins to take things, also after a navigation that came to nothing.
 */
export function trackPageReadiness(onReady: () => void) {
  let document = { isWilling: false, isLeaving: false };

  onMainWindowCreated((page) => {
    const own = { isWilling: false, isLeaving: false };
    document = own;
    watchMainDocument(page, {
      onLeaving() {
        own.isLeaving = true;
      },
      onStayed() {
        own.isLeaving = false;
        if (isReady()) onReady();
      },
      onReplaced() {
        own.isLeaving = false;
        own.isWilling = false;
      },
    });
  });

  function isReady(): boolean {
    return hasMainWindow() && document.isWilling && !document.isLeaving;
  }

  return {
    isReady,
    markReady() {
      document.isWilling = true;
      if (isReady()) onReady();
    },
    markUnready() {
      document.isWilling = false;
    },
  };
}
