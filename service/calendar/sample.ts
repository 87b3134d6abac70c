/*
 * Builds the sample calendar of an account, placed by day offsets from the clock and not by fixed
 * dates. Hand-written tables cover the near days and the Lisbon trip, while weekly meetings and a
 * rotating set of usual ones fill half a year each way; these lists are worked out once, when the
 * module loads. sampleEvents takes a clock and gives a function that picks the entries an account
 * is invited to, turns offsets into times and chooses the calendar for each.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, type Person, places, projects } from "~/service/sample/cast";
import { nationalDay } from "~/service/sample/national-day";
import { type CalendarEvent, type OutsideCalendar, plainEvent } from "./event";

const { maya, lina, omar, tariq } = cast;
const { warehouse, marinaFlat, lisbon } = projects;

/** Maya keeps the studio's meetings apart from her own. */
function connectedCalendars(accountId: string): readonly OutsideCalendar[] {
  // Decides in which calendar an event is shown: Maya has both, Lina and Omar have only Google,
  // and other accounts have none.
  if (accountId === maya.id) return ["google", "outlook"];
  return [lina.id, omar.id].includes(accountId) ? ["google"] : [];
}

/**
 * Title and day together identify an event, so one title must not stand twice on the same day.
 * "Pilates" on day -2 and on day 0 are two events.
 */
export const sampleEventId = (title: string, day: number) => idOf("event", title, String(day));

/**
 * Without `people` an event is Maya's alone. A list replaces that default, so Maya must be named
 * too where she takes part. "Lina's birthday" names Maya and Omar, and Lina does not get it.
 */
type Details = Partial<CalendarEvent> & { people?: Person[] };
/** One that ends before it begins ends on the next day. */
type Meeting = [day: number, from: string, to: string, title: string, details?: Details];

const studio: Details = { provider: "outlook", people: [maya, lina], location: places.studio };
const own: Details = { provider: "orvik", orvik_item: "event" };
/** What ORVIK has put into a calendar outside. */
const copy: Details = { provider: "google", inner: { isCopy: true } };
const reminder: Details = { provider: "orvik", orvik_item: "reminder" };
const atWarehouse: Details = { provider: "outlook", people: [maya, omar, lina], location: warehouse.place };
const atKitchen: Details = { provider: "outlook", category: "meeting", location: places.kitchen };
const atJoinery: Details = { provider: "outlook", category: "meeting", location: places.joinery };
const atDesk: Details = { provider: "outlook", category: "work" };
const studioRoom = "https://meet.haddad-saab.example/studio";

