/*
 * Draws a small tile with the weekday and date of a moment; one that can't be parsed still gets a
 * tile, made from an empty day.
 */
import { dayTile } from "~/client/i18n/formats";
import { parseWallClock } from "~/client/shared/wall-clock";

/** The day of a moment, as it was written. */
export function DayTile({ moment }: { moment: string }) {
  const { weekday, date } = dayTile(parseWallClock(moment)?.day ?? "");
  return (
    <span className="flex size-10 shrink-0 flex-col rtl:w-12 items-center justify-center rounded-lg bg-surface-elevated">
      <span className="text-2xs text-muted leading-none">{weekday}</span>
      <span className="mt-0.5 font-medium text-sm tabular-nums leading-none">{date}</span>
    </span>
  );
}
