import { adminWebOrigin, chatWebOrigin } from "./build-settings";

/** What the page is: the chat client, the administration console or the Telegram mini app. */
export type AppHostKind = "chat" | "admin" | "tg";

export const dashboardPath = "/dashboard";
export const templatorPath = "/templator";
export const usagePath = "/usage";
export const accountsPath = "/accounts";
export const scorecardPath = "/scorecard";
export const holidaysPath = "/holidays";
export const cardFeedbackPath = "/card-feedback";
export const adminPaths = [
  dashboardPath,
  templatorPath,
  usagePath,
  accountsPath,
  scorecardPath,
  holidaysPath,
  cardFeedbackPath,
] as const;

export const miniAppBasePath = "/tg";
export const miniAppHomePath: string = "/tg/needs-you";
export const miniAppTodayPath = "/tg/today";
export const miniAppTasksPath = "/tg/tasks";
export const miniAppTaskPath = "/tg/tasks/$taskId";
export const miniAppChatPath = "/tg/chat";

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

/** Whether a path is the base or lies below it. */
export const pathWithin = (path: string, base: string): boolean => `${path}/`.startsWith(`${base}/`);

function isMiniAppPath(path: string): boolean {
  return pathWithin(path, miniAppBasePath);
}

/** Where a path leads that does not belong on this host; null where it does. */
export function appModeRedirect(host: AppHostKind, path: string): string | null {
  if (host === "tg") return isMiniAppPath(path) ? null : miniAppHomePath;
  return isMiniAppPath(path) ? "/" : null;
}
