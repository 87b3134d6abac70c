/*
 * Lets the process that started the preview look into it and steer it by messages. Each message
 * names an action, which is looked up in journeyActions, run and awaited; the reply carries the
 * same id with either a value or an error text. The actions work on the windows, shortcuts, trays
 * and handlers that the application itself uses, so it notices them as ordinary events and calls.
 * Once the channel closes, the preview exits.
 */
import { basename } from "node:path";
import { app } from "./app";
import { debuggerAddress } from "./browser";
import { BrowserWindow } from "./browser-window";
import { globalShortcut } from "./global-shortcut";
import { ipcMain } from "./ipc-main";
import { Notification } from "./notification";
import { eventWith, RuntimeEvent } from "./runtime-event";
import { safeStorage } from "./safe-storage";
import { shell } from "./shell";
import { systemPreferences } from "./system-preferences";
import { Tray } from "./tray";

// What a journey may look at and do in place of the system and its user. It speaks over the message channel of the
// process that started the preview, which an ordinary launch doesn't have.

/** A call that didn't pass the bridge script and its checks. */
function callFrom(id: number) {
  const { webContents } = windowOf(id);
  return eventWith({ sender: webContents, senderFrame: webContents.mainFrame });
}

function windowOf(id: number): BrowserWindow {
  const window = BrowserWindow.fromId(id);
  if (!window) throw new Error(`There is no window ${id}.`);
  return window;
}

const journeyActions = {
  // The debugger's address comes from a file that a running browser writes, so it is left out
  // until the application is ready.
  windows: () => ({
    debuggerAddress: app.isReady() ? debuggerAddress() : undefined,
    windows: BrowserWindow.getAllWindows().map((window) => ({
      id: window.id,
      targetId: window.webContents.targetId,
      address: window.webContents.getURL(),
      bounds: window.getBounds(),
      isVisible: window.isVisible(),
      isFocused: window.isFocused(),
      isMaximized: window.isMaximized(),
      isMinimized: window.isMinimized(),
      isCrashed: window.webContents.isCrashed(),
    })),
  }),
  moveWindow: ({ id, ...bounds }: { id: number; x?: number; y?: number; width?: number; height?: number }) =>
    windowOf(id).setBounds(bounds),
  // Goes through the "close" event, so the application may keep the window open; the reply doesn't
  // tell.
  pressClose: ({ id }: { id: number }) => windowOf(id).close(),
  minimize: ({ id }: { id: number }) => windowOf(id).minimize(),
  sendPush: ({ id, channel, payload }: { id: number; channel: string; payload: unknown }) =>
    windowOf(id).webContents.send(channel, payload),
  // Replies with the handler's result, or with an error if the channel has no handler. tellAsPage
  // reaches plain listeners instead and gives no result.
  callAsPage: ({ id, channel, payload }: { id: number; channel: string; payload: unknown }) =>
    ipcMain.answer(channel, callFrom(id), [payload]),
  tellAsPage: ({ id, channel, payload }: { id: number; channel: string; payload: unknown }) => {
    ipcMain.emit(channel, callFrom(id), payload);
  },
  // The flag tells whether a window is visible. Minimized windows count, since minimizing leaves
  // isVisible true.
  clickDock: () => {
    app.emit(
      "activate",
      new RuntimeEvent(),
      BrowserWindow.getAllWindows().some((window) => window.isVisible()),
    );
  },
  openAddress: ({ address }: { address: string }) => {
    app.emit("open-url", new RuntimeEvent(), address);
  },
  openedOutside: () => shell.opened,
  revealedFiles: () => shell.revealed,
  notifications: () => Notification.shown,
  setStorageBackend: ({ backend }: { backend: typeof safeStorage.backend }) => {
    safeStorage.backend = backend;
  },
  // Copies plain fields only, as an item's click function couldn't pass through the message
  // channel.
  trays: () =>
    Tray.shown.map(({ toolTip, image, menu }) => ({
      toolTip,
      image: basename(image.path),
      items: menu?.items.map(({ type, label, accelerator }) => ({ type, label, accelerator })) ?? [],
    })),
  pressTrayItem: ({ label }: { label: string }) => {
    // The first match over all trays wins, so a label that occurs twice reaches only the earlier
    // item.
    const item = Tray.shown.flatMap(({ menu }) => menu?.items ?? []).find((one) => one.label === label);
    if (!item) throw new Error(`The tray has no item "${label}".`);
    Reflect.apply(item.click ?? (() => {}), item, []);
  },
  shortcuts: () => globalShortcut.registered,
  pressShortcut: ({ accelerator }: { accelerator: string }) => globalShortcut.press(accelerator),
  /** Another application takes a shortcut, or gives it back. */
  setShortcutTaken: ({ accelerator, isTaken }: { accelerator: string; isTaken: boolean }) => {
    // Affects later registrations only; a shortcut that the application already holds stays
    // registered and can still be pressed.
    if (isTaken) globalShortcut.taken.add(accelerator);
    else globalShortcut.taken.delete(accelerator);
  },
  setMediaAccess: ({ device, access }: { device: string; access: "granted" | "denied" }) => {
    systemPreferences.mediaAccess[device] = access;
  },
  /** What the application's own process holds, in bytes. */
  memory: () => process.memoryUsage.rss(),
  quit: () => app.quit(),
};

export type JourneyActions = typeof journeyActions;

interface JourneyRequest {
  id: number;
  action: keyof JourneyActions;
  /**
   * The actions take different details, and "never" fits each of them, so the lookup below can be
   * called without a cast. Nothing checks the details at run time.
   */
  details: never;
}

process.on("message", async ({ id, action, details }: JourneyRequest) => {
  try {
    // The await belongs inside the try: it lets a rejected action reach the catch and be answered
    // as well.
    process.send?.({ id, value: await journeyActions[action](details) });
  } catch (error) {
    // Sent as text, such as "Error: There is no window 7.", since an Error object would lose its
    // message when turned into JSON.
    process.send?.({ id, error: String(error) });
  }
});

// A journey that has gone leaves no window behind.
process.on("disconnect", () => app.exit(1));
