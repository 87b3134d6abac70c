import { version } from "~/package.json";

/**
 * Every setting of the build, read in this one place. The defaults suit the local service, which serves the
 * client and the API on one address.
 */
const env = import.meta.env;

export const clientVersion = version;

/** An address as an absolute origin without a path; empty when the setting is absent. */
function originOf(value: string | undefined): string {
  return value ? new URL(value).origin : "";
}

/** On your own machine all surfaces share the port, and each has its name below localhost; empty elsewhere. */
function localOrigin(surface: "" | "admin."): string {
  const { hostname = "", origin = "" } = globalThis.location ?? {};
  return /(^|\.)localhost$/.test(hostname) ? origin.replace(hostname, `${surface}localhost`) : "";
}

/** The desktop window's own address serves pages only; its local service is here. */
const desktopApiOrigin = globalThis.location?.host === "orvik" ? "http://api.localhost:4100" : "";
/** The origin of the API; empty in a browser that is served from the same origin. */
export const apiOrigin = originOf(env.VITE_API_ORIGIN) || desktopApiOrigin;
/** Where the chat client lives; empty turns the hand-over from the administration host off. */
export const chatWebOrigin = originOf(env.VITE_CHAT_WEB_ORIGIN) || localOrigin("");
/** Where the administration console lives; empty turns the hand-over to it off. */
export const adminWebOrigin = originOf(env.VITE_ADMIN_WEB_ORIGIN) || localOrigin("admin.");
/**
 * Where Telegram's web client lives, which shows the mini app in a frame. On your own machine the local service plays
 * it, beside the mini app.
 */
export const telegramWebOrigin = globalThis.location?.hostname.endsWith(".localhost")
  ? location.origin.replace("//tg.", "//")
  : originOf(env.VITE_TELEGRAM_WEB_ORIGIN) || "https://web.telegram.org";
/** ORVIK's bot in Telegram: an address, or a path of the full application's host. */
export const telegramBotUrl = env.VITE_TELEGRAM_BOT_URL || "/local/telegram";
/** The pages of the terms of service and the privacy policy: addresses, or paths of the API's host. */
export const legalPages = {
  terms: env.VITE_TERMS_URL || "/legal/terms",
  privacy: env.VITE_PRIVACY_URL || "/legal/privacy",
} as const;
/** Where users write to when they would rather not send a report. */
export const supportEmail = env.VITE_SUPPORT_EMAIL || "support@orvik.example";
/** Integrations that the catalogue shows as "soon": identifiers separated by commas. */
export const soonIntegrationIds: readonly string[] = (env.VITE_SOON_INTEGRATIONS ?? "")
  .split(",")
  .map((id: string) => id.trim())
  .filter(Boolean);
/** Whether new users are offered to have their last months looked through. */
export const firstScanEnabled = env.VITE_FIRST_SCAN === "on";
