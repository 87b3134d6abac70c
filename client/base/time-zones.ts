export interface TimeZoneOption {
  /** The zone's name, such as "Asia/Dubai". */
  value: string;
  /** Minutes ahead of UTC; negative west of Greenwich. */
  offsetMinutes: number;
  /** The offset as "UTC+04:00". */
  offsetLabel: string;
}

export const browserTimeZone = (): string => new Intl.DateTimeFormat().resolvedOptions().timeZone || "UTC";

export const isKnownTimeZone = (name: string): boolean => offsetFormat(name) !== null;

/** Offsets move with daylight-saving time, always on a quarter of an hour. */
const windowMs = 15 * 60_000;
let cached: { window: number; options: TimeZoneOption[] } | undefined;

/**
 * Every zone that the runtime lists, by offset and then by name. A zone that it accepts without listing it, such
 * as an old name in a profile, comes in as an extra.
 */
export function timeZoneOptions(now: Date, extraZones: readonly string[] = []): TimeZoneOption[] {
  const window = Math.floor(now.getTime() / windowMs);
  if (cached?.window !== window) {
    cached = { window, options: optionsOf([...listedZones(), "UTC"], now) };
  }
  const { options } = cached;
  const missing = extraZones.filter((zone) => !options.some(({ value }) => value === zone));
  return missing.length === 0 ? [...options] : sorted([...options, ...optionsOf(missing, now)]);
}

function listedZones(): string[] {
  return typeof Intl.supportedValuesOf === "function"
    ? Intl.supportedValuesOf("timeZone")
    : [browserTimeZone()];
}

function optionsOf(zones: string[], now: Date): TimeZoneOption[] {
  return sorted([...new Set(zones)].flatMap((zone) => timeZoneOption(zone, now) ?? []));
}

/** By offset, then by name. */
function sorted(options: readonly TimeZoneOption[]): TimeZoneOption[] {
  const { compare } = new Intl.Collator();
  return options.toSorted(
    (one, other) => one.offsetMinutes - other.offsetMinutes || compare(one.value, other.value),
  );
}

function timeZoneOption(value: string, now: Date): TimeZoneOption | null {
  const format = offsetFormat(value);
  if (!format) return null;
  const name = format.formatToParts(now).find(({ type }) => type === "timeZoneName")?.value ?? "";
  const [, sign = "+", hours = "0", minutes = "0"] = /GMT([+-])(\d{1,2})(?::(\d{2}))?/.exec(name) ?? [];
  const distance = Number(hours) * 60 + Number(minutes);
  return {
    value,
    offsetMinutes: sign === "-" ? -distance : distance,
    offsetLabel: `UTC${sign}${hours.padStart(2, "0")}:${minutes.padStart(2, "0")}`,
  };
}

function offsetFormat(timeZone: string): Intl.DateTimeFormat | null {
  try {
    return new Intl.DateTimeFormat("en-US", { timeZone, timeZoneName: "shortOffset" });
  } catch {
    return null;
  }
}
