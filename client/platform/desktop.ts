/*
 * Forwards calls from page code to the desktop bridge, adding no state, caching or error handling
 * of its own. The bridge is looked up anew at each call, so importing this module in a browser
 * does nothing until a function is called. Request and response shapes come mostly from
 * `Platform`, so a change to that contract shows up here as a type error.
 */
import type { Platform } from "~/desktop/shared/platform";
import { requirePlatformBridge } from "./bridge";

/*
 * What pages ask of the desktop application. Outside it the asynchronous calls reject and the others throw, both
 * with `PlatformUnavailableError`, so a caller asks `isDesktopShell` first.
 */

export const getPlatformInfo: Platform["info"] = async () => requirePlatformBridge().info();

/**
 * Not `async`: a missing bridge throws at the call itself, where a `.catch` on the result would
 * not see it.
 */
export const minimizeDesktopWindow = () => requirePlatformBridge().window.minimize();
export const maximizeDesktopWindow = () => requirePlatformBridge().window.maximize();
export const closeDesktopWindow = () => requirePlatformBridge().window.close();

/**
 * Returns directly what the bridge returns for the listener; `async` here would wrap it in a
 * promise.
 */
export const onDeepLinkReceived: Platform["deepLink"]["onReceived"] = (listener) =>
  requirePlatformBridge().deepLink.onReceived(listener);
export const markDeepLinksReady = () => requirePlatformBridge().deepLink.ready();
export const markDeepLinksUnready = () => requirePlatformBridge().deepLink.unready();

/**
 * `async` turns the throw for a missing bridge into a rejection, so callers handle it together
 * with a failed copy.
 */
export const copyTextViaDesktop: Platform["clipboard"]["copyText"] = async (request) =>
  requirePlatformBridge().clipboard.copyText(request);

export const openExternalUrl: Platform["shell"]["openExternal"] = async (request) =>
  requirePlatformBridge().shell.openExternal(request);
/**
 * `saveBlob` calls this with the path that saving resolved to, so it has to wait for the save
 * first.
 */
export const openLocalFile: Platform["shell"]["openLocalPath"] = async (request) =>
  requirePlatformBridge().shell.openLocalPath(request);
export const downloadExportViaDesktop: Platform["shell"]["downloadExport"] = async (request) =>
  requirePlatformBridge().shell.downloadExport(request);

export const openMicrophoneSettings: Platform["system"]["openMicSettings"] = async () =>
  requirePlatformBridge().system.openMicSettings();
export const exportAddressBook: Platform["contacts"]["exportVcards"] = async () =>
  requirePlatformBridge().contacts.exportVcards();
export const showDesktopNotification: Platform["system"]["notify"] = async (request) =>
  requirePlatformBridge().system.notify(request);

/**
 * The content travels inside the request as a data URL; `saveBlobViaDesktop` converts its blob
 * before calling and uses only `path` of the answer.
 */
export const saveRecordingViaDesktop: Platform["capture"]["saveRecording"] = async (request) =>
  requirePlatformBridge().capture.saveRecording(request);

export const readUpdaterStatus: Platform["updater"]["getStatus"] = async () =>
  requirePlatformBridge().updater.getStatus();
export const requestUpdateInstall: Platform["updater"]["install"] = async () =>
  requirePlatformBridge().updater.install();
export const onUpdaterStatus: Platform["updater"]["onStatus"] = (listener) =>
  requirePlatformBridge().updater.onStatus(listener);

export const submitQuickCapture = async (text: string) =>
  requirePlatformBridge().quickCapture.submit({ text });
export const hideQuickCapture = async () => requirePlatformBridge().quickCapture.hide();
export const getQuickCaptureShortcut = async () => requirePlatformBridge().quickCapture.getShortcut();
/**
 * `null` goes on as an explicit value, `{ accelerator: null }`, and isn't left out of the request.
 */
export const changeQuickCaptureShortcut = async (accelerator: string | null) =>
  requirePlatformBridge().quickCapture.setShortcut({ accelerator });
export const markQuickCaptureReady = async () => requirePlatformBridge().quickCapture.ready();
export const markQuickCaptureUnready = async () => requirePlatformBridge().quickCapture.unready();
export const openQuickCaptureInApp = async () => requirePlatformBridge().quickCapture.openInApp();
/**
 * Synchronous, unlike the quick-capture calls above, so a missing bridge throws here.
 */
export const onQuickCaptureSubmitted: Platform["quickCapture"]["onSubmitted"] = (listener) =>
  requirePlatformBridge().quickCapture.onSubmitted(listener);

export const sendTrayLabels: Platform["tray"]["setLabels"] = async (labels) =>
  requirePlatformBridge().tray.setLabels(labels);
