/*
 * Plays a window's page on a page of a real browser, driven through Playwright. The first load
 * opens that browser page and sets up its listeners, navigation guard, binding and bridge script
 * before it navigates. Calls from the page arrive through the binding and go on to ipcMain or the
 * session; pushes travel the other way, to a function under a random name in the page. After a
 * crash or a close by the user, reload opens a new browser page for the same object.
 */
import { randomUUID } from "node:crypto";
import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { HandlerDetails, WebPreferences, WindowOpenHandlerResponse } from "electron";
import type { Frame, Page } from "playwright-core";
import { type BrowserPage, ignoreGone, openBrowserPage } from "./browser";
import { downloadAddress, takePageDownload } from "./downloads";
import { ipcMain } from "./ipc-main";
import { appFolder } from "./launch-settings";
import { readLoadError } from "./net-errors";
import type { BridgeSettings, PageAnswer, PageCall } from "./page/messages";
import { forwardPageEvents, guardNavigation } from "./page-events";
import { schemeOfHost, toBrowserAddress, toRuntimeAddress } from "./page-protocol";
import { eventWith, RuntimeEvent } from "./runtime-event";
import { session } from "./session";
import { Surface } from "./surface";
import { runtimeFrame } from "./web-frame";

/**
 * The page's two calls back to its window. Set-up waits for onOpened before the page counts as
 * opened, and onClosedByUser comes when the page's state is already cleared.
 */
interface WindowOfPage {
  /** Places the browser's window whenever the page gets a new one. */
  onOpened: (opened: BrowserPage) => Promise<void>;
  /** The user closed the browser's window. */
  onClosedByUser: () => void;
}

type WindowOpenHandler = (details: HandlerDetails) => WindowOpenHandlerResponse;

const crashExitCode = 5;
const pageTransport = "previewTransport";
/** Under this name the main process reaches the bridge script; a page can't guess it. */
const pageDelivery = `preview-${randomUUID()}`;

let count = 0;

/** The page of a window. It keeps its number when it gets a new window of the browser, as after a crash. */
export class WebContents extends Surface {
  readonly id = ++count;
  readonly session = session.defaultSession;
  readonly #preferences: WebPreferences;
  readonly #window: WindowOfPage;
  /**
   * Set as soon as opening starts, so overlapping loads share one browser page; #opened follows
   * when the set-up is done.
   */
  #opening: Promise<BrowserPage> | undefined;
  #opened: BrowserPage | undefined;
  /**
   * The address last asked for, or the one shown when the user closed the window. It stands in
   * while there is no browser page.
   */
  #browserAddress = "about:blank";
  #isCrashed = false;
  #isClosedByUser = false;
  #isDestroyed = false;
  #windowOpenHandler: WindowOpenHandler = () => ({ action: "deny" });

  constructor(preferences: WebPreferences, window: WindowOfPage) {
    super();
    this.#preferences = preferences;
    this.#window = window;
  }

