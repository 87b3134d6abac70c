import { type ChildProcess, fork } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import { type Browser, chromium, expect, type Page } from "@playwright/test";
import type { JourneyActions } from "~/desktop/preview/journey-control";
import { findHeadlessBrowser } from "~/scripts/browser.mjs";

const root = join(import.meta.dirname, "../..");

interface Launch {
  /** Keeps what the application stores, its downloads included, from one launch to the next. */
  home: string;
  env?: Record<string, string>;
  /** Other places for hosts that the application knows by a fixed address: "host:port" to "host:port". */
  hosts?: Record<string, string>;
  /** What the command line of the first launch ends with. */
  args?: string[];
}

export interface Preview {
  /** The main window's page. */
  page: Page;
  /** Looks at, or does, what only the system and its user could. */
  ask: <Action extends keyof JourneyActions>(
    action: Action,
    details?: Parameters<JourneyActions[Action]>[0],
  ) => Promise<Awaited<ReturnType<JourneyActions[Action]>>>;
  /** The main window's page as it is now: one that crashed comes back as another. */
  currentPage: () => Promise<Page>;
  /** Starts the application once more beside this one; resolves with its exit code. */
  launchAgain: (...args: string[]) => Promise<number | null>;
  quit: () => Promise<void>;
  /** Ends the application without a word. */
  crash: () => Promise<void>;
  /** Resolves when the application has ended. */
  ended: Promise<unknown>;
}

function launch({ home, env, hosts = {} }: Launch, args: string[] = []): ChildProcess {
  const rules = Object.entries(hosts).map(([host, place]) => `MAP ${host} ${place}`);
  return fork(
    join(root, "out/preview.js"),
    ["--headless", `--user-data-dir=${join(home, "data")}`, `--host-resolver-rules=${rules}`, ...args],
    {
      cwd: root,
      env: {
        ...process.env,
        CHROMIUM: findHeadlessBrowser(),
        HOME: home,
        XDG_CACHE_HOME: join(home, "cache"),
        ...env,
      },
      stdio: ["ignore", "ignore", "inherit", "ipc"],
    },
  );
}

/** Starts the desktop preview and waits for its main window. */
export async function startPreview(settings: Launch): Promise<Preview> {
  const application = launch(settings, settings.args);
  const ended = once(application, "exit");
  const ask = askOver(application);
  const { debuggerAddress } = await mainWindow(ask).catch((error: unknown) => {
    application.kill();
    throw error;
  });
  // Without its defaults the driver leaves downloads to the application.
  const browser = await chromium.connectOverCDP(debuggerAddress, { noDefaults: true });
  return {
    page: await currentPage(),
    currentPage,
    ask,
    ended,
    async launchAgain(...args) {
      const [code] = await once(launch(settings, args), "exit");
      return code;
    },
    async quit() {
      if (application.connected) await ask("quit");
      await ended;
    },
    async crash() {
      application.kill("SIGKILL");
      await ended;
    },
  };

  async function currentPage(): Promise<Page> {
    let page: Page | undefined;
    const hasPlatform = async () => {
      const { targetId } = await mainWindow(ask);
      page = await findPage(browser, targetId);
      // One that has just crashed is the window's page until the application has heard of it.
      return page?.evaluate(() => "platform" in globalThis).catch(() => false);
    };
    await expect.poll(hasPlatform, { timeout: 0 }).toBe(true);
    if (!page) throw new Error("The main window has no page.");
    return page;
  }
}

async function findPage(browser: Browser, targetId: string): Promise<Page | undefined> {
  for (const page of browser.contexts().flatMap((context) => context.pages())) {
    if ((await targetIdOf(page)) === targetId) return page;
  }
  return undefined;
}

/** A page that crashed may go away while it is asked; it is not the one that is looked for then. */
async function targetIdOf(page: Page): Promise<string | undefined> {
  try {
    const protocol = await page.context().newCDPSession(page);
    return (await protocol.send("Target.getTargetInfo")).targetInfo.targetId;
  } catch {
    return undefined;
  }
}

async function mainWindow(ask: Preview["ask"]) {
  let found: { debuggerAddress: string; targetId: string } | undefined;
  await expect
    .poll(
      async () => {
        const { debuggerAddress, windows } = await ask("windows");
        const targetId = windows[0]?.targetId;
        if (debuggerAddress && targetId) found = { debuggerAddress, targetId };
        return found;
      },
      // A browser starts slowly on a busy machine: only the journey's own limit holds.
      { timeout: 0 },
    )
    .toBeDefined();
  if (!found) throw new Error("The application has no main window.");
  return found;
}

interface Answer {
  id: number;
  value: never;
  error?: string;
}

/** Asks over the channel that the preview answers on. */
function askOver(application: ChildProcess): Preview["ask"] {
  const waiting = new Map<number, { resolve: (value: never) => void; reject: (error: Error) => void }>();
  let count = 0;
  application.on("message", ({ id, value, error }: Answer) => {
    if (error) waiting.get(id)?.reject(new Error(error));
    else waiting.get(id)?.resolve(value);
    waiting.delete(id);
  });
  application.on("exit", () => {
    for (const { reject } of waiting.values()) reject(new Error("The application has ended."));
  });
  return (action, details) =>
    new Promise((resolve, reject) => {
      const id = ++count;
      waiting.set(id, { resolve, reject });
      application.send({ id, action, details });
    });
}
