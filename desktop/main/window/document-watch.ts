import type { WebContents } from "electron";

/** The error code of a load that was stopped or overtaken; the old document stays. */
export const loadAborted = -3;

interface DocumentHandlers {
  /** The page begins to leave its document. */
  onLeaving: () => void;
  /** The navigation was stopped; the old document is still there. */
  onStayed: () => void;
  /** The old document is gone. */
  onReplaced: () => void;
}

/** Tells when the document of a page is being left, kept after all, or replaced. */
export function watchMainDocument(page: WebContents, { onLeaving, onStayed, onReplaced }: DocumentHandlers) {
  let isLeaving = false;

  function replaced() {
    isLeaving = false;
    onReplaced();
  }

  page.on("did-start-navigation", ({ isMainFrame, isSameDocument }) => {
    if (!isMainFrame || isSameDocument) return;
    isLeaving = true;
    onLeaving();
  });
  page.on("did-navigate", replaced);
  page.on("did-fail-load", (_event, errorCode, _description, _address, isMainFrame) => {
    if (isMainFrame && errorCode !== loadAborted) replaced();
  });
  page.on("did-stop-loading", () => {
    if (!isLeaving) return;
    isLeaving = false;
    onStayed();
  });
  page.on("render-process-gone", replaced);
}
