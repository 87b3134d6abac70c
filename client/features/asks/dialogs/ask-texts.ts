/*
 * Prepares an ask's label and repeat rule for display, and checks that a time reads as 00:00 to
 * 23:59.
 */
import type { TextKey, TextValues } from "~/client/i18n/catalogue";
import { formatWallTime, formatWeekday } from "~/client/i18n/formats";
import type { Repeat } from "../asks-api";

const ASK_CHIP_LABEL_MAX = 28;

/** A label as its chip has room for it. */
export function askChipText(label: string): string {
  // Spreading splits by code point, so an emoji of two UTF-16 units counts once and is not cut in
  // half.
  const characters = [...label];
  if (characters.length <= ASK_CHIP_LABEL_MAX) return label;
  // One place goes to the ellipsis: 29 characters become 27 and the mark.
  const start = characters.slice(0, ASK_CHIP_LABEL_MAX - 1).join("");
  return `${start.trimEnd()}…`;
}

const repeatTexts = {
  day: "chat:asks.repeats.day",
  weekdays: "chat:asks.repeats.weekdays",
  week: "chat:asks.repeats.week",
} satisfies Record<Repeat["every"], TextKey>;

/**
 * A repeat without a weekday passes 0, since formatWeekday runs for each kind.
 */
export const askRepeatDescription = (
  { every, weekday = 0, time }: Repeat,
  t: (key: TextKey, values?: TextValues) => string,
): string => t(repeatTexts[every], { weekday: formatWeekday(weekday), time: formatWallTime(time) });

export const isTimeOfDay = (time: string): boolean => /^([01]\d|2[0-3]):[0-5]\d$/.test(time);
