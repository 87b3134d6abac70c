/*
 * Stands in for the electron module in unit tests, with just enough behaviour for the main process
 * to run without a desktop. Windows and call handlers are really tracked in module-level
 * collections, so closing a window or calling a channel has its effects, while many other members
 * are bare mocks that record calls. This state lasts as long as the loaded module, so tests
 * sharing one instance also share windows, handlers and recorded calls.
 */
import { EventEmitter } from "node:events";
import { mkdtempSync } from "node:fs";
import { readFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { vi } from "vitest";

// The edges of the desktop runtime that unit tests touch: vi.mock("electron", () => import(…/fake-electron)).

const userData = mkdtempSync(join(tmpdir(), "orvik-test-"));
const workArea = { x: 0, y: 0, width: 1600, height: 1000 };

export const app = Object.assign(new EventEmitter(), {
  isPackaged: true,
  // Ignores the name asked for: each of the application's paths is the same temporary folder.
  getPath: () => userData,
  getVersion: () => "1.2.3",
  quit: vi.fn(),
});

export const screen = {
  getAllDisplays: () => [{ workArea }],
  getPrimaryDisplay: () => ({ workArea }),
};

/** Grants every shortcut but those that another application holds. */
export const globalShortcut = {
  held: new Set<string>(),
  register: vi.fn((accelerator: string) => !globalShortcut.held.has(accelerator)),
  unregister: vi.fn(),
};

export const shell = { openExternal: vi.fn(async () => {}) };
export const systemPreferences = {
  askForMediaAccess: async () => true,
  getMediaAccessStatus: () => "granted",
};
export const session = {
  defaultSession: Object.assign(new EventEmitter(), {
    setPermissionRequestHandler: vi.fn(),
    setPermissionCheckHandler: vi.fn(),
    webRequest: { onBeforeSendHeaders: vi.fn() },
  }),
};

export const net = {
  // Expects a file: address; fileURLToPath throws on other schemes, and a missing file rejects the
  // call.
  async fetch(address: string) {
    return new Response(await readFile(fileURLToPath(address)), { headers: { "Referrer-Policy": "origin" } });
  },
};
export const protocol = { handle: vi.fn(), registerSchemesAsPrivileged: vi.fn() };

/** Reads only what it has encrypted itself. */
export const safeStorage = {
  isEncryptionAvailable: () => true,
  getSelectedStorageBackend: vi.fn(() => "gnome_libsecret"),
  // The inner base64 contains no colon, so decryptString can split at the first one. The text "a"
  // becomes "encrypted:YQ==", and decoding "YQ==" gives "a" back.
  encryptString: (text: string) => Buffer.from(`encrypted:${Buffer.from(text).toString("base64")}`),
  decryptString(encrypted: Buffer) {
    const [head, text = ""] = encrypted.toString().split(":");
    // Lets tests see how callers cope with data that this store did not write.
    if (head !== "encrypted") throw new Error("not encrypted here");
    return Buffer.from(text, "base64").toString();
  },
};

let pageCount = 0;

class FakePage extends EventEmitter {
  /**
   * Counts up from 1 across all pages, so no two pages of one loaded module share an id.
   */
  id = ++pageCount;
  isCrashed = vi.fn(() => true);
  reload = vi.fn();
  send = vi.fn();
  setWindowOpenHandler = vi.fn();
}

/**
 * Membership is what makes a window alive: the constructor adds it, destroy removes it, and
 * isDestroyed and fromWebContents look here.
 */
const windows = new Set<BrowserWindow>();

export class BrowserWindow extends EventEmitter {
  static fromWebContents(page: FakePage) {
    return [...windows].find((window) => window.webContents === page) ?? null;
  }

  webContents = new FakePage();
  private bounds = { x: 0, y: 0, width: 0, height: 0 };

  constructor({ x, y, width, height }: { x: number; y: number; width: number; height: number }) {
    super();
    this.bounds = { x, y, width, height };
    windows.add(this);
  }

  isDestroyed = () => !windows.has(this);
  destroy = () => {
    // Removed before the event, so a listener for "closed" already sees the window as destroyed.
    windows.delete(this);
    this.emit("closed");
  };
  close = () => {
    let isPrevented = false;
    // Listeners run synchronously within emit, so their answer is known on the next line. A
    // listener that calls preventDefault, for instance to hide the window instead, keeps it alive.
    this.emit("close", { preventDefault: () => (isPrevented = true) });
    if (!isPrevented) this.destroy();
  };
  getNormalBounds = () => this.bounds;
  setBounds = (bounds: typeof this.bounds) => {
    this.bounds = bounds;
    // Emitted for a change of size as well; no separate "resize" event follows.
    this.emit("move");
  };
  hide = vi.fn();
  isMaximized = vi.fn(() => false);
  loadURL = vi.fn(async () => {});
  maximize = vi.fn();
  minimize = vi.fn();
}

/** A frame that is embedded in another has a parent. */
interface CallEvent {
  sender: { id: number };
  senderFrame: { parent: object | null };
}
type Handler = (event: CallEvent, payload?: unknown) => unknown;

const handlers = new Map<string, Handler>();

export const ipcMain = Object.assign(new EventEmitter(), {
  handle(channel: string, handler: Handler) {
    // A channel takes one handler, as in the real runtime, so registering twice within one loaded
    // module fails the test.
    if (handlers.has(channel)) throw new Error(`second handler for ${channel}`);
    handlers.set(channel, handler);
  },
});

/** What a call of a page comes to. */
export async function invokeFrom(
  sender: CallEvent["sender"],
  channel: string,
  payload?: unknown,
  senderFrame: CallEvent["senderFrame"] = { parent: null },
) {
  const handler = handlers.get(channel);
  if (!handler) throw new Error(`no handler for ${channel}`);
  // As the function is async, a handler that throws at once gives a rejected promise, just like
  // one that fails later. The default frame has no parent and so counts as the page's top frame.
  return handler({ sender, senderFrame }, payload);
}
