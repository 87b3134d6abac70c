import { z } from "zod";
import type { Clock } from "~/service/core/clock";
import { Refusal } from "~/service/core/refusal";

const presets = ["1h", "3h", "tonight", "tomorrow", "next_week"] as const;
export const snooze = z.union([
  z.strictObject({ preset: z.enum(presets) }),
  z.strictObject({ until: z.iso.datetime({ offset: true }) }),
]);

const hourMs = 60 * 60_000;
const yearMs = 366 * 24 * hourMs;

/** When a card that is put off comes back. */
export function putOff(clock: Clock, request: z.infer<typeof snooze>): number {
  const now = clock.now();
  const backAt = "until" in request ? Date.parse(request.until) : timeOf(clock, request.preset);
  if (backAt <= now || backAt > now + yearMs) throw new Refusal(422, { code: "invalid_snooze_time" });
  return backAt;
}

function timeOf(clock: Clock, preset: (typeof presets)[number]): number {
  const now = clock.now();
  const at = (day: number, time: string) => Date.parse(clock.at(clock.daysOn() + day, time));
  switch (preset) {
    case "1h":
      return now + hourMs;
    case "3h":
      return now + 3 * hourMs;
    case "tonight":
      return Math.max(at(0, "19:00"), now + hourMs);
    case "tomorrow":
      return at(1, "09:00");
    case "next_week":
      return at(7, "09:00");
  }
}
