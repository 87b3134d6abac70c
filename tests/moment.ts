import type { BrowserContext } from "@playwright/test";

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
