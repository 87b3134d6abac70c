import type { InvokeChannel } from "~/desktop/shared/ipc-contract";
import { handle } from "./serve";

/** Channels whose service is not part of the application yet. A service takes its channels off this list. */
const UNSERVED_CHANNELS: readonly InvokeChannel[] = [
  "clipboard:copy-text",
  "system:get-info",
  "system:permissions-status",
  "system:request-mic-permission",
  "system:open-mic-settings",
  "system:request-screen-permission",
  "system:notify",
  "system:autolaunch-get",
  "system:autolaunch-set",
  "system:uninstall",
  "shell:open-external",
  "shell:open-local-path",
  "shell:read-local-image",
  "shell:download-export",
  "contacts:export-vcards",
  "capture:list-windows",
  "capture:list-screens",
  "capture:save-recording",
  "wakeword:focus",
  "wakeword:request-mic-permission",
  "meetings:status",
  "meetings:list-apps",
  "meetings:start",
  "meetings:append-mic",
  "meetings:stop",
  "meetings:transcribe",
  "meetings:download-model",
  "meetings:pending",
  "meetings:save-notes",
  "meetings:forget",
  "meetings:set-watching",
  "meetings:dismiss",
  "meetings:open-settings",
  "auth:get-session",
  "auth:set-session",
  "auth:clear-session",
  "auth:encryption-status",
  "deep-link:ready",
  "deep-link:unready",
  "updater:get-status",
  "updater:check",
  "updater:install",
  "quick-capture:submit",
  "quick-capture:hide",
  "quick-capture:get-shortcut",
  "quick-capture:set-shortcut",
  "quick-capture:ready",
  "quick-capture:unready",
  "quick-capture:open-in-app",
  "tray:set-labels",
];

/** Makes a call that nothing can answer fail with a clear reason. */
export function registerUnservedChannels() {
  for (const channel of UNSERVED_CHANNELS) {
    handle(channel, () => {
      throw new Error(`${channel} is not available in this version`);
    });
  }
}
