import { app, clipboard, shell } from "electron";
import { systemGetInfoResponseSchema } from "~/desktop/shared/contracts/system";
import { handle } from "../ipc/serve";
import { requestMicAccess } from "../security/permissions";
import { focusMainWindow } from "../window/main-window";
import { exportAddressBook } from "./address-book";
import { showNotification } from "./notification";
import { hasLoginItems, mediaAccessStatus, micSettingsUrl, platform } from "./os";

export function registerSystemHandlers() {
  handle("system:get-info", () =>
    systemGetInfoResponseSchema.parse({ platform, version: app.getVersion() }),
  );
  handle("system:permissions-status", () => ({
    microphone: mediaAccessStatus("microphone"),
    screen: mediaAccessStatus("screen"),
  }));
  handle("system:request-mic-permission", async () => ({ granted: await requestMicAccess() }));
  handle("system:open-mic-settings", () => {
    const address = micSettingsUrl();
    if (!address) throw new Error("system:open-mic-settings: this OS has no microphone privacy pane");
    return shell.openExternal(address);
  });
  handle("system:request-screen-permission", () => ({ granted: mediaAccessStatus("screen") === "granted" }));
  handle("system:notify", ({ title, body }) => showNotification(title, body));
  handle("system:autolaunch-get", () => ({
    enabled: hasLoginItems && app.getLoginItemSettings().openAtLogin,
  }));
  handle("system:autolaunch-set", ({ enabled }) => {
    if (!hasLoginItems) throw new Error("system:autolaunch-set: this OS has no login items");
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
  handle("wakeword:request-mic-permission", async () => ({ granted: await requestMicAccess() }));
}
