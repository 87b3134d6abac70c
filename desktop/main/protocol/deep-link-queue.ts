import { handle } from "~/desktop/main/ipc/serve";
import { log } from "~/desktop/main/observability/log";
import { focusMainWindow, sendDeepLinkToRenderer } from "~/desktop/main/window/main-window";
import { trackPageReadiness } from "~/desktop/main/window/page-readiness";
import type { DeepLink } from "~/desktop/shared/contracts/deep-link";
import { extractDeepLinkFromArgv, parseDeepLink } from "./deep-link";

const MAX_PENDING_DEEP_LINKS = 8;

/** Links that no page could take yet, oldest first. They are credentials, so they are never stored. */
let queue: DeepLink[] = [];

const mainPage = trackPageReadiness(() => {
  const waiting = queue;
  queue = [];
  for (const link of waiting) sendDeepLinkToRenderer(link);
});

export function registerDeepLinkHandlers() {
  handle("deep-link:ready", mainPage.markReady);
  handle("deep-link:unready", mainPage.markUnready);
}

/** Sends a link to the main window's page, at once or when it says that it takes links. */
function deliverOrQueueDeepLink(link: DeepLink) {
  if (mainPage.isReady()) {
    sendDeepLinkToRenderer(link);
    return;
  }
  if (queue.length >= MAX_PENDING_DEEP_LINKS) {
    log.warn("deep-link queue is full; dropping the oldest pending link");
    queue.shift();
  }
  queue.push(link);
}

function deliverDeepLink(link: DeepLink) {
  focusMainWindow();
  deliverOrQueueDeepLink(link);
}

/** Delivers the link that the application was launched with, if any. */
export function deliverLaunchDeepLink(commandLine: readonly string[]) {
  const link = extractDeepLinkFromArgv(commandLine);
  if (link) deliverDeepLink(link);
}

/** A second launch brings the running application to the front, and hands over its link. */
export function handleSecondLaunch(commandLine: readonly string[]) {
  focusMainWindow();
  deliverLaunchDeepLink(commandLine);
}

/** Delivers a link that the system hands to the running application. */
export function handleDeepLinkUrl(address: string) {
  const link = parseDeepLink(address);
  if (link) deliverDeepLink(link);
  else log.warn("dropped an unrecognized deep link");
}
