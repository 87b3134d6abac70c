import { useState } from "react";
import { dateKey, parseDateKey, timeKey, timeOnDay } from "./times";

/** A day and a time of it, as two fields hold them. */
interface TypedTime {
  date: string;
  time: string;
}

const quarterMs = 15 * 60_000;

/** So long from now, on the next full quarter of an hour. */
export function quarterAhead(now: number, leadMs: number): TypedTime {
  const at = new Date(Math.ceil((now + leadMs) / quarterMs) * quarterMs);
  return { date: dateKey(at), time: timeKey(at) };
}

/** The instant that was typed, or null where it is none or doesn't lie so far ahead any more. */
export function typedInstant({ date, time }: TypedTime, now: number, shortestLeadMs: number): string | null {
  const day = parseDateKey(date);
  if (!day || time === "") return null;
  const at = timeOnDay(day, time).getTime();
  return at - now >= shortestLeadMs ? new Date(at).toISOString() : null;
}

/** When something is to come back: begins some time from now, and is looked at when it is taken. */
export function useTypedTime({ leadMs, shortestLeadMs }: Record<"leadMs" | "shortestLeadMs", number>) {
  const [typed, setTyped] = useState(() => quarterAhead(Date.now(), leadMs));
  const [isPast, setPast] = useState(false);
  return {
    typed,
    isPast,
    change(part: Partial<TypedTime>) {
      setTyped({ ...typed, ...part });
      setPast(false);
    },
    /** The instant; null when it has passed, which then shows. */
    take(): string | null {
      const instant = typedInstant(typed, Date.now(), shortestLeadMs);
      setPast(instant === null);
      return instant;
    },
  };
}
