import { minutesOfTime, twoDigits } from "./times";

/*
 * Times as they were written, with the offset of the place that they belong to. They read the same wherever the device
 * is.
 */

interface WallClock {
  day: string;
  time: string;
  /** Such as "+04:00". */
  offset: string;
}

const writtenMoment = /^(\d{4}-\d{2}-\d{2})T(\d{2}:\d{2})(?::\d{2}(?:\.\d+)?)?(Z|[+-]\d{2}:\d{2})$/;

export function parseWallClock(text: string): WallClock | null {
  const [, day, time, zone] = writtenMoment.exec(text) ?? [];
  return day && time && zone ? { day, time, offset: zone === "Z" ? "+00:00" : zone } : null;
}

export const buildWallClock = ({ day, time, offset }: WallClock): string => `${day}T${time}:00${offset}`;

const lastMinute = 24 * 60 - 1;

/** A time of the day, which ends at 23:59. */
export function timeOfMinutes(minutes: number): string {
  const within = Math.min(Math.max(minutes, 0), lastMinute);
  return `${twoDigits(Math.floor(within / 60))}:${twoDigits(within % 60)}`;
}

/** Every half hour of a day, and other times that can be chosen. */
export function halfHourSlots(...others: string[]): string[] {
  const slots = Array.from({ length: 48 }, (_, slot) => timeOfMinutes(slot * 30));
  return [...new Set([...slots, ...others.filter(Boolean)])].sort();
}

/** How far a zone is ahead of UTC at a time of its own, as "+04:00"; null for a zone that nobody knows. */
export function zoneOffset(zone: string, { day, time }: Pick<WallClock, "day" | "time">): string | null {
  const asUtc = Date.parse(`${day}T${time}Z`);
  const offsetAt = (instant: number): string | null => {
    try {
      const format = new Intl.DateTimeFormat("en-US", { timeZone: zone, timeZoneName: "longOffset" });
      const name = format.formatToParts(instant).find(({ type }) => type === "timeZoneName")?.value;
      return name?.replace("GMT", "") || "+00:00";
    } catch {
      return null;
    }
  };
  const about = offsetAt(asUtc);
  return about && offsetAt(asUtc - offsetMinutes(about) * 60_000);
}

const offsetMinutes = (offset: string) => (offset.startsWith("-") ? -1 : 1) * minutesOfTime(offset.slice(1));