// biome-ignore format: reads best as a table
const meetings: Meeting[] = [
  [-14, "09:00", "10:30", "Permit office", { category: "meeting", people: [maya, omar] }],
  [-13, "09:00", "12:00", "Survey", { ...atWarehouse, category: "work" }],
  [-13, "13:00", "14:00", "Lunch with Lina", { people: [maya, lina] }],
  [-12, "10:00", "10:30", "Call Lina", { people: [maya, lina], meeting_url: studioRoom }],
  [-11, "20:00", "22:30", "Cinema"],
  [-9, "11:00", "12:30", "Material library", atDesk],
  [-8, "10:00", "11:30", "Three joiners", atDesk],
  [-8, "16:00", "16:15", "Answer Rita", reminder],
  [-7, "10:00", "11:30", "Mrs Nasser, first plan", atKitchen],
  [-7, "13:00", "14:00", "Team lunch", { people: [maya, lina] }],
  [-6, "09:30", "11:00", "Marina snags", { ...atDesk, location: places.marinaFlat }],
  [-6, "16:00", "16:15", "Send invoice", reminder],
  [-3, "10:00", "11:30", `Walk, ${warehouse.name}`, atWarehouse],
  [-2, "10:30", "12:30", "Elevations", atDesk],
  [-2, "13:00", "14:00", "Team lunch", { people: [maya, lina] }],
  [-2, "15:00", "16:30", "Lighting plan", atDesk],
  [-1, "08:30", "09:15", "Dentist"],
  [-1, "10:00", "12:00", "Mrs Nasser", atKitchen],
  [-1, "14:00", "15:00", "Samir", atJoinery],
  [-1, "14:30", "16:00", "Stairs", atDesk],
  [-1, "17:30", "18:30", "School evening"],

  [0, "08:15", "08:45", "Coffee with Lina", { people: [maya, lina], location: "The corner, Al Jaddaf" }],
  [0, "09:15", "10:45", "Joinery quotes", { ...own, category: "work" }],
  [0, "11:30", "12:30", `Site visit, ${warehouse.name}`, { ...atWarehouse, category: "meeting" }],
  [0, "14:00", "14:45", "Call Rita", { inner: { zone: "Europe/Lisbon" }, meeting_url: "https://meet.example.org/rita" }],
  [0, "15:00", "16:00", "Oak samples", atJoinery],
  [0, "17:00", "17:15", "Pay invoice 0412", reminder],
  [1, "09:00", "10:00", "Call Teak & Co.", { ...atDesk, category: "meeting" }],
  [1, "11:00", "13:00", "Nasser kitchen plan", atDesk],
  [1, "15:00", "16:00", "Mrs Nasser, worktop", atKitchen],
  [1, marinaFlat.handover.time, "17:00", "Handover, Marina flat", { ...studio, category: "meeting", location: places.marinaFlat }],
  [1, "19:00", "22:00", "Dinner for Omar", { people: [maya, omar, lina], location: "By the creek" }],
  [2, "09:30", "11:00", "Tiles", { people: [maya, omar], location: "Deira" }],
  [2, "10:30", "11:30", "Report", atDesk],
  [2, "17:00", "18:15", "Flight to Muscat", copy],
  [3, "10:00", "12:00", "Harbour walk", { category: "personal" }],
  [3, "13:00", "14:00", "Lunch, Mutrah", copy],
  [3, "21:30", "01:00", "Turtles, Ras al Jinz", { category: "travel" }],
  [4, "09:00", "10:00", "Morning swim", { category: "health" }],
  [4, "16:30", "17:45", "Flight to Dubai", copy],

  [5, "11:00", "12:30", "First tiles", { ...atKitchen, category: "work" }],
  [5, "14:00", "16:00", "Stair drawings", atDesk],
  [6, "10:00", "10:30", "Call Al Noor", atDesk],
  [6, "12:00", "13:00", "Pendants, Tariq", { ...atDesk, location: tariq.role }],
  [7, "10:00", "11:30", "Choose the worktop", atKitchen],
  [7, "16:00", "16:15", "Order samples", reminder],
  [8, "09:30", "11:00", "Measurements", { ...atDesk, location: places.kitchen }],
  [8, "13:00", "14:00", "Lunch with Lina", { people: [maya, lina] }],
  [8, "15:00", "16:00", "Kilns, Khalid", { ...atWarehouse, category: "meeting" }],
  [10, "21:00", "00:00", "Concert by the creek", copy],
  [13, "10:00", "11:30", "Permit hearing", { ...atWarehouse, category: "meeting" }],
  [13, "16:00", "16:45", "Doctor"],
  [14, "11:00", "12:00", "Lisbon hotels", { ...own, category: "travel" }],

  [lisbon.fromDay, "08:10", "13:20", "Flight to Lisbon", copy],
  [43, "14:00", "16:00", "Joana's kiln", { inner: { zone: "Europe/Lisbon" }, category: "work" }],
  [lisbon.toDay, "17:30", "01:45", "Flight to Dubai"],
];

/**
 * `days` counts the first day too, and the event's end is the day after the last: Muscat starts on
 * 2 with 3 days, covers 2, 3 and 4, and ends at day 5.
 */
type WholeDays = [day: number, days: number, title: string, details?: Details];

/**
 * Lisbon's length adds one because the days of both flights belong to the stay.
 */
const wholeDays: WholeDays[] = [
  [-4, 1, "Lina's birthday", { people: [maya, omar] }],
  [1, 1, "Omar's birthday", { people: [maya, lina] }],
  [2, 1, "Permit drawings due", { ...studio, category: "work" }],
  [2, 3, "Muscat", { category: "travel" }],
  [7, 1, "Register Karim's car", reminder],
  [lisbon.fromDay, lisbon.toDay - lisbon.fromDay + 1, "Lisbon", { category: "travel" }],
];

/** What comes back every seven days, by its day in the first week. */
const weekly: Meeting[] = [
  [-2, "09:00", "10:00", "Studio weekly", { ...studio, meeting_url: studioRoom }],
  [-2, "18:00", "19:00", "Pilates", { location: "The slow room" }],
  [0, "18:00", "19:00", "Pilates", { location: "The slow room" }],
  [2, "13:00", "14:30", "Family lunch", { category: "personal", location: places.home }],
];
const weeks = 26;

/** What fills the days that nobody remembers in detail. */
const usual: [from: string, to: string, title: string, details?: Details][] = [
  ["09:00", "11:00", "Elevations", atDesk],
  ["13:00", "14:00", "Team lunch", { people: [maya, lina] }],
  ["14:30", "15:30", "Samples", { ...atDesk, category: "other" }],
  ["10:00", "11:30", "Site walk", atWarehouse],
  ["16:00", "16:30", "Invoices", reminder],
  ["11:00", "12:00", "Call Samir", atDesk],
  ["08:15", "09:00", "Coffee with Lina", { people: [maya, lina] }],
  ["15:00", "17:00", "Drawings", atDesk],
  ["17:30", "18:30", "Noor's match", { category: "personal" }],
  ["12:00", "13:00", "Client visit", { ...studio, category: "meeting" }],
  ["19:30", "21:30", "Dinner, Karim"],
];

