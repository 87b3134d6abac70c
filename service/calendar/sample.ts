import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, type Person, places, projects } from "~/service/sample/cast";

export type CalendarEvent = {
  id: string;
  provider: "google" | "outlook";
  title: string;
  /** An instant; of an event that takes whole days a date, the end's being the day after the last. */
  start: string;
  end: string;
  all_day: boolean;
  location: string;
  description: string;
};

const { maya, lina, omar, khalid, huda, elena, samir, rita, teak, rana, karim } = cast;
const { kitchen, warehouse, marinaFlat } = projects;

type Meeting = [day: number, from: string, to: string, title: string, location: string, people: Person[]];

// biome-ignore format: reads best as a table
const meetings: Meeting[] = [
  [0, "08:15", "08:45", `Coffee with ${lina.name}`, "The corner, Al Jaddaf", [maya, lina]],
  [0, "11:30", "12:30", `Site visit, ${warehouse.name}`, places.warehouse, [maya, omar, khalid, lina]],
  [0, "14:00", "14:45", `Call ${rita.name}`, "", [maya, rita]],
  [0, "15:00", "16:00", "Oak samples", places.joinery, [maya, samir]],
  [0, "18:00", "19:00", "Pilates", "The slow room", [maya, rana]],
  [1, "09:00", "10:00", teak.name, places.studio, [maya, teak]],
  [1, "15:00", "16:00", `Worktop with ${huda.name}`, kitchen.place, [maya, huda]],
  [1, marinaFlat.handover.time, "17:00", `Handover of the ${marinaFlat.name}`, places.marinaFlat, [maya, elena, lina]],
  [1, "19:00", "22:00", `Dinner for ${omar.name}`, "By the creek", [maya, omar, lina, karim]],
  [2, "09:30", "10:30", "Tiles", "Deira", [maya, omar]],
];

/** Gives each account the meetings that its person is part of. */
export const sampleEvents =
  (clock: Clock) =>
  (accountId: string): CalendarEvent[] =>
    meetings
      .filter(([, , , , , people]) => people.some(({ id }) => id === accountId))
      .map(([day, from, to, title, location]) => ({
        id: idOf("event", title),
        provider: "google",
        title,
        start: clock.at(day, from),
        end: clock.at(day, to),
        all_day: false,
        location,
        description: "",
      }));
