import { adminWebOrigin, chatWebOrigin } from "./build-settings";
import { adminPaths, miniAppBasePath, miniAppHomePath, pathWithin } from "./paths";

/** What the page is: the chat client, the administration console or the Telegram mini app. */
export type AppHostKind = "chat" | "admin" | "tg";

export function appHostKind(hostName = globalThis.location?.hostname ?? ""): AppHostKind {
  if (hostName.startsWith("admin.")) return "admin";
  if (hostName.startsWith("tg.")) return "tg";
  return "chat";
}

export const isAdminHost = () => appHostKind() === "admin";
export const isTelegramHost = () => appHostKind() === "tg";

/** The chat host's address of a path with its search, or null where the page already stands there. */
export function chatWebUrl(path: string): string | null {
  return isAdminHost() && chatWebOrigin ? chatWebOrigin + path : null;
}

/** The console's address of a path of its own, or null where the page already stands there. */
export function adminWebUrl(path: string): string | null {
  const screen = adminPaths.find((one) => pathWithin(path, one));
  return screen && !isAdminHost() && adminWebOrigin ? adminWebOrigin + screen : null;
}

function isMiniAppPath(path: string): boolean {
  return pathWithin(path, miniAppBasePath);
}

/** Where a path leads that does not belong on this host; null where it does. */
export function appModeRedirect(host: AppHostKind, path: string): string | null {
  if (host === "tg") return isMiniAppPath(path) ? null : miniAppHomePath;
  return isMiniAppPath(path) ? "/" : null;
}
