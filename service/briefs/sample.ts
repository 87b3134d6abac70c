/** What the morning brief, the weekly digest and the evening wrap-up of the sample person say. */
export const sampleBriefs = {
  daily: (name: string, now: Date) => ({
    kind: "daily",
    greeting: `Good morning, ${name}`,
    summary: "Two meetings before lunch, one bill due this week, and a quiet afternoon.",
    weather: {
      place: "Dubai",
      high_c: 33,
      low_c: 25,
      condition: "Sunny",
      advice: ["Bring water for the site visit"],
    },
    agenda: [
      { id: "standup", time: "09:30", end: "09:45", title: "Studio stand-up", location: "Online" },
      {
        id: "site-visit",
        time: "11:00",
        end: "12:00",
        title: "Site visit with Omar",
        location: "Al Quoz, Warehouse 14",
        prep: "He asked for the revised floor plan.",
      },
    ],
    bills: [{ id: "electricity", name: "Electricity", amount: 412.5, status: "due", due: dayAfter(now, 3) }],
    tasks: ["Send the revised floor plan to Omar", "Choose the tiles for the Nasser kitchen"],
    done: ["Moved Thursday's call to 16:00, as Lina asked"],
  }),
  weekly: (name: string, now: Date) => ({
    kind: "weekly",
    period: `${dayAfter(now, -6)} to ${dayAfter(now, 0)}`,
    greeting: `Your week, ${name}`,
    summary: "The kitchen plans went out, and the warehouse project has its permit.",
    stats: {
      tasks_done: 14,
      tasks_open: 5,
      awaiting: 2,
      meetings: 9,
      meeting_hours: 7,
      mail_from_people: 46,
    },
    focus: ["Tiles and lighting for the Nasser kitchen"],
    highlights: ["The permit for Warehouse 14 arrived on Wednesday"],
    follow_ups: ["Lina hasn't answered about the delivery date"],
    tasks: ["Choose the tiles for the Nasser kitchen"],
    agenda: [{ id: "handover", day: dayAfter(now, 2), time: "10:00", title: "Handover at the Marina flat" }],
  }),
  wrapup: (_name: string, now: Date) => ({
    kind: "wrapup",
    date: dayAfter(now, 0),
    done_today: [{ title: "Sent the revised floor plan to Omar" }],
    open_tasks: [],
    promises: [],
    tomorrow: {
      time: "10:00",
      title: "Handover at the Marina flat",
      location: "Dubai Marina",
      leave_by: "09:20",
    },
  }),
};

function dayAfter(now: Date, days: number): string {
  return new Date(now.getTime() + days * 24 * 60 * 60 * 1000).toISOString().slice(0, 10);
}
