/*
 * Takes a request to put a card off, either one of five presets or an instant with its offset, and
 * turns it into the moment when the card comes back.
 */
import { z } from "zod";
import type { Clock } from "~/service/core/clock";
import { chosenMoment } from "~/service/core/later";
import { Refusal } from "~/service/core/refusal";

export const snooze = z.union([
  z.strictObject({ preset: z.enum(["1h", "3h", "tonight", "tomorrow", "next_week"]) }),
  z.strictObject({ until: z.iso.datetime({ offset: true }) }),
]);

/** When a card that is put off comes back. */
export function putOff(clock: Clock, request: z.infer<typeof snooze>): number {
  const backAt = chosenMoment(clock, request);
  // Null means that the request yields no usable moment, so the caller gets a 422 and never a null
  // time.
  if (backAt === null) throw new Refusal(422, { code: "invalid_snooze_time" });
  return backAt;
}