/**
 * Both flight days count as away, so nothing routine stands on them.
 */
const isAway = (day: number) => day >= lisbon.fromDay && day <= lisbon.toDay;
/** Counted from the first day, all sample weeks begin with the same one; its fourth and fifth day are the weekend. */
const isWeekend = (day: number) => [3, 4].includes(((day % 7) + 7) % 7);

/**
 * Makes 53 weeks, from 26 before the first one to 26 after it. At index 0 the shift is -182, so a
 * meeting of day -2 falls on -184.
 */
const everyWeek = Array.from({ length: 2 * weeks + 1 }, (_, index) =>
  weekly.map(([day, ...meeting]): Meeting => [day + 7 * (index - weeks), ...meeting]),
).flat();

/**
 * Runs from day -182 to 181. Days within 14 of day 0 are left to the hand-written tables, and
 * weekends are skipped. Day -17 is one: its remainder by 7 is -3, and adding 7 gives 4.
 */
const usualDays = Array.from({ length: 14 * weeks }, (_, index) => index - 7 * weeks).filter(
  (day) => Math.abs(day) > 14 && !isWeekend(day),
);
/**
 * Gives each of these days three neighbouring entries of the eleven, wrapping at the end. On day
 * 15 the offset is 45, so entries 10, 0 and 1 leave the remainders 0, 1 and 2: the dinner, the
 * elevations and the team lunch. The absolute value keeps remainders from going negative, and day
 * -15 gets the same three.
 */
const usualMeetings = usualDays.flatMap((day) =>
  usual
    .filter((_, index) => (index + Math.abs(day) * 3) % usual.length < 3)
    .map((meeting): Meeting => [day, ...meeting]),
);

/**
 * Only the routine is dropped on the Lisbon days. The hand-written meetings stay, or the flights
 * would vanish with it.
 */
const timed = [...meetings, ...[...everyWeek, ...usualMeetings].filter(([day]) => !isAway(day))];

const pages: Record<OutsideCalendar, string> = {
  google: "https://calendar.google.com/calendar/event?eid=",
  outlook: "https://outlook.office.com/calendar/item/",
};

/** Gives each account the events that its person is part of. */
export const sampleEvents =
  (clock: Clock) =>
  (accountId: string): CalendarEvent[] => {
    const connected = connectedCalendars(accountId);
    const isInvited = (details?: Details) => (details?.people ?? [maya]).some(({ id }) => id === accountId);

    // Takes `people` out of the details so that the table's guest list does not end up on the
    // event.
    function eventOf(
      times: Pick<CalendarEvent, "id" | "title" | "start" | "end" | "all_day">,
      { people: _, ...details }: Details = {},
    ): CalendarEvent {
      const { provider = "google" } = details;
      // `times` comes last, so no detail can change the id, title, start or end.
      const event = { ...plainEvent, ...details, ...times };
      // ORVIK's own events skip the choice of a calendar below and get no link here.
      if (provider === "orvik") return { ...event, provider };
      // A shared event moves to Google where its calendar is not connected: the studio's weekly
      // meeting is in Outlook for Maya and in Google for Lina. An account with no connection gets
      // Google as well.
      const calendar = connected.includes(provider) ? provider : "google";
      return { ...event, provider: calendar, link: pages[calendar] + times.id };
    }

    const { photographs, weekly: linasWeek, fair } = nationalDay(clock);
    // Times are compared as text, which needs two digits for the hour. "21:30" to "01:00" ends on
    // the next day, and so would two equal times. The national day's meetings go to Maya alone;
    // the people named in `studio` have no say in that.
    return [
      ...wholeDays
        .filter(([, , , details]) => isInvited(details))
        .map(([day, days, title, details]) =>
          eventOf(
            {
              id: sampleEventId(title, day),
              title,
              start: clock.date(day),
              end: clock.date(day + days),
              all_day: true,
            },
            details,
          ),
        ),
      ...timed
        .filter(([, , , , details]) => isInvited(details))
        .map(([day, from, to, title, details]) =>
          eventOf(
            {
              id: sampleEventId(title, day),
              title,
              start: clock.at(day, from),
              end: clock.at(to > from ? day : day + 1, to),
              all_day: false,
            },
            details,
          ),
        ),
      ...(accountId === maya.id ? [photographs, linasWeek, fair] : []).map((meeting) =>
        eventOf({ ...meeting, all_day: false }, studio),
      ),
    ];
  };
