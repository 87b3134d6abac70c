import { chatWebOrigin } from "~/client/base/build-settings";
import { postTelegramEvent, TELEGRAM_METHODS } from "./telegram-bridge";

/** Where the full application has a path. Without a setting it lives beside the mini app, whose host begins with "tg.". */
export function fullAppUrl(path: string): string {
  return new URL(path, chatWebOrigin || location.origin.replace("//tg.", "//")).href;
}

/** Telegram opens the full application outside the mini app. */
export function openFullApp(path = "/"): void {
  postTelegramEvent(TELEGRAM_METHODS.openLink, { url: fullAppUrl(path) });
}

export const closeMiniApp = () => postTelegramEvent(TELEGRAM_METHODS.close);
