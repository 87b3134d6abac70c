/*
 * Keeps each window's bounds, visibility, focus and maximized or minimized state in memory and
 * sends it to the browser's window as one placement. Calls from the application change the record,
 * #follow passes it on, and events go out without waiting for the browser. What the user does to
 * the browser's window comes back through #takeUserPlacement, which replays it through the same
 * public methods. All windows share the set of open ones and the single focused one, and
 * windowLife reports on them together.
 */
import { EventEmitter } from "node:events";
import type { BrowserWindowConstructorOptions, Rectangle, VisibleOnAllWorkspacesOptions } from "electron";
import { followPlacement, type Placement } from "./browser-placement";
import { RuntimeEvent } from "./runtime-event";
import { screen } from "./screen";
import { Surface } from "./surface";
import { WebContents } from "./web-contents";

const defaultSize = { width: 800, height: 600 };

const windows = new Set<BrowserWindow>();
/**
 * At most one window has the focus; only focus() and blur() write this, so their events stay in
 * pairs.
 */
let focused: BrowserWindow | null = null;
let count = 0;

/** Tells the application about its windows: "created", "focus", "blur", "close-cancelled" and "all-closed". */
export const windowLife = new EventEmitter();

/**
 * A window. Its place, size and state are the preview's own record, since no browser reports them alike on every
 * system; the browser's window follows them.
 */
export class BrowserWindow extends Surface {
  static getAllWindows(): BrowserWindow[] {
    // A copy, so a caller may destroy windows while it goes through the list.
    return [...windows];
  }

  static getFocusedWindow(): BrowserWindow | null {
    return focused;
  }

  static fromId(id: number): BrowserWindow | null {
    return BrowserWindow.getAllWindows().find((window) => window.id === id) ?? null;
  }

  static fromWebContents(page: WebContents): BrowserWindow | null {
    return BrowserWindow.getAllWindows().find((window) => window.webContents === page) ?? null;
  }

  readonly id = ++count;
  readonly webContents: WebContents;
  readonly #options: BrowserWindowConstructorOptions;
  #placeBrowserWindow: ((placement: Placement) => Promise<void>) | undefined;
  #normalBounds: Rectangle;
  #isVisible = false;
  #isMaximized = false;
  #isMinimized = false;
  #isDestroyed = false;

  constructor(options: BrowserWindowConstructorOptions = {}) {
    super();
    this.#options = options;
    // Later spreads win, so a given position replaces the centred one. #withinLimits reads
    // #options, which must be set by now.
    this.#normalBounds = this.#withinLimits({ ...centered(options), ...definedBounds(options) });
    this.webContents = new WebContents(options.webPreferences ?? {}, {
      onOpened: async (opened) => {
        this.#placeBrowserWindow = followPlacement(opened, (placement) => this.#takeUserPlacement(placement));
        // Until the page has opened there is nothing to place and #follow has no effect; this call
        // catches up with changes made meanwhile.
        await this.#placeBrowserWindow(this.#placement());
      },
      onClosedByUser: () => this.close(),
    });
    this.webContents.once("dom-ready", () => this.emit("ready-to-show"));
    windows.add(this);
    windowLife.emit("created", this);
    // This runs inside the constructor, so the window's first "show" and "focus" events are over
    // before the caller can listen. A "created" listener can still catch them.
    if (options.show !== false) this.show();
  }

  loadURL(address: string): Promise<void> {
    return this.webContents.loadURL(address);
  }

  isDestroyed() {
    return this.#isDestroyed;
  }

  isVisible() {
    return this.#isVisible;
  }

  isFocused() {
    return focused === this;
  }

  isMaximized() {
    return this.#isMaximized;
  }

  isMinimized() {
    return this.#isMinimized;
  }

  getBounds(): Rectangle {
    return this.#isMaximized ? { ...screen.getPrimaryDisplay().workArea } : this.getNormalBounds();
  }

