/*
 * Finds the next 2 and 3 December from the clock and sets three sample meetings on them.
 */
import type { Clock } from "~/service/core/clock";
import { nextWorkday } from "~/service/core/days";
import { idOf } from "~/service/core/ids";
import { cast, projects } from "./cast";

/** The two days of the next National Day, the next day of work, and Maya's meetings that fall on them. */
export function nationalDay(clock: Clock) {
  const today = clock.date(0);
  // Month and day compare correctly as text, since both have two digits. On 1 December 2026 the
  // year is still 2026; from 2 December on it is 2027, even while the holiday lasts.
  const year = Number(today.slice(0, 4)) + (today.slice(5) > "12-01" ? 1 : 0);
  const first = `${year}-12-02`;
  const second = `${year}-12-03`;
  const at = (day: string, time: string) => `${day}T${time}:00+04:00`;
  const meeting = (name: string, title: string, day: string, from: string, to: string) => ({
    id: idOf("holiday", name),
    title,
    start: at(day, from),
    end: at(day, to),
  });
  return {
    year,
    first,
    second,
    after: nextWorkday(second),
    at,
    photographs: meeting("photographs", `${projects.kitchen.name}, photographs`, first, "10:00", "11:30"),
    weekly: meeting("weekly", `Week with ${cast.lina.name}`, first, "14:00", "15:00"),
    fair: meeting("fair", "Stone fair, guided tour", second, "09:30", "12:00"),
  };
}
