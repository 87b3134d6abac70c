import type { Clock } from "~/service/core/clock";
import { cast, places, projects } from "~/service/sample/cast";

const { kitchen, warehouse, marinaFlat } = projects;

/** What the morning brief, the weekly digest and the evening wrap-up of the sample person say. */
export const sampleBriefs = {
  daily: (name: string, clock: Clock) => ({
    kind: "daily",
    greeting: `Good morning, ${name}`,
    summary: "A site visit before lunch, and Samir holds the oak until noon.",
    weather: {
      place: "Dubai",
      high_c: 35,
      low_c: 26,
      condition: "Sunny",
      advice: ["Bring water for the site visit"],
    },
    agenda: [
      { id: "coffee", time: "08:15", title: `Coffee with ${cast.lina.name}` },
      { id: "quotes", time: "09:15", end: "10:45", title: "Joinery quotes", location: places.studio },
      {
        id: "site-visit",
        time: "11:30",
        end: "12:30",
        title: "Site visit",
        location: places.warehouse,
        prep: "Leave at 10:50, the way takes 35 minutes.",
      },
      { id: "workshop", time: "15:00", title: "Oak samples", location: places.joinery },
    ],
    bills: [
      { id: "power", name: cast.power.name, amount: 1284.5, status: "overdue", due: clock.date(-2) },
      { id: "0412", name: cast.tower.name, amount: 3180, status: "due", due: clock.date(0) },
    ],
    tasks: [`Send the lighting plan to ${cast.omar.name}`, `Choose the grout for the ${kitchen.name}`],
    done: ["Compared the quotes of three joiners", `Asked when the ${marinaFlat.name} is handed over`],
  }),
  weekly: (name: string, clock: Clock) => ({
    kind: "weekly",
    period: `${clock.date(-6)} to ${clock.date(0)}`,
    greeting: `Your week, ${name}`,
    summary: `${warehouse.name} has its permit, on one condition.`,
    stats: {
      tasks_done: 14,
      tasks_open: 5,
      awaiting: 2,
      meetings: 9,
      meeting_hours: 7,
      mail_from_people: 46,
    },
    focus: [`Two drawings of the second stair for ${warehouse.name}`],
    highlights: [`The permit ${warehouse.permit.number} arrived on one condition`],
    follow_ups: [`${cast.joana.name} hasn't written for a month`],
    tasks: [`Choose the worktop for the ${kitchen.name}`],
    agenda: [
      {
        id: "handover",
        day: clock.date(marinaFlat.handover.day),
        time: marinaFlat.handover.time,
        title: `Handover of the ${marinaFlat.name}`,
      },
    ],
  }),
  wrapup: (_name: string, clock: Clock) => ({
    kind: "wrapup",
    date: clock.date(0),
    done_today: [{ title: `Site visit at ${warehouse.name}` }],
    open_tasks: [],
    promises: [],
    tomorrow: { time: "09:00", title: cast.teak.name, location: places.studio },
  }),
};
