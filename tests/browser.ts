import type { BrowserContext, Page } from "@playwright/test";
import type { Language } from "~/client/base/language";
import type { UiPreferences } from "~/client/base/ui-preferences";

/**
 * Journeys, pictures and measurements begin on this Wednesday morning in Dubai, for page and service alike. Time runs
 * on from there.
 */
export const moment = new Date("2026-10-14T10:20:00+04:00");

/** What every browser has in common, so that dates, numbers and the first language never hang on the machine. */
export const browserPlace = { timezoneId: "Asia/Dubai", locale: "en-US" };

/** Moves what the pages of a browser take for now, and leaves their timers real. */
export function moveDate(context: BrowserContext, now: number) {
  return context.addInitScript((aheadMs) => {
    const { now: realNow, prototype } = Date;
    const movedNow = () => realNow() + aheadMs;
    globalThis.Date = new Proxy(Date, {
      apply: (RealDate) => new RealDate(movedNow()).toString(),
      construct: (RealDate, values, target) =>
        Reflect.construct(RealDate, values.length === 0 ? [movedNow()] : values, target),
    });
    Object.assign(Date, { now: movedNow });
    prototype.constructor = Date;

    const format = Object.getOwnPropertyDescriptor(Intl.DateTimeFormat.prototype, "format");
    const { formatToParts } = Intl.DateTimeFormat.prototype;
    Object.defineProperty(Intl.DateTimeFormat.prototype, "format", {
      get() {
        const formatDate = format?.get?.call(this);
        return (date = movedNow()) => formatDate(date);
      },
    });
    Intl.DateTimeFormat.prototype.formatToParts = function (date = movedNow()) {
      return formatToParts.call(this, date);
    };
  }, now - Date.now());
}

/** The digest has greeted the user in these tabs already, and doesn't open over what is tried. */
export function noteGreeting(context: BrowserContext) {
  return context.addInitScript(() => {
    if (origin !== "null") sessionStorage.setItem("orvik.proactivity.seen", "1");
  });
}

/** Whoever has blocked notifications isn't offered them over what is tried. */
export function blockNotifications(context: BrowserContext) {
  return context.addInitScript(() =>
    Object.defineProperty(Notification, "permission", { configurable: true, get: () => "denied" }),
  );
}

type DeviceChoices = Partial<UiPreferences> & { language?: Language };

/** Gives pages what the user has chosen on this device before they start. */
export function keepChoices(browser: BrowserContext | Page, { language = "en", ...look }: DeviceChoices) {
  return browser.addInitScript(
    (stored) => {
      // A page that hasn't gone anywhere yet stores nothing.
      if (origin === "null") return;
      for (const [name, value] of Object.entries(stored)) localStorage.setItem(name, JSON.stringify(value));
    },
    { "orvik-ui": { state: look, version: 6 }, "orvik-language": { state: { language }, version: 0 } },
  );
}

/** Notes what the pages of a browser complain about: errors that nobody caught, and those that the console shows. */
export function noteComplaints(browser: BrowserContext): string[] {
  const complaints: string[] = [];
  browser.on("weberror", (error) => complaints.push(String(error.error().stack ?? error.error())));
  browser.on("console", (message) => {
    // While nobody is signed in, the browser reports the question for a session by itself.
    const isExpected = message.location().url.endsWith("/v1/auth/web/refresh");
    if (["error", "warning"].includes(message.type()) && !isExpected) {
      complaints.push(`${message.text()} (${message.location().url})`);
    }
  });
  return complaints;
}
