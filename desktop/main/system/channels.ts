/*
 * Connects the calls of pages to the operating system: permissions, settings, notifications, login
 * items, clipboard, address book and wake word. The handlers hold no state of their own and mostly
 * pass on to the neighbouring modules. Where a system lacks a feature, a reading call answers with
 * a plain value and a changing call throws.
 */
import { app, clipboard, shell } from "electron";
import { handle } from "~/desktop/main/ipc/serve";
import { requestMicAccess } from "~/desktop/main/security/permissions";
import { focusMainWindow } from "~/desktop/main/window/main-window";
import { systemGetInfoResponseSchema } from "~/desktop/shared/contracts/system";
import { exportAddressBook } from "./address-book";
import { showNotification } from "./notification";
import { isLinux, mediaAccessStatus, micSettingsUrl, platform } from "./os";

export function registerSystemHandlers() {
  handle("system:get-info", () => systemGetInfoResponseSchema.parse({ platform, version: app.getVersion() }));
  handle("system:permissions-status", () => ({
    microphone: mediaAccessStatus("microphone"),
    screen: mediaAccessStatus("screen"),
  }));
  // Besides answering, a granted request arms the short microphone grant that the permission
  // handlers consume, so a page has to ask before it opens the microphone.
  handle("system:request-mic-permission", async () => ({ granted: await requestMicAccess() }));
  handle("system:open-mic-settings", () => {
    const address = micSettingsUrl();
    // The address is null on systems other than macOS and Windows.
    if (!address) throw new Error("system:open-mic-settings: this OS has no microphone privacy pane");
    return shell.openExternal(address);
  });
  // Reports the current status without prompting the user; outside macOS and Windows it is
  // granted.
  handle("system:request-screen-permission", () => ({ granted: mediaAccessStatus("screen") === "granted" }));
  handle("system:notify", ({ title, body }) => showNotification(title, body));
  handle("system:autolaunch-get", () => ({
    enabled: !isLinux && app.getLoginItemSettings().openAtLogin,
  }));
  handle("system:autolaunch-set", ({ enabled }) => {
    // Reading answers false on Linux, but a change must fail, or the page would take the setting
    // as stored.
    if (isLinux) throw new Error("system:autolaunch-set: this OS has no login items");
    app.setLoginItemSettings({ openAtLogin: enabled });
  });
  handle("system:uninstall", () => {
    throw new Error(
      "system:uninstall is not implemented — legacy TCC-reset-and-trash behaviour needs porting from the shipping app",
    );
  });
}

export function registerClipboardHandlers() {
  handle("clipboard:copy-text", ({ text }) => clipboard.writeText(text));
}

export function registerContactsHandlers() {
  handle("contacts:export-vcards", () => exportAddressBook());
}

export function registerWakewordHandlers() {
  handle("wakeword:focus", focusMainWindow);
  // Arms the same single grant as system:request-mic-permission, so two calls in a row renew it
  // and don't add up to two uses.
  handle("wakeword:request-mic-permission", async () => ({ granted: await requestMicAccess() }));
}
