/*
 * Gathers what a page may ask of the desktop into one object, which `exposePlatform` puts on the
 * page's window. `call` gives a promise of the parsed answer, `send` goes one way, and `subscribe`
 * hands over parsed pushes until the function it returns is called. Captures take their own way
 * through `fileCaptures`, which keeps the ids it has taken on.
 */
import type { Platform } from "~/desktop/shared/platform";
import { fileCaptures } from "./capture-filing";
import { call, send, subscribe } from "./rpc";

/** Each member stands for one channel, which checks what goes out and what comes back. */
export const platform: Platform = {
  // The channel's name is fixed inside the function, so a page chooses the payload but not the
  // channel.
  ping: (request) => call("app:ping", request),
  info: () => call("system:get-info", {}),
  window: {
    // `send` returns nothing, so the page doesn't learn here whether the main process did it.
    minimize: () => send("window:minimize", {}),
    maximize: () => send("window:maximize", {}),
    close: () => send("window:close", {}),
  },
  clipboard: {
    copyText: (request) => call("clipboard:copy-text", request),
  },
  shell: {
    openExternal: (request) => call("shell:open-external", request),
    openLocalPath: (request) => call("shell:open-local-path", request),
    readLocalImage: (request) => call("shell:read-local-image", request),
    downloadExport: (request) => call("shell:download-export", request),
  },
  contacts: {
    exportVcards: () => call("contacts:export-vcards", {}),
  },
  system: {
    permissionsStatus: () => call("system:permissions-status", {}),
    requestMicPermission: () => call("system:request-mic-permission", {}),
    openMicSettings: () => call("system:open-mic-settings", {}),
    requestScreenPermission: () => call("system:request-screen-permission", {}),
    notify: (request) => call("system:notify", request),
    autolaunchGet: () => call("system:autolaunch-get", {}),
    autolaunchSet: (request) => call("system:autolaunch-set", request),
    uninstall: () => call("system:uninstall", {}),
  },
  capture: {
    listWindows: () => call("capture:list-windows", {}),
    listScreens: () => call("capture:list-screens", {}),
    saveRecording: (request) => call("capture:save-recording", request),
  },
  wakeword: {
    focus: () => call("wakeword:focus", {}),
    requestMicPermission: () => call("wakeword:request-mic-permission", {}),
  },
  meetings: {
    status: () => call("meetings:status", {}),
    listApps: () => call("meetings:list-apps", {}),
    start: (request) => call("meetings:start", request),
    appendMic: (request) => call("meetings:append-mic", request),
    stop: (request) => call("meetings:stop", request),
    transcribe: (request) => call("meetings:transcribe", request),
    downloadModel: () => call("meetings:download-model", {}),
    // The request may be left out: `pending()` sends `{}`, and so does `pending(undefined)`,
    // whereas a null would go to the schema as it is.
    pending: (request = {}) => call("meetings:pending", request),
    saveNotes: (request) => call("meetings:save-notes", request),
    forget: (request) => call("meetings:forget", request),
    setWatching: (request) => call("meetings:set-watching", request),
    dismiss: (request) => call("meetings:dismiss", request),
    openSettings: (request) => call("meetings:open-settings", request),
    // Each subscription wraps the listener in a receiver of its own, so subscribing one function
    // twice makes it run twice for a push, and each returned function ends just one of the two.
    onProgress: (listener) => subscribe("meetings:progress", listener),
    onDetected: (listener) => subscribe("meetings:detected", listener),
    onCaptureEnded: (listener) => subscribe("meetings:capture-ended", listener),
  },
  auth: {
    getSession: () => call("auth:get-session", {}),
    setSession: (request) => call("auth:set-session", request),
    clearSession: () => call("auth:clear-session", {}),
    encryptionStatus: () => call("auth:encryption-status", {}),
  },
  deepLink: {
    // A push that arrives while no listener is registered is lost to this document, so subscribing
    // belongs before `ready`.
    onReceived: (listener) => subscribe("deep-link:received", listener),
    // Passes `undefined` where other calls without arguments pass `{}`. The channel's request
    // schema parses exactly this value, so change the two together.
    ready: () => call("deep-link:ready", undefined),
    unready: () => call("deep-link:unready", undefined),
  },
  updater: {
    getStatus: () => call("updater:get-status", {}),
    check: () => call("updater:check", {}),
    install: () => call("updater:install", {}),
    onStatus: (listener) => subscribe("updater:status", listener),
  },
  quickCapture: {
    // Filing isn't done here but by `onSubmitted`: it skips a push whose id it already holds and
    // calls `quick-capture:filed` once the page's promise resolves. If that promise rejects, the
    // id is released and a later push tries again.
    submit: (request) => call("quick-capture:submit", request),
    hide: () => call("quick-capture:hide", {}),
    getShortcut: () => call("quick-capture:get-shortcut", {}),
    setShortcut: (request) => call("quick-capture:set-shortcut", request),
    ready: () => call("quick-capture:ready", {}),
    unready: () => call("quick-capture:unready", {}),
    openInApp: () => call("quick-capture:open-in-app", {}),
    onSubmitted: fileCaptures,
  },
  tray: {
    setLabels: (request) => call("tray:set-labels", request),
  },
};
