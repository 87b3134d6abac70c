/*
 * Holds the written briefs of one sample account and dates them relative to the service's clock.
 * The daily and weekly texts and last evening's wrap-up are functions of a stage, which joins the
 * names of days to the clock they come from, so nothing is fixed to a calendar date. sampleBriefs
 * builds that stage once and returns a lookup by account id, which wraps each text with an id and
 * a time of creation. Names, places and projects come from the shared cast, while many times and
 * counts are plain text that has to be kept consistent by hand.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cardId, mailId } from "~/service/proposals/sample/links";
import { towerInvoice } from "~/service/proposals/sample/papers";
import { seatsPromise } from "~/service/proposals/sample/promises";
import { monthsBefore } from "~/service/recap/month";
import { cast, type Person, places, projects } from "~/service/sample/cast";
import { createDayNames, type DayNames } from "~/service/sample/day-names";
import { taskIdOf } from "~/service/tasks/store";
import type { Brief, BriefContent } from "./brief";

const { elena, joana, joseph, khalid, lina, maya, omar, permits, power, reem, rita, samir, teak, tower } =
  cast;
const { kitchen, warehouse, marinaFlat } = projects;

/**
 * The day names and the clock have to belong together: a text mixes weekday(2) with clock.date(7),
 * and with two different clocks its weekdays and its dates would drift apart.
 */
type Stage = DayNames & { clock: Clock };

/** What Maya's morning brief and her weekly digest say. */
export const mayasBriefs = {
  // Offsets count days from the clock's today, so the power bill at -2 is overdue and invoice 0412
  // at 0 is due, which the reminder at 17:00 repeats. The remarks are written out, not calculated,
  // so moving an event means rewording them. For the site visit, leaving at 10:50 and travelling
  // 35 minutes arrives at 11:25, five minutes early. The call ends at 14:45 and the samples start
  // at 15:00, so "twenty minutes short" stands for a way of 35 minutes. The days_left of a renewal
  // must equal the offset in its expires_on.
  daily: ({ clock, date, weekday }: Stage) => ({
    kind: "daily" as const,
    greeting: "Good morning, Maya",
    summary: "A site visit before lunch, and Samir holds the oak until noon.",
    last_month: { month: monthsBefore(clock.date(0), 1) },
    weather: {
      place: "Dubai",
      high_c: 35,
      low_c: 26,
      condition: "Sunny",
      advice: ["Bring water for the site visit"],
    },
    prayer: { city: "Dubai", times: "05:04 · 12:08 · 15:26 · 17:55 · 19:09" },
    agenda: [
      { id: "coffee", time: "08:15", title: `Coffee with ${lina.name}` },
      { id: "quotes", time: "09:15", end: "10:45", title: "Joinery quotes", location: places.studio },
      {
        id: "site-visit",
        time: "11:30",
        end: "12:30",
        title: "Site visit",
        location: places.warehouse,
        prep: "Leave at 10:50, the way takes 35 minutes.",
      },
      { id: "rita", time: "14:00", end: "14:45", title: "Call Rita" },
      {
        id: "workshop",
        time: "15:00",
        title: "Oak samples",
        location: places.joinery,
        conflict: "Twenty minutes short after the call at two",
      },
      { id: "pay", time: "17:00", title: "Pay invoice 0412", reminder: true },
      { id: "pilates", time: "18:00", end: "19:00", title: "Pilates", location: "The slow room" },
    ],
    mail: [
      {
        id: "quote",
        mail_id: mailId("Quote 2231, Nasser kitchen", 2),
        vip: true,
        important: true,
        sender: samir.name,
        subject: "Quote 2231, Nasser kitchen",
        why: "Wants the height of the island, and a yes",
      },
      {
        id: "permit",
        mail_id: mailId("Permit 88-1204, Warehouse 14", 1),
        important: true,
        sender: permits.name,
        subject: "Permit 88-1204, Warehouse 14",
        why: `Two drawings of the second stair by ${weekday(2)}`,
      },
      {
        id: "lift",
        mail_id: mailId(`Goods lift on ${date(2)}`, 1),
        sender: tower.name,
        subject: `Goods lift on ${date(2)}`,
        why: "Offers one o'clock",
      },
      {
        id: "oak",
        mail_id: mailId("Our offer and the oak samples", 1),
        sender: teak.name,
        subject: "Our offer and the oak samples",
      },
    ],
    chats: [
      chat(khalid, 1, "Rang this morning. An idea, nothing urgent", true),
      chat(rita, 1, "Means the wall that you'll take down", true),
      chat(samir, 1, undefined, true),
      chat(reem, 1, "Closed your kitchen window"),
    ],
    bills: [
      {
        id: "power",
        name: power.name,
        amount: 1284.5,
        status: "overdue",
        due: clock.date(-2),
        link: "https://water-power.example/pay",
      },
      { id: "0412", name: tower.name, amount: 3180, status: "due", due: clock.date(0) },
      {
        id: "tolls",
        name: "Road tolls",
        amount: 8,
        status: "low_balance",
        link: "https://tolls.example/top-up",
      },
    ],
    renewals: [
      {
        id: "parking",
        kind: "other",
        name: "Parking",
        label: "Bay 7, Dyers' Yard",
        days_left: -4,
        expires_on: clock.date(-4),
      },
      {
        id: "car",
        kind: "car_registration",
        name: "Car registration",
        days_left: 7,
        expires_on: clock.date(7),
      },
      {
        id: "licence",
        kind: "trade_licence",
        name: "Trade licence",
        days_left: 30,
        expires_on: clock.date(30),
        link: "https://licences.example/renew",
      },
    ],
    tasks: [`Send the lighting plan to ${omar.name}`, `Choose the grout for the ${kitchen.name}`],
    actions: [`Asked ${joseph.name} about the plotter`],
    done: ["Compared the quotes of three joiners", `Asked when the ${marinaFlat.name} is handed over`],
  }),

  // Offsets still count from the clock's today and not from the day of the digest, which
  // sampleBriefs sets at -2. The period from -9 to -3 is therefore the seven days that end just
  // before it: with today on Wednesday the 14th, it runs from Monday the 5th to Sunday the 11th,
  // and the digest comes on Monday the 12th. The focus names the handover as weekday(1) while the
  // agenda reads marinaFlat.handover.day, so the two agree only as long as that day is 1. The
  // stats are literals and aren't counted from the lists.
  weekly: ({ date, shortDate, weekday }: Stage) => ({
    kind: "weekly" as const,
    period: `${shortDate(-9)} to ${shortDate(-3)}`,
    greeting: "Your week, Maya",
    summary: `${warehouse.name} has its steel, and the ${kitchen.name} nearly has its joiner.`,
    stats: {
      tasks_done: 14,
      tasks_open: 5,
      awaiting: 2,
      meetings: 9,
      meeting_hours: 7,
      mail_from_people: 46,
    },
    focus: [
      `Two drawings of the second stair for ${warehouse.name}`,
      `The handover of the ${marinaFlat.name} on ${weekday(1)}`,
    ],
    highlights: [
      "The Nassers agree on dark oak, on one condition: green tiles",
      `${khalid.name} found a kiln by himself`,
    ],
    agenda: [
      { id: "weekly", day: weekday(-2), time: "09:00", title: `Week with ${lina.name}` },
      { id: "lighting", day: weekday(-2), time: "15:00", title: "Lighting plan" },
      { id: "visit", day: weekday(0), time: "11:30", title: "Site visit", location: places.warehouse },
      { id: "birthday", day: weekday(1), time: "", all_day: true, title: `${omar.name}'s birthday` },
      {
        id: "handover",
        day: weekday(marinaFlat.handover.day),
        time: marinaFlat.handover.time,
        title: `Handover of the ${marinaFlat.name}`,
        location: places.marinaFlat,
      },
    ],
    follow_ups: [`${elena.name} waits for the handover list`, `${joana.name} hasn't written for a month`],
    mail: [
      {
        id: "oak",
        mail_id: mailId("Our offer and the oak samples"),
        sender: teak.name,
        subject: "Our offer and the oak samples",
        why: `Fitted on ${date(41)}, which is late`,
      },
    ],
    tasks: [`Choose the worktop for the ${kitchen.name}`],
    bills: [{ id: "0412", name: tower.name, amount: 3180, status: "due" }],
  }),
};

