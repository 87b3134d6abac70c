import { session, systemPreferences } from "electron";
import { API_ORIGIN } from "~/desktop/main/build-settings";
import { isMacOS, mediaAccessStatus } from "~/desktop/main/system/os";
import { isPrivateHost } from "./external-addresses";

const MIC_GRANT_WINDOW_MS = 30_000;

let micGrantExpiresAt: number | null = null;

export function armMicGrant() {
  micGrantExpiresAt = Date.now() + MIC_GRANT_WINDOW_MS;
}

function isMicGrantActive(): boolean {
  return micGrantExpiresAt !== null && Date.now() < micGrantExpiresAt;
}

/** Whether the microphone may be used; if so, pages may open it once within the next 30 seconds. */
export async function requestMicAccess(): Promise<boolean> {
  const granted = isMacOS
    ? await systemPreferences.askForMediaAccess("microphone")
    : mediaAccessStatus("microphone") === "granted";
  if (granted) armMicGrant();
  return granted;
}

/**
 * A development build speaks to an API on this machine or its network, which a page may reach only with these
 * permissions. Its security policy lets it reach nothing else there.
 */
const apiPermissions = isPrivateHost(new URL(API_ORIGIN).hostname)
  ? ["local-network-access", "local-network", "loopback-network"]
  : [];

/** Pages get the microphone alone, and only while its grant is active. */
function isGrantedPermission(permission: string, mediaTypes: readonly string[]): boolean {
  if (apiPermissions.includes(permission)) return true;
  return permission === "media" && mediaTypes.join() === "audio" && isMicGrantActive();
}

/** Answers the permission requests and checks of every page. */
export function installPermissionHandlers() {
  const pages = session.defaultSession;
  pages.setPermissionRequestHandler((_page, permission, answer, details) => {
    const mediaTypes = "mediaTypes" in details ? (details.mediaTypes ?? []) : [];
    const granted = isGrantedPermission(permission, mediaTypes);
    if (granted && permission === "media") micGrantExpiresAt = null;
    answer(granted);
  });
  pages.setPermissionCheckHandler((_page, permission, _origin, { mediaType }) =>
    isGrantedPermission(permission, mediaType ? [mediaType] : []),
  );
}
