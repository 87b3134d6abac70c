/** Every channel between the pages and the main process, named area:action. */
export const IPC_CHANNELS = {
  ping: "app:ping",
  windowMinimize: "window:minimize",
  windowMaximize: "window:maximize",
  windowClose: "window:close",
  clipboardCopyText: "clipboard:copy-text",
  systemGetInfo: "system:get-info",
  systemPermissionsStatus: "system:permissions-status",
  systemRequestMicPermission: "system:request-mic-permission",
  systemOpenMicSettings: "system:open-mic-settings",
  systemRequestScreenPermission: "system:request-screen-permission",
  systemNotify: "system:notify",
  systemAutolaunchGet: "system:autolaunch-get",
  systemAutolaunchSet: "system:autolaunch-set",
  systemUninstall: "system:uninstall",
  shellOpenExternal: "shell:open-external",
  shellOpenLocalPath: "shell:open-local-path",
  shellReadLocalImage: "shell:read-local-image",
  shellDownloadExport: "shell:download-export",
  contactsExportVcards: "contacts:export-vcards",
  captureListWindows: "capture:list-windows",
  captureListScreens: "capture:list-screens",
  captureSaveRecording: "capture:save-recording",
  wakewordFocus: "wakeword:focus",
  wakewordRequestMicPermission: "wakeword:request-mic-permission",
  meetingsStatus: "meetings:status",
  meetingsListApps: "meetings:list-apps",
  meetingsStart: "meetings:start",
  meetingsAppendMic: "meetings:append-mic",
  meetingsStop: "meetings:stop",
  meetingsTranscribe: "meetings:transcribe",
  meetingsDownloadModel: "meetings:download-model",
  meetingsPending: "meetings:pending",
  meetingsSaveNotes: "meetings:save-notes",
  meetingsForget: "meetings:forget",
  meetingsSetWatching: "meetings:set-watching",
  meetingsDismiss: "meetings:dismiss",
  meetingsOpenSettings: "meetings:open-settings",
  meetingsProgress: "meetings:progress",
  meetingsDetected: "meetings:detected",
  meetingsCaptureEnded: "meetings:capture-ended",
  desktopBridgeStart: "desktop-bridge:start",
  desktopBridgeStop: "desktop-bridge:stop",
  desktopBridgeProvideAuth: "desktop-bridge:provide-auth",
  desktopBridgeGetStatus: "desktop-bridge:get-status",
  desktopBridgeListFolders: "desktop-bridge:list-folders",
  desktopBridgeRevokeFolder: "desktop-bridge:revoke-folder",
  desktopBridgeStatus: "desktop-bridge:status",
  desktopBridgeRequestAuth: "desktop-bridge:request-auth",
  authGetSession: "auth:get-session",
  authSetSession: "auth:set-session",
  authClearSession: "auth:clear-session",
  authEncryptionStatus: "auth:encryption-status",
  deepLinkReceived: "deep-link:received",
  deepLinkReady: "deep-link:ready",
  deepLinkUnready: "deep-link:unready",
  updaterStatus: "updater:status",
  updaterGetStatus: "updater:get-status",
  updaterCheck: "updater:check",
  updaterInstall: "updater:install",
  quickCaptureSubmit: "quick-capture:submit",
  quickCaptureHide: "quick-capture:hide",
  quickCaptureGetShortcut: "quick-capture:get-shortcut",
  quickCaptureSetShortcut: "quick-capture:set-shortcut",
  quickCaptureReady: "quick-capture:ready",
  quickCaptureUnready: "quick-capture:unready",
  quickCaptureFiled: "quick-capture:filed",
  quickCaptureOpenInApp: "quick-capture:open-in-app",
  quickCaptureSubmitted: "quick-capture:submitted",
  traySetLabels: "tray:set-labels",
} as const;
/**
 * The union of the channel names above, such as `app:ping`, taken from the object's values and not
 * its keys. It depends on `as const`: without that the values would widen to `string`, and the
 * `satisfies` checks below would let a misspelt name pass.
 */
type IpcChannel = (typeof IPC_CHANNELS)[keyof typeof IPC_CHANNELS];

/** Sent by the main process to the main window's page; no answer. */
export const PUSH_CHANNELS = [
  "meetings:progress",
  "meetings:detected",
  "meetings:capture-ended",
  "deep-link:received",
  "updater:status",
  "quick-capture:submitted",
] as const satisfies readonly IpcChannel[];
/**
 * `as const` keeps each listed name literal, and `satisfies` checks it without widening the list
 * to all channels. `Subscribe` in `platform.ts` accepts only these names, so a new push must be
 * listed here before a page can be offered a subscription to it.
 */
export type PushChannel = (typeof PUSH_CHANNELS)[number];

/** Sent by a page; no answer. */
export const LISTEN_CHANNELS = [
  "window:minimize",
  "window:maximize",
  "window:close",
] as const satisfies readonly IpcChannel[];
/**
 * These names are taken out of `InvokeChannel`, which matches `platform.ts`, where the three
 * window functions return nothing to wait for.
 */
export type ListenChannel = (typeof LISTEN_CHANNELS)[number];

/** Declared, but served by nothing and out of every page's reach. */
export const RESERVED_CHANNELS = [
  "desktop-bridge:start",
  "desktop-bridge:stop",
  "desktop-bridge:provide-auth",
  "desktop-bridge:get-status",
  "desktop-bridge:list-folders",
  "desktop-bridge:revoke-folder",
  "desktop-bridge:status",
  "desktop-bridge:request-auth",
] as const satisfies readonly IpcChannel[];
/**
 * Serves to subtract the reserved names from `InvokeChannel`. Taking a name off the list above
 * turns it into an invoke channel, in the type and at run time.
 */
type ReservedChannel = (typeof RESERVED_CHANNELS)[number];

/** Every other channel: a page asks and awaits one answer. */
export type InvokeChannel = Exclude<IpcChannel, PushChannel | ListenChannel | ReservedChannel>;

/**
 * The run-time counterpart of the `Exclude` above, built from the same three lists; a further kind
 * of channel has to be added in both places. The set is typed by the wide `IpcChannel` because
 * `has` is asked about every channel, not just the ones inside.
 */
const otherChannels: ReadonlySet<IpcChannel> = new Set([
  ...PUSH_CHANNELS,
  ...LISTEN_CHANNELS,
  ...RESERVED_CHANNELS,
]);

/**
 * Keeps what is in none of the three lists, in the order of `IPC_CHANNELS`: `app:ping` stays,
 * `window:close` and `updater:status` drop out. A channel added to the object alone therefore
 * becomes an invoke channel. The compiler takes the type predicate on trust, so it holds only
 * while the set and `InvokeChannel` exclude the same names.
 */
export const INVOKE_CHANNELS = Object.values(IPC_CHANNELS).filter(
  (channel): channel is InvokeChannel => !otherChannels.has(channel),
);
