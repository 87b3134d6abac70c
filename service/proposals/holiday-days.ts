import type { CalendarEvent } from "~/service/calendar/event";
import { nextWorkday } from "~/service/core/days";
import type { World } from "~/service/world";
import { type Meeting, planSchema } from "./holiday";
import { holidayTitle } from "./holiday-names";
import { isUndecided, type Proposal } from "./store";

/** The first and the last of them. */
export type DaysOff = { first_day: string; last_day: string };

/** Whoever has a card about a public holiday is asked about those of its meetings that fall on these days. */
export function fitHolidayCards({ accounts, events, proposals }: World, holiday: string, days: DaysOff) {
  for (const { id } of accounts.all()) {
    for (const card of proposals.all(id)) {
      const isOpen = isUndecided(card) || card.state === "expired";
      if (isOpen && card.inner.holiday === holiday) proposals.put(id, fitted(card, days, events.all(id)));
    }
  }
}

function fitted(card: Proposal, days: DaysOff, events: CalendarEvent[]): Proposal {
  const { spared, ...plan } = planSchema.parse(card.evidence.holiday);
  const isOff = (moment: string) =>
    moment.slice(0, 10) >= days.first_day && moment.slice(0, 10) <= days.last_day;
  const isAsked = ({ state, start }: Meeting) => state !== "pending" || isOff(start);

  const known = [...plan.meetings, ...spared].toSorted((one, other) => one.start.localeCompare(other.start));
  const meetings = known
    .filter(isAsked)
    .map((meeting) => (isOff(meeting.move_to?.start ?? "") ? movedBehind(meeting, days, events) : meeting));
  return {
    ...card,
    title: holidayTitle(meetings.length, plan.name),
    state: meetings.length > 0 ? "new" : "expired",
    evidence: {
      ...card.evidence,
      holiday: { ...plan, ...days, meetings, spared: known.filter((one) => !isAsked(one)) },
    },
  };
}

/** The time that was suggested is off as well: the meeting keeps its hour on the next day of work. */
function movedBehind(meeting: Meeting, { last_day }: DaysOff, events: CalendarEvent[]): Meeting {
  if (!meeting.move_to) return meeting;
  const day = nextWorkday(last_day);
  const start = day + meeting.move_to.start.slice(10);
  const end = day + meeting.move_to.end.slice(10);
  const isFree = !events.some(
    (event) => Date.parse(event.start) < Date.parse(end) && Date.parse(event.end) > Date.parse(start),
  );
  return { ...meeting, move_to: { start, end, free: isFree } };
}
