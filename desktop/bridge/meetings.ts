/*
 * Carries the meeting functions over two routes: requests go through `call` and resolve with a
 * checked answer or reject, while progress, detection and the end of a capture arrive as pushes
 * through `subscribe`. Nothing is kept here between calls.
 */
import type { Platform } from "~/desktop/shared/platform";
import { call, subscribe } from "./rpc";

export function createMeetingsBridge(): Platform["meetings"] {
  return {
    status: () => call("meetings:status", {}),
    listApps: () => call("meetings:list-apps", {}),
    start: (request) => call("meetings:start", request),
    appendMic: (request) => call("meetings:append-mic", request),
    stop: (request) => call("meetings:stop", request),
    transcribe: (request) => call("meetings:transcribe", request),
    downloadModel: () => call("meetings:download-model", {}),
    pending: () => call("meetings:pending", {}),
    saveNotes: (request) => call("meetings:save-notes", request),
    forget: (request) => call("meetings:forget", request),
    setWatching: (request) => call("meetings:set-watching", request),
    dismiss: (request) => call("meetings:dismiss", request),
    openSettings: (request) => call("meetings:open-settings", request),
    // Returns the function that removes this listener; the subscriber has to keep it to be able to
    // end the subscription.
    onProgress: (listener) => subscribe("meetings:progress", listener),
    onDetected: (listener) => subscribe("meetings:detected", listener),
    onCaptureEnded: (listener) => subscribe("meetings:capture-ended", listener),
  };
}