/**
 * Turns a person of the cast into a chat entry, with the person's chats value as its source.
 * Because vip comes last, a chat without a reason must pass undefined to reach it: chat(samir, 1,
 * undefined, true) gives unread 1, no why and vip true, whereas Reem's entry leaves vip out and
 * gets false.
 */
function chat({ chatId, name, chats }: Person, unread: number, why?: string, vip = false) {
  return { id: chatId, title: name, source: chats, unread, why, vip };
}

/**
 * The summary's numbers are written by hand and match the lists: one invoice and two mapped titles
 * make three open tasks, beside one promise. The invoice's id goes through its card, while the
 * other two ids are made from their titles, so rewording a title also changes what its id is made
 * from. "Tomorrow" is seen from day -1, hence it is the coffee at 08:15 that opens the daily
 * agenda. Leaving at 07:50 with 20 minutes of travel arrives at 08:10.
 */
const lastWrapup = ({ clock }: Stage): BriefContent => ({
  kind: "wrapup",
  summary: "Three things are still open, and so is a promise.",
  date: clock.date(-1),
  done_today: [
    { title: "Has the steel come?", areas: ["messengers"] },
    { title: `Translate the list for ${elena.name}`, areas: ["mail"] },
  ],
  open_tasks: [
    { id: taskIdOf(cardId("bill", towerInvoice)), title: "Pay invoice 0412", areas: ["mail"] },
    ...["Check in for the flight to Muscat", "Gather the invoices of the third quarter"].map((title) => ({
      id: idOf("task", title),
      title,
    })),
  ],
  promises: [{ id: cardId("commitment", seatsPromise), title: seatsPromise }],
  tomorrow: {
    time: "08:15",
    title: `Coffee with ${lina.name}`,
    location: "The corner, Al Jaddaf",
    leave_by: "07:50",
    travel_minutes: 20,
    prep: "She'll ask about the joinery quotes",
  },
});

/** What there is to say about the event that comes first on a day, by its title. */
export const mayasMornings: Readonly<Record<string, object>> = {
  [`Call ${teak.name}`]: { prep: "Lay the three oak samples side by side" },
};

/** The briefs that an account has got: this morning's, last evening's, and the one about last week. */
export function sampleBriefs(clock: Clock) {
  const stage = { ...createDayNames(clock), clock };
  // The id is made from the kind alone, which is enough while each kind occurs once. A second
  // weekly sample would need something more to tell the two apart.
  const brief = (day: number, time: string, content: BriefContent): Brief => ({
    id: idOf("brief", content.kind),
    created_at: clock.since(day, time),
    content,
  });
  // Listed from oldest to newest. Any other account gets an empty list, not an error, and the
  // texts are built anew on each call.
  return (accountId: string): Brief[] =>
    accountId === maya.id
      ? [
          brief(-2, "07:00", mayasBriefs.weekly(stage)),
          brief(-1, "19:30", lastWrapup(stage)),
          brief(0, "09:15", mayasBriefs.daily(stage)),
        ]
      : [];
}
