/*
 * Plays the part of Electron's app object for a preview whose windows live in a browser. Starting
 * opens the browser, reads the screen and then emits ready, which also settles whenReady. Quitting
 * runs from before-quit through the closing of the windows to will-quit and exit. The windows
 * report back through windowLife, and the private flags decide whether such a report belongs to a
 * quit in progress, to an ordinary close or to an application that is already over.
 */
import { homedir, tmpdir } from "node:os";
import { join } from "node:path";
import { startBrowser, stopBrowser } from "./browser";
import { BrowserWindow, windowLife } from "./browser-window";
import {
  appDataFolder,
  appFolder,
  appName,
  appVersion,
  isDriven,
  isHeadless,
  userDataFolder,
} from "./launch-settings";
import { installResources } from "./resources";
import { RuntimeEvent } from "./runtime-event";
import { readScreen } from "./screen";
import { releaseLock, type SecondLaunch, takeLockOrAnnounce } from "./single-instance";
import { Surface } from "./surface";

/**
 * Filled once at load. setPath replaces a single entry, so moving userData leaves sessionData and
 * logs where they were.
 */
const folders: Record<string, string> = {
  home: homedir(),
  appData: appDataFolder,
  userData: userDataFolder,
  sessionData: userDataFolder,
  logs: join(userDataFolder, "logs"),
  temp: tmpdir(),
  exe: process.execPath,
  desktop: join(homedir(), "Desktop"),
  documents: join(homedir(), "Documents"),
  downloads: join(homedir(), "Downloads"),
};

/** The life of the application, from its launch to its end. */
class App extends Surface {
  readonly isPackaged = process.env.ORVIK_PREVIEW_PACKAGED === "1";
  readonly name = appName;
  readonly protocolClients = new Set<string>();
  #opensAtLogin = false;
  #isReady = false;
  #isQuitting = false;
  #isOver = false;
  readonly #ready: Promise<void>;

  constructor() {
    super();
    if (this.isPackaged) installResources();
    // Listens from the constructor on, before start can emit ready, so a caller that asks for the
    // promise late still gets a settled one.
    this.#ready = new Promise((resolve) => {
      this.once("ready", resolve);
    });
    windowLife.on("created", (window: BrowserWindow) => {
      this.emit("web-contents-created", new RuntimeEvent(), window.webContents);
      this.emit("browser-window-created", new RuntimeEvent(), window);
    });
    windowLife.on("focus", (window) => this.emit("browser-window-focus", new RuntimeEvent(), window));
    windowLife.on("blur", (window) => this.emit("browser-window-blur", new RuntimeEvent(), window));
    // One window that stays open calls off the whole quit: the loop in quit looks at this flag
    // before each window, and a later all-closed counts as an ordinary close.
    windowLife.on("close-cancelled", () => {
      this.#isQuitting = false;
    });
    windowLife.on("all-closed", () => {
      // exit destroys the windows itself, and a report caused by that must not begin another quit.
      if (this.#isOver) return;
      // In a quit the last window leads on to will-quit. Otherwise window-all-closed goes out
      // first, and the application quits by itself only when emit returns false.
      if (this.#isQuitting) this.#finishQuit();
      else if (!this.emit("window-all-closed")) this.quit();
    });
  }

  getName() {
    return this.name;
  }

  getVersion() {
    return appVersion;
  }

  /** The browser's processes are not the application's own. */
  getAppMetrics() {
    // Node gives the resident size in bytes, while Electron's metrics are in kilobytes.
    return [{ pid: process.pid, memory: { workingSetSize: process.memoryUsage.rss() / 1024 } }];
  }

  getAppPath() {
    return appFolder;
  }

  getLocale() {
    return new Intl.DateTimeFormat().resolvedOptions().locale;
  }

  getPath(name: string): string {
    const folder = folders[name];
    if (!folder) throw new Error(`The desktop preview has no app.getPath("${name}").`);
    return folder;
  }

  setPath(name: string, folder: string) {
    folders[name] = folder;
  }

  isReady() {
    return this.#isReady;
  }

  whenReady() {
    return this.#ready;
  }

  getLoginItemSettings() {
    return { openAtLogin: this.#opensAtLogin };
  }

  setLoginItemSettings({ openAtLogin = false }: { openAtLogin?: boolean }) {
    this.#opensAtLogin = openAtLogin;
  }

  /** Windows groups an application's entries under this name; elsewhere it has no effect, as here. */
  setAppUserModelId(_id: string) {}

  /** The preview claims no scheme with the system; a journey hands over the addresses itself. */
  setAsDefaultProtocolClient(scheme: string, _path?: string, _args?: string[]): boolean {
    this.protocolClients.add(scheme);
    return true;
  }

  requestSingleInstanceLock(additionalData?: unknown): boolean {
    const launch = { commandLine: process.argv, workingDirectory: process.cwd(), additionalData };
    // The launch handed over describes this process; the callback gets the details of another one
    // and passes them on as second-instance.
    return takeLockOrAnnounce(launch, (second: SecondLaunch) => {
      const { commandLine, workingDirectory } = second;
      this.emit("second-instance", new RuntimeEvent(), commandLine, workingDirectory, second.additionalData);
    });
  }

  releaseSingleInstanceLock() {
    releaseLock();
  }

  quit() {
    if (this.#isQuitting || this.#isOver) return;
    const quitting = new RuntimeEvent();
    this.emit("before-quit", quitting);
    if (quitting.defaultPrevented) return;
    this.#isQuitting = true;
    const windows = BrowserWindow.getAllWindows();
    // Without windows there is no all-closed to wait for, so the quit goes straight on.
    if (windows.length === 0) this.#finishQuit();
    for (const window of windows) if (this.#isQuitting) window.close();
  }

  #finishQuit() {
    const quitting = new RuntimeEvent();
    this.emit("will-quit", quitting);
    // Dropping the flag keeps the application running and lets a later quit begin from the start;
    // otherwise quit would return at its first line.
    if (quitting.defaultPrevented) this.#isQuitting = false;
    else this.exit(0);
  }

  /**
   * Unlike quit, this asks no before-quit or will-quit listener. The flag is set before the
   * windows are destroyed, so their reports and repeated calls are ignored. The process ends with
   * the given code even when stopping the browser fails.
   */
  exit(code = 0) {
    if (this.#isOver) return;
    this.#isOver = true;
    for (const window of BrowserWindow.getAllWindows()) window.destroy();
    this.emit("quit", new RuntimeEvent(), code);
    stopBrowser().finally(() => process.exit(code));
  }

  /** Runs once the main script has had its say: it may have ended the application already. */
  async start() {
    if (this.#isOver) return;
    try {
      await startBrowser();
      await readScreen();
    } catch (error) {
      const reason = error instanceof Error ? error.message.split("\n")[0] : error;
      console.error(`The desktop preview could not start a browser: ${reason}`);
      this.exit(1);
      return;
    }
    // The application may have been ended while the browser was starting, and ready must not come
    // after quit.
    if (this.#isOver) return;
    if (isHeadless && !isDriven) console.log("There is no display here: the window opens unseen.");
    // Set before the event, so that listeners of ready already see isReady return true.
    this.#isReady = true;
    this.emit("ready", new RuntimeEvent(), {});
  }
}

export const app = new App();

setImmediate(() => app.start());
// A handler replaces Node's default of ending on the signal, so listeners can still prevent this
// quit.
process.on("SIGINT", () => app.quit());
process.on("SIGTERM", () => app.quit());
