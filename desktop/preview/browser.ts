import { mkdirSync, mkdtempSync, readFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { type BrowserContext, type CDPSession, chromium, type Page, type Route } from "playwright-core";
import { browserSwitches, isDriven, isHeadless, userDataFolder } from "./launch-settings";
import { answerPageRequest } from "./page-protocol";

/** One window of the browser. */
export interface BrowserPage {
  page: Page;
  /** The browser's own protocol, for what its driver doesn't tell. */
  protocol: CDPSession;
  targetId: string;
}

const headlessScreen = "--screen-info={1600x1000}";
/** The first window, which becomes the main one, comes without the browser's tabs, address and warnings. */
const plainWindow = ["--app=data:text/html,", "--test-type"];

let profileFolder = join(userDataFolder, "browser");

let running: Promise<BrowserContext> | undefined;
let startPage: Page | undefined;

/** Starts the browser where it isn't running: it ends by itself when its user closes its last window. */
export function startBrowser(): Promise<BrowserContext> {
  running ??= launch().catch((error: unknown) => {
    running = undefined;
    throw error;
  });
  return running;
}

async function launch(): Promise<BrowserContext> {
  const context = await chromium.launchPersistentContext(makeProfileFolder(), {
    executablePath: process.env.CHROMIUM,
    headless: isHeadless,
    viewport: null,
    handleSIGINT: false,
    handleSIGTERM: false,
    handleSIGHUP: false,
    ignoreDefaultArgs: ["--enable-automation", ...(isHeadless ? [] : ["about:blank"])],
    args: [
      "--use-fake-ui-for-media-stream",
      ...(isHeadless ? [headlessScreen, "--use-fake-device-for-media-stream"] : plainWindow),
      ...(isDriven ? ["--remote-debugging-port=0"] : []),
      ...browserSwitches,
    ],
  });
  context.once("close", () => {
    running = undefined;
  });
  startPage = context.pages()[0];
  await context.route("**/*", answerRequest);
  await closeStrayWindows(context);
  return context;
}

function makeProfileFolder(): string {
  try {
    mkdirSync(profileFolder, { recursive: true });
  } catch {
    profileFolder = mkdtempSync(join(tmpdir(), "desktop-preview-"));
  }
  return profileFolder;
}

async function answerRequest(route: Route) {
  if (isOfStrayWindow(route)) await route.abort("aborted");
  else await answerPageRequest(route);
}

/** A window that a page opened by itself has no frame yet when it asks for its document. */
function isOfStrayWindow(route: Route): boolean {
  const request = route.request();
  if (request.serviceWorker() || !request.isNavigationRequest()) return false;
  try {
    return !request.frame();
  } catch {
    return true;
  }
}

/** Pages open no windows of their own: whatever their handler answers, the browser's attempt ends here. */
async function closeStrayWindows(context: BrowserContext) {
  const protocol = await context.browser()?.newBrowserCDPSession();
  await protocol?.send("Target.setDiscoverTargets", { discover: true });
  protocol?.on("Target.targetCreated", ({ targetInfo }) => {
    const { type, openerFrameId, targetId } = targetInfo;
    if (type === "page" && openerFrameId) protocol.send("Target.closeTarget", { targetId }).catch(ignoreGone);
  });
}

/** A window of its own for a page; its place and size are set afterwards. */
export async function openBrowserPage(): Promise<BrowserPage> {
  const context = await startBrowser();
  const page = takeStartPage() ?? (await createPage(context));
  const protocol = await context.newCDPSession(page);
  const { targetInfo } = await protocol.send("Target.getTargetInfo");
  return { page, protocol, targetId: targetInfo.targetId };
}

function takeStartPage(): Page | undefined {
  const page = startPage;
  startPage = undefined;
  return page?.isClosed() ? undefined : page;
}

/** One at a time, so that each caller gets the window that it asked for. */
let creating: Promise<unknown> = Promise.resolve();

function createPage(context: BrowserContext): Promise<Page> {
  const created = creating.then(async () => {
    const protocol = await context.browser()?.newBrowserCDPSession();
    const [page] = await Promise.all([
      context.waitForEvent("page"),
      protocol?.send("Target.createTarget", { url: "about:blank", newWindow: true }),
    ]);
    await protocol?.detach();
    return page;
  });
  creating = created.catch(ignoreGone);
  return created;
}

export async function stopBrowser() {
  const context = await running?.catch(() => undefined);
  await context?.close();
}

/** Where a journey's own driver finds the browser. */
export function debuggerAddress(): string {
  const [port] = readFileSync(join(profileFolder, "DevToolsActivePort"), "utf8").split("\n");
  return `http://127.0.0.1:${port}`;
}

/** A page that went away in the middle of something is no fault: its window was closed. */
export function ignoreGone() {}
