import { log } from "~/desktop/main/observability/log";
import { getIsQuitting } from "~/desktop/main/window/app-life";
import { createMainWindow, hasMainWindow, sendToRenderer } from "~/desktop/main/window/main-window";
import { trackPageReadiness } from "~/desktop/main/window/page-readiness";
import type { QuickCapture } from "~/desktop/shared/contracts/quick-capture";
import {
  discardPersistedCaptures,
  MAX_PENDING_CAPTURES,
  type PendingCapture,
  persistPendingCaptures,
  takePersistedCaptures,
} from "./pending-store";

/** Captures that no page has filed yet, oldest first. */
let queue: readonly PendingCapture[] = [];
/** Raised whenever the queue is discarded: what was read from disk before that is void. */
let generation = 0;

const mainPage = trackPageReadiness(sendQueue);

export const markCaptureRendererReady = mainPage.markReady;
export const markCaptureRendererUnready = mainPage.markUnready;

/** A page that is about to be closed could no longer file what it gets; that is left to the next run. */
const canDeliver = () => mainPage.isReady() && !getIsQuitting();

/** Sends a capture to the main window's page, at once or when it says that it takes captures. */
export function deliverOrQueueCapture(capture: QuickCapture) {
  replaceQueue([...queue, { capture, queuedAt: Date.now() }]);
  ensurePage();
  sendQueue();
}

/** A page has made the text its own. */
export function forgetFiledCapture(id: string) {
  replaceQueue(queue.filter(({ capture }) => capture.id !== id));
}

/** Takes up what no page had filed when the last run ended. */
export async function restorePendingCaptures() {
  const startGeneration = generation;
  const saved = await takePersistedCaptures(Date.now());
  if (generation !== startGeneration) return;

  const queuedIds = new Set(queue.map(({ capture }) => capture.id));
  const restored = saved.filter(({ capture }) => !queuedIds.has(capture.id));
  if (restored.length === 0) return;
  replaceQueue([...restored, ...queue]);
  log.info("quick-capture restored captures from the last run", { count: restored.length });
  ensurePage();
  sendQueue();
}

/** Forgets every capture: they are of an account that has left. */
export async function discardPendingCaptures() {
  if (queue.length > 0) {
    log.info("quick-capture dropped captures on an account change", { count: queue.length });
  }
  queue = [];
  generation += 1;
  await discardPersistedCaptures();
}

function replaceQueue(captures: readonly PendingCapture[]) {
  if (captures.length > MAX_PENDING_CAPTURES) {
    log.warn("quick-capture queue is full; dropping the oldest capture");
  }
  queue = captures.slice(-MAX_PENDING_CAPTURES);
  void persistPendingCaptures(() => queue);
}

/** A page that has some of them already files each only once. */
function sendQueue() {
  if (!canDeliver()) return;
  for (const { capture } of queue) sendToRenderer("quick-capture:submitted", capture);
}

/** Without a main window there is no page to file anything; a hidden one will do. */
function ensurePage() {
  if (!hasMainWindow() && !getIsQuitting()) createMainWindow({ hidden: true });
}
