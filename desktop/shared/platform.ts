import type { CallAnswer, CallChannel, CallRequest, PushPayload } from "./channel-contracts";
import type { QuickCapture } from "./contracts/quick-capture";
import type { PushChannel } from "./ipc-contract";

type Answer<C extends CallChannel> = Promise<CallAnswer<C> extends undefined ? void : CallAnswer<C>>;
type Ask<C extends CallChannel> = () => Answer<C>;
type AskWith<C extends CallChannel> = (request: CallRequest<C>) => Answer<C>;
/** Returns the function that ends the subscription. */
type Subscribe<C extends PushChannel> = (listener: (payload: PushPayload<C>) => void) => () => void;

/**
 * What a page of the desktop application can do beyond the browser: the object
 * that the bridge script exposes as the global `platform`.
 */
export interface Platform {
  ping: AskWith<"app:ping">;
  info: Ask<"system:get-info">;
  window: {
    minimize: () => void;
    maximize: () => void;
    close: () => void;
  };
  clipboard: {
    copyText: AskWith<"clipboard:copy-text">;
  };
  shell: {
    openExternal: AskWith<"shell:open-external">;
    openLocalPath: AskWith<"shell:open-local-path">;
    readLocalImage: AskWith<"shell:read-local-image">;
    downloadExport: AskWith<"shell:download-export">;
  };
  contacts: {
    exportVcards: Ask<"contacts:export-vcards">;
  };
  system: {
    permissionsStatus: Ask<"system:permissions-status">;
    requestMicPermission: Ask<"system:request-mic-permission">;
    openMicSettings: Ask<"system:open-mic-settings">;
    requestScreenPermission: Ask<"system:request-screen-permission">;
    notify: AskWith<"system:notify">;
    autolaunchGet: Ask<"system:autolaunch-get">;
    autolaunchSet: AskWith<"system:autolaunch-set">;
    uninstall: Ask<"system:uninstall">;
  };
  capture: {
    listWindows: Ask<"capture:list-windows">;
    listScreens: Ask<"capture:list-screens">;
    saveRecording: AskWith<"capture:save-recording">;
  };
  wakeword: {
    focus: Ask<"wakeword:focus">;
    requestMicPermission: Ask<"wakeword:request-mic-permission">;
  };
  meetings: {
    status: Ask<"meetings:status">;
    listApps: Ask<"meetings:list-apps">;
    start: AskWith<"meetings:start">;
    appendMic: AskWith<"meetings:append-mic">;
    stop: AskWith<"meetings:stop">;
    transcribe: AskWith<"meetings:transcribe">;
    downloadModel: Ask<"meetings:download-model">;
    pending: (request?: CallRequest<"meetings:pending">) => Answer<"meetings:pending">;
    saveNotes: AskWith<"meetings:save-notes">;
    forget: AskWith<"meetings:forget">;
    setWatching: AskWith<"meetings:set-watching">;
    dismiss: AskWith<"meetings:dismiss">;
    openSettings: AskWith<"meetings:open-settings">;
    onProgress: Subscribe<"meetings:progress">;
    onDetected: Subscribe<"meetings:detected">;
    onCaptureEnded: Subscribe<"meetings:capture-ended">;
  };
  auth: {
    getSession: Ask<"auth:get-session">;
    setSession: AskWith<"auth:set-session">;
    clearSession: Ask<"auth:clear-session">;
    encryptionStatus: Ask<"auth:encryption-status">;
  };
  deepLink: {
    onReceived: Subscribe<"deep-link:received">;
    ready: Ask<"deep-link:ready">;
    unready: Ask<"deep-link:unready">;
  };
  updater: {
    getStatus: Ask<"updater:get-status">;
    check: Ask<"updater:check">;
    install: Ask<"updater:install">;
    onStatus: Subscribe<"updater:status">;
  };
  quickCapture: {
    submit: AskWith<"quick-capture:submit">;
    hide: Ask<"quick-capture:hide">;
    getShortcut: Ask<"quick-capture:get-shortcut">;
    setShortcut: AskWith<"quick-capture:set-shortcut">;
    ready: Ask<"quick-capture:ready">;
    unready: Ask<"quick-capture:unready">;
    openInApp: Ask<"quick-capture:open-in-app">;
    /**
     * Has the page file each capture. Until the promise is fulfilled the capture is kept, also over a reload, a crash
     * and a quit, and comes again under the same id. Once it is, the text is lost unless the page has made it safe.
     */
    onSubmitted: (file: (capture: QuickCapture) => Promise<void>) => () => void;
  };
  tray: {
    setLabels: AskWith<"tray:set-labels">;
  };
}
