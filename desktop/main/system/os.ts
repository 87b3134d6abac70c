/*
 * Tells the systems apart and hides their differences in privacy settings and media permissions.
 * The flags are computed once at load, and the functions choose by them.
 */
import { app, systemPreferences } from "electron";
import type { PermissionStatus } from "~/desktop/shared/contracts/system";

export const platform = process.platform;
export const isMacOS = platform === "darwin";
export const isWindows = platform === "win32";
export const isLinux = platform === "linux";

const WINDOWS_APP_USER_MODEL_ID = "app.orvik.desktop";
const macPrivacySettingsUrl = "x-apple.systempreferences:com.apple.preference.security";
export const MAC_MIC_SETTINGS_URL = `${macPrivacySettingsUrl}?Privacy_Microphone`;
export const macScreenSettingsUrl = `${macPrivacySettingsUrl}?Privacy_ScreenCapture`;
const WINDOWS_MIC_SETTINGS_URL = "ms-settings:privacy-microphone";

/** Groups notifications and the taskbar entry of an installed application under its name. */
export function setWindowsAppUserModelId(isPackaged: boolean) {
  // Left unset in an unpackaged run, which isn't the installed application.
  if (isWindows && isPackaged) app.setAppUserModelId(WINDOWS_APP_USER_MODEL_ID);
}

/** The system's microphone privacy settings, or null where there are none. */
export function micSettingsUrl(): string | null {
  if (isMacOS) return MAC_MIC_SETTINGS_URL;
  return isWindows ? WINDOWS_MIC_SETTINGS_URL : null;
}

export function mediaAccessStatus(device: "microphone" | "screen"): PermissionStatus {
  // Other systems are not asked and count as granted. On Linux requestMicAccess therefore succeeds
  // at once and arms its grant without a prompt.
  return isMacOS || isWindows ? systemPreferences.getMediaAccessStatus(device) : "granted";
}