  get mainFrame() {
    if (!this.#opened) throw new Error("This page has no document yet.");
    return runtimeFrame(this.#opened.page.mainFrame());
  }

  /** The browser's name for the page's window, once there is one. */
  get targetId(): string | undefined {
    return this.#opened?.targetId;
  }

  getType() {
    return "window";
  }

  getURL(): string {
    return toRuntimeAddress(this.#opened?.page.url() ?? this.#browserAddress);
  }

  isCrashed() {
    return this.#isCrashed;
  }

  isDestroyed() {
    return this.#isDestroyed;
  }

  setWindowOpenHandler(handler: WindowOpenHandler) {
    this.#windowOpenHandler = handler;
  }

  async loadURL(address: string) {
    await this.#load(toBrowserAddress(address));
  }

  async #load(browserAddress: string) {
    this.#browserAddress = browserAddress;
    this.#opening ??= this.#open();
    const { page } = await this.#opening;
    await this.#askForLocalNetwork(page, browserAddress);
    try {
      // A timeout of 0 turns Playwright's limit off, so a slow answer doesn't count as a failed
      // load.
      await page.goto(browserAddress, { timeout: 0 });
    } catch (error) {
      const { name, code } = readLoadError(String(error));
      const url = toRuntimeAddress(browserAddress);
      throw Object.assign(new Error(`${name} (${code}) loading '${url}'`), { code: name, errno: code, url });
    }
  }

  /** The browser would ask its user when the page first calls a service on this machine. */
  async #askForLocalNetwork(page: Page, browserAddress: string) {
    const permission = "local-network-access";
    const details = { requestingUrl: toRuntimeAddress(browserAddress), isMainFrame: true };
    if (!(await this.session.requestPermission(this, permission, details))) return;
    await page.context().grantPermissions([permission], { origin: new URL(browserAddress).origin });
  }

  reload() {
    // An open or opening page reloads in place. After a crash or a close by the user the fields
    // below are cleared, which makes #load open a new browser page.
    if (this.#opening && !this.#isCrashed) {
      this.#opening.then(({ page }) => page.reload({ timeout: 0 })).catch(ignoreGone);
      return;
    }
    const crashed = this.#opened;
    this.#opening = undefined;
    this.#opened = undefined;
    this.#isCrashed = false;
    this.#isClosedByUser = false;
    // The crashed page is closed once the new load has ended, well or badly. #opened no longer
    // points to it by then, so its close listener returns early.
    this.#load(crashed?.page.url() ?? this.#browserAddress)
      .catch(ignoreGone)
      .finally(() => crashed?.page.close().catch(ignoreGone));
  }

  /** Sends a push to the page. One without a document gets nothing. */
  send(channel: string, ...args: unknown[]) {
    if (!this.#opened || this.#isCrashed) return;
    // Copied at once, so later changes by the caller don't reach the page, and a value that can't
    // be cloned throws here.
    const push = { deliveryName: pageDelivery, channel, args: structuredClone(args) };
    this.#opened.page.evaluate(deliver, push).catch(ignoreGone);
  }

  /** Does something with the browser's window, once the page has one. */
  withPage(task: (opened: BrowserPage) => Promise<unknown>) {
    // A task given while the page is opening waits for it; one given before any load is dropped.
    this.#opening?.then(task).catch(ignoreGone);
  }

  focus() {
    this.withPage(({ page }) => page.bringToFront());
  }

  downloadURL(address: string, { headers }: { headers?: Record<string, string> } = {}) {
    downloadAddress(this, address, headers).catch((error: unknown) => {
      console.warn(`The download of ${address} failed:`, error);
    });
  }

  /** Gives the page a window again after its user closed the browser's. */
  reopenIfClosed() {
    if (this.#isClosedByUser) this.reload();
  }

  destroy() {
    // Set before the page closes, so the close listener doesn't take this for the user's doing.
    this.#isDestroyed = true;
    this.emit("destroyed");
    this.#opening?.then(({ page }) => page.close()).catch(ignoreGone);
  }

  async #open(): Promise<BrowserPage> {
    const opened = await openBrowserPage();
    const { page, protocol } = opened;
    page.on("crash", () => {
      this.#isCrashed = true;
      this.#tellGone("crashed", crashExitCode);
    });
    page.on("close", () => {
      // Closes that aren't the user's stop here: destroy has set its flag, reload has already let
      // go of this page, and a crashed page has reported its end.
      if (this.#isDestroyed || this.#opened !== opened || this.#isCrashed) return;
      this.#isClosedByUser = true;
      // The state changes before anyone is told, so a listener that calls reload gets a new
      // browser page at the last address.
      this.#browserAddress = page.url();
      this.#opening = undefined;
      this.#opened = undefined;
      this.#tellGone("clean-exit", 0);
      this.#window.onClosedByUser();
    });
    page.on("download", (download) => takePageDownload(this, download));
    // The last words of a crashed page's window are no news of the one that took its place.
    const emit = (event: string, ...args: unknown[]) => {
      // While #opened is empty, events pass, so those of a page still being set up get through.
      const isCurrent = !this.#opened || this.#opened === opened;
      if (isCurrent && !this.#isDestroyed) this.emit(event, ...args);
    };
    forwardPageEvents(opened, emit);
    await guardNavigation(opened, emit, (details) => {
      if (this.#windowOpenHandler(details).action === "allow") {
        throw new Error("The desktop preview opens no windows for pages.");
      }
    });
    await protocol.send("Page.enable");
    // Playwright runs init scripts in documents created after they are added, so this has to
    // precede the first navigation, or that document would have no bridge.
    await page.exposeBinding(pageTransport, ({ frame }, call: PageCall) => this.#answer(frame, call));
    await page.addInitScript({ content: this.#bridgeScript() });
    await this.#window.onOpened(opened);
    // Until this line mainFrame throws and send drops its pushes.
    this.#opened = opened;
    return opened;
  }

  #tellGone(reason: string, exitCode: number) {
    this.emit("render-process-gone", new RuntimeEvent(), { reason, exitCode });
  }

  async #answer(frame: Frame, call: PageCall): Promise<PageAnswer> {
    const senderFrame = runtimeFrame(frame);
    const event = eventWith({ sender: this, senderFrame, frameId: 0, processId: 0 });
    const isMainFrame = !frame.parentFrame();
    switch (call.kind) {
      case "invoke":
        try {
          // A handler's failure travels back as text: new Error("no") becomes the error "Error:
          // no", without its stack.
          return { value: await ipcMain.answer(call.channel, event, call.args) };
        } catch (error) {
          return { error: String(error) };
        }
      case "send":
        ipcMain.emit(call.channel, event, ...call.args);
        return { value: undefined };
      case "check-permission":
      case "request-permission": {
        const details = { requestingUrl: senderFrame.url, isMainFrame, mediaTypes: call.mediaTypes };
        const ask = call.kind === "check-permission" ? "checkPermission" : "requestPermission";
        return { value: await this.session[ask](this, call.permission, details) };
      }
    }
  }

  /** Runs the real bridge script in each document of the page, before the document's own scripts. */
  #bridgeScript(): string {
    const settings: BridgeSettings = {
      transportName: pageTransport,
      deliveryName: pageDelivery,
      schemeOfHost: Object.fromEntries(schemeOfHost),
      platform: process.platform,
      arguments: this.#preferences.additionalArguments ?? [],
    };
    const pageSide = readFileSync(join(appFolder, "out", "preview-page.js"), "utf8");
    const bridge = this.#preferences.preload ? readFileSync(this.#preferences.preload, "utf8") : "";
    // The outer function keeps previewPage out of the page's globals. The preload's text becomes a
    // function body, whose parameters hide globals of the same names, such as location.
    return `(() => {
${pageSide}
previewPage.start(${JSON.stringify(settings)}, (require, process, location, module, exports) => {
${bridge}
});
})();`;
  }
}

/**
 * Runs inside the page: evaluate sends its source text, so it can't use anything from this module.
 * Without a function under that name the push is dropped.
 */
function deliver({
  deliveryName,
  channel,
  args,
}: {
  deliveryName: string;
  channel: string;
  args: unknown[];
}) {
  Reflect.get(globalThis, deliveryName)?.(channel, args);
}
