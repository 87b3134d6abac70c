import { tabLocks } from "~/client/base/device-storage";
import { readSessionValue, removeSessionValue, writeSessionValue } from "~/client/base/session-values";

/*
 * Each page sees to what was written on it, and follows what another one began as it follows another device. What a
 * closed page has left goes to the next one that starts.
 */

const markKey = "orvik-chat-page";

/** A page that is loaded anew stays the same one. The mark is there only in between, so that no copy of a tab finds it. */
export const pageId = readSessionValue(markKey) ?? crypto.randomUUID();
removeSessionValue(markKey);
globalThis.addEventListener?.("pagehide", () => writeSessionValue(markKey, pageId));

const lockOf = (page: string) => `orvik.chat.${page}`;
const locks = tabLocks();

/** Resolves when this page, as it was before it was loaded anew, has let go. */
const isAlone = new Promise<void>((resolve) => {
  if (!locks) return resolve();
  void locks.request(lockOf(pageId), () => {
    resolve();
    return new Promise(() => undefined);
  });
});

/** Does something with what a page has left, unless that one is open and sees to it. */
export async function unlessOpen(page: string, work: () => void): Promise<void> {
  if (page === pageId) await isAlone;
  if (page === pageId || !locks) return work();
  await locks.request(lockOf(page), { ifAvailable: true }, (lock) => lock && work());
}
