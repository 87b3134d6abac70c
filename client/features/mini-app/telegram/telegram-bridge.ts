import { z } from "zod";
import { telegramWebOrigin } from "~/client/base/build-settings";
import { parseJson } from "../session/launch-params";

/* Telegram's own protocol for mini apps. Its phone, desktop and web clients each carry the messages in another way. */

export const TELEGRAM_METHODS = {
  ready: "web_app_ready",
  expand: "web_app_expand",
  setupBackButton: "web_app_setup_back_button",
  setupSettingsButton: "web_app_setup_settings_button",
  setHeaderColor: "web_app_set_header_color",
  setBackgroundColor: "web_app_set_background_color",
  openLink: "web_app_open_link",
  close: "web_app_close",
  requestTheme: "web_app_request_theme",
  requestSafeArea: "web_app_request_safe_area",
  requestContentSafeArea: "web_app_request_content_safe_area",
} as const;

export const TELEGRAM_EVENTS = {
  themeChanged: "theme_changed",
  backButtonPressed: "back_button_pressed",
  settingsButtonPressed: "settings_button_pressed",
  safeAreaChanged: "safe_area_changed",
  contentSafeAreaChanged: "content_safe_area_changed",
} as const;

type TelegramMethod = (typeof TELEGRAM_METHODS)[keyof typeof TELEGRAM_METHODS];
type TelegramEvent = (typeof TELEGRAM_EVENTS)[keyof typeof TELEGRAM_EVENTS];
/** Gets what came with the event, unchecked. */
type TelegramHandler = (payload: unknown) => void;

declare global {
  interface Window {
    TelegramWebviewProxy?: { postEvent: (method: string, payload: string) => void };
    Telegram?: { WebView?: { receiveEvent?: (name: unknown, payload: unknown) => void } };
  }
  interface External {
    notify?: (message: string) => void;
  }
}

/** Sends one method to the Telegram client around the page; elsewhere nothing is sent. */
export function postTelegramEvent(method: TelegramMethod, payload: object | "" = ""): void {
  const { TelegramWebviewProxy: phone, external: desktop, parent } = window;
  const message = JSON.stringify({ eventType: method, eventData: payload });
  if (phone) phone.postEvent(method, JSON.stringify(payload));
  else if (typeof desktop?.notify === "function") desktop.notify(message);
  else if (parent !== window) parent.postMessage(message, telegramWebOrigin);
}

const handlers = new Map<string, Set<TelegramHandler>>();

/** Returns how to stop listening. */
export function onTelegramEvent(name: TelegramEvent, handler: TelegramHandler): () => void {
  const ofName = handlers.get(name) ?? new Set();
  handlers.set(name, ofName.add(handler));
  return () => ofName.delete(handler);
}

export function installTelegramReceiver(): void {
  window.Telegram ??= {};
  window.Telegram.WebView ??= {};
  window.Telegram.WebView.receiveEvent = receiveEvent;
  window.addEventListener("message", receiveMessage);
}

function receiveEvent(name: unknown, payload: unknown): void {
  if (typeof name !== "string") return;
  for (const handler of handlers.get(name) ?? []) handler(payload);
}

const messageSchema = z.object({ eventType: z.string().min(1), eventData: z.unknown().optional() });

/** Any page may send a message; only the one around this page counts, and only if it is Telegram's. */
function receiveMessage({ origin, source, data }: MessageEvent<unknown>): void {
  if (origin !== telegramWebOrigin || source !== window.parent || typeof data !== "string") return;
  const message = messageSchema.safeParse(parseJson(data)).data;
  if (message) receiveEvent(message.eventType, message.eventData);
}