  getNormalBounds(): Rectangle {
    return { ...this.#normalBounds };
  }

  /**
   * Sides that are left out keep their current value, which for a maximized window is that of the
   * work area. From 800 by 600 at 400, 200, a new x of 500 emits "move" alone; unchanged bounds
   * emit nothing.
   */
  setBounds(bounds: Partial<Rectangle>) {
    const before = this.getBounds();
    const after = this.#withinLimits({ ...before, ...bounds });
    this.#normalBounds = after;
    this.#isMaximized = false;
    this.#follow();
    if (after.x !== before.x || after.y !== before.y) this.emit("move");
    if (after.width !== before.width || after.height !== before.height) this.emit("resize");
  }

  show() {
    this.showInactive();
    this.focus();
  }

  showInactive() {
    if (this.#isVisible) return;
    // Set before #follow, since #placement reports a window that isn't visible as minimized.
    this.#isVisible = true;
    this.webContents.reopenIfClosed();
    this.#follow();
    this.emit("show");
  }

  hide() {
    if (!this.#isVisible) return;
    this.#isVisible = false;
    this.#follow();
    this.blur();
    this.emit("hide");
  }

  focus() {
    if (focused === this || !this.#isVisible) return;
    focused?.blur();
    focused = this;
    this.webContents.withPage(({ page }) => page.bringToFront());
    this.emit("focus");
    windowLife.emit("focus", this);
  }

  blur() {
    if (focused !== this) return;
    focused = null;
    this.emit("blur");
    windowLife.emit("blur", this);
  }

  maximize() {
    this.#isMinimized = false;
    if (!this.#isMaximized) {
      this.#isMaximized = true;
      this.emit("maximize");
      this.emit("resize");
    }
    // This returns early for a window that is already visible, which is why #follow is called
    // again below.
    this.showInactive();
    this.#follow();
  }

  unmaximize() {
    if (!this.#isMaximized) return;
    this.#isMaximized = false;
    this.#follow();
    this.emit("unmaximize");
    this.emit("resize");
  }

  minimize() {
    if (this.#isMinimized) return;
    this.#isMinimized = true;
    this.#follow();
    this.blur();
    this.emit("minimize");
  }

  restore() {
    // A window that was maximized before it was minimized comes back maximized; a second call then
    // unmaximizes it.
    if (!this.#isMinimized) return this.unmaximize();
    this.#isMinimized = false;
    this.#follow();
    this.emit("restore");
    this.focus();
  }

  close() {
    if (this.#isDestroyed) return;
    const closing = new RuntimeEvent();
    // Listeners run before emit returns, so they must prevent the closing synchronously. destroy()
    // skips this question.
    this.emit("close", closing);
    if (closing.defaultPrevented) windowLife.emit("close-cancelled");
    else this.destroy();
  }

  destroy() {
    if (this.#isDestroyed) return;
    this.blur();
    // Set before the page is destroyed, so that a close() reached from there returns at once.
    this.#isDestroyed = true;
    this.#isVisible = false;
    windows.delete(this);
    this.webContents.destroy();
    this.emit("closed");
    // Hidden windows count as open, and a "closed" listener that creates a window keeps this from
    // firing.
    if (windows.size === 0) windowLife.emit("all-closed");
  }

  /** Which windows stand above others, and on which desktops, is up to the window manager. */
  setAlwaysOnTop(_isOnTop: boolean, _level?: string) {}
  setVisibleOnAllWorkspaces(_isVisible: boolean, _options?: VisibleOnAllWorkspacesOptions) {}

  #withinLimits(bounds: Rectangle): Rectangle {
    const { minWidth = 0, minHeight = 0 } = this.#options;
    return { ...bounds, width: Math.max(bounds.width, minWidth), height: Math.max(bounds.height, minHeight) };
  }

  #follow() {
    this.webContents.withPage(async () => this.#placeBrowserWindow?.(this.#placement()));
  }

  #placement(): Placement {
    const isDown = !this.#isVisible || this.#isMinimized;
    const state = this.#isMaximized ? "maximized" : "normal";
    return { bounds: this.getBounds(), state: isDown ? "minimized" : state };
  }

  /**
   * The order matters. A hidden window is minimized in the browser, so its reports are ignored. A
   * minimized window that reports another state was restored, even if that state is "maximized".
   * Bounds count only when no state has changed.
   */
  #takeUserPlacement({ bounds, state }: Placement) {
    if (!this.#isVisible) return;
    if (state === "minimized") this.minimize();
    else if (this.#isMinimized) this.restore();
    else if (state === "maximized") this.maximize();
    else if (this.#isMaximized) this.unmaximize();
    else this.setBounds(bounds);
  }
}

/**
 * A work area of 1600 by 1000 at 0, 0 puts the default 800 by 600 window at 400, 200.
 */
function centered({ width = defaultSize.width, height = defaultSize.height }: Partial<Rectangle>): Rectangle {
  const area = screen.getPrimaryDisplay().workArea;
  return {
    x: Math.floor(area.x + (area.width - width) / 2),
    y: Math.floor(area.y + (area.height - height) / 2),
    width,
    height,
  };
}

/**
 * A position counts only as a pair: x without y leaves the window centred.
 */
function definedBounds({ x, y }: Partial<Rectangle>): Partial<Rectangle> {
  return x === undefined || y === undefined ? {} : { x, y };
}
