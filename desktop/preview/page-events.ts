/*
 * Translates what the browser reports of a page, through Playwright's events and the raw protocol
 * session, into the event names and argument orders that main-process listeners get.
 * `forwardPageEvents` only reports, while `guardNavigation` also acts on the answer: when a
 * listener prevents a navigation, its address goes into a set, and the route handler aborts the
 * request that matches. That set keeps addresses in the browser's form, because they are compared
 * with those of requests.
 */
import type { HandlerDetails } from "electron";
import type { ConsoleMessage, Page, Request, Route } from "playwright-core";
import type { BrowserPage } from "./browser";
import { readLoadError } from "./net-errors";
import { toRuntimeAddress } from "./page-protocol";
import { eventWith, RuntimeEvent } from "./runtime-event";
import { runtimeFrame } from "./web-frame";

/** Raises an event of the page in the main process. */
type Emit = (event: string, ...args: unknown[]) => void;

/**
 * The order matters: a level's index is the number that listeners get, so "warning" is sent as 2.
 */
const consoleLevels = ["debug", "info", "warning", "error"];

function consoleLevel(message: ConsoleMessage): string {
  // Playwright has more message types than these, such as "log" and "table"; they count as "info".
  return consoleLevels.includes(message.type()) ? message.type() : "info";
}

function emitConsoleMessage(emit: Emit, page: Page, level: string, message: string, source = "", line = 0) {
  const frame = runtimeFrame(page.mainFrame());
  const details = { level, message, lineNumber: line, sourceId: toRuntimeAddress(source), frame };
  emit("console-message", eventWith(details), consoleLevels.indexOf(level), message, line, source);
}

/** Passes what the browser tells of a page on, as the runtime's page events. */
export function forwardPageEvents({ page, protocol, targetId }: BrowserPage, emit: Emit) {
  page.on("console", (message) => {
    const { url, lineNumber } = message.location();
    emitConsoleMessage(emit, page, consoleLevel(message), message.text(), url, lineNumber + 1);
  });
  page.on("pageerror", (error) => {
    emitConsoleMessage(emit, page, "error", `Uncaught ${error.name}: ${error.message}`);
  });
  page.on("requestfailed", (request) => {
    // A failed image or script is no failed page load.
    if (!request.isNavigationRequest()) return;
    // A failure without a text matches no pattern and comes out as ERR_FAILED with code -2.
    const { name, code } = readLoadError(request.failure()?.errorText ?? "");
    const isMainFrame = request.frame() === page.mainFrame();
    const address = toRuntimeAddress(request.url());
    emit("did-fail-load", new RuntimeEvent(), code, name, address, isMainFrame, 0, 0);
  });

  protocol.on("Page.frameStartedNavigating", ({ frameId, url, navigationType }) => {
    // In the protocol, a page's main frame has the same id as its target, which tells it from
    // child frames.
    const isMainFrame = frameId === targetId;
    // Covers both "sameDocument" and "historySameDocument", which differ in the case of the first
    // letter.
    const isSameDocument = /samedocument/i.test(navigationType);
    const address = toRuntimeAddress(url);
    const details = { url: address, isMainFrame, isSameDocument };
    emit("did-start-navigation", eventWith(details), address, isSameDocument, isMainFrame, 0, 0);
  });
  protocol.on("Page.frameNavigated", ({ frame }) => {
    // Skips child frames, which have a parent, and the browser's error page, which names the
    // address it couldn't reach.
    if (frame.parentId || frame.unreachableUrl) return;
    emit("did-navigate", new RuntimeEvent(), toRuntimeAddress(frame.url), 200, "OK");
  });
  protocol.on("Page.navigatedWithinDocument", ({ frameId, url }) => {
    emit("did-navigate-in-page", new RuntimeEvent(), toRuntimeAddress(url), frameId === targetId, 0, 0);
  });
  protocol.on("Page.frameStartedLoading", ({ frameId }) => {
    if (frameId === targetId) emit("did-start-loading");
  });
  protocol.on("Page.frameStoppedLoading", ({ frameId }) => {
    if (frameId === targetId) emit("did-stop-loading");
  });
  protocol.on("Page.domContentEventFired", () => emit("dom-ready", new RuntimeEvent()));
  protocol.on("Page.loadEventFired", () => emit("did-finish-load"));
}

/**
 * Asks the main process about each document that a page wants to go to, and about each window that it wants to open.
 * The browser only reports these wishes, so a refused one ends at its request.
 */
export async function guardNavigation(
  { page, protocol, targetId }: BrowserPage,
  emit: Emit,
  openWindow: (details: HandlerDetails) => void,
) {
  const refused = new Set<string>();

  function ask(event: string, address: string, isMainFrame: boolean): boolean {
    const url = toRuntimeAddress(address);
    const question = eventWith({ url, isMainFrame, isSameDocument: false });
    emit(event, question, url, false, isMainFrame, 0, 0);
    // The answer is read as soon as `emit` returns, so a listener that prevents the event after an
    // `await` comes too late.
    return !question.defaultPrevented;
  }

  protocol.on("Page.frameRequestedNavigation", ({ frameId, url, disposition }) => {
    if (disposition !== "currentTab" || frameId !== targetId) return;
    // Requests carry no fragment in their address, so a refused "/page#part" must be kept as
    // "/page" to be found again.
    if (!ask("will-navigate", url, true)) refused.add(withoutFragment(url));
  });
  protocol.on("Page.windowOpen", ({ url, windowName, windowFeatures }) => {
    openWindow({
      url: toRuntimeAddress(url),
      frameName: windowName,
      features: windowFeatures.join(),
      disposition: "foreground-tab",
      referrer: { url: "", policy: "no-referrer" },
    });
  });
  page.on("request", (request) => {
    if (!request.redirectedFrom() || !isForMainFrame(request, page)) return;
    // Playwright's routes don't see the later hops of a redirect, so a refusal here stops the
    // page's loading instead of aborting a route.
    if (!ask("will-redirect", request.url(), true)) protocol.send("Page.stopLoading").catch(() => {});
  });
  await page.route("**/*", async (route: Route) => {
    const request = route.request();
    // `delete` both finds and removes the address, so one refusal ends one request. The frame
    // check goes first, or a request of another kind could use the refusal up.
    const isRefused = isForMainFrame(request, page) && refused.delete(request.url());
    // `fallback` leaves the request to other matching routes, where `continue` would send it past
    // them.
    await (isRefused ? route.abort("aborted") : route.fallback());
  });
}

function isForMainFrame(request: Request, page: Page): boolean {
  // The navigation check goes first because `frame()` throws for requests without a frame, such as
  // those of a service worker.
  return request.isNavigationRequest() && request.frame() === page.mainFrame();
}

function withoutFragment(address: string): string {
  const url = new URL(address);
  url.hash = "";
  return url.href;
}
