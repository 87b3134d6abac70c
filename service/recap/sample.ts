/*
 * Builds twelve months of recaps for one sample account, counted back from today so that they fit
 * whatever day the clock shows. A table gives the counts of each month, and a shared list names a
 * few things behind them. For each row the builder works out the month, cuts the named things to
 * the count and gives them days within that month. Tips, the joining day and the month without a
 * story are tied to rows by how many months back they lie.
 */
import type { Clock } from "~/service/core/clock";
import { daysAfter } from "~/service/core/days";
import { idOf } from "~/service/core/ids";
import { mailId } from "~/service/proposals/sample/links";
import { cast, projects } from "~/service/sample/cast";
import { type LineId, lineIds, monthsBefore, type RecapItem, type RecapMonth } from "./month";

/**
 * A name missing from the cast or the projects would break the titles below, which are put
 * together from them.
 */
const { elena, joseph, lina, maya, omar, power, samir, tower } = cast;
const { kitchen, marinaFlat, warehouse } = projects;

/** Of each month so many back: the figures in the order of the lines. */
// biome-ignore format: reads best as a table
const figures: readonly [back: number, ...counts: number[]][] = [
  [11,   6,   21,  2,   3,  410,   180,   50],
  [10,  18,   74,  5,  11, 1120,   960,  305],
  [9,    0,    0,  0,   0,    0,     0,    0],
  [8,    2,    4,  1,   1,    9,     0,    0],
  [7,   24,   96,  4,  14, 1010,  1240,  480],
  [6,   31,  142,  6,  19, 1190,  1505,  610],
  [5,  312, 1240, 28, 206, 6210,  5030, 1240],
  [4,   47,  201,  9,  30, 1530,  1904,  722],
  [3,   11,   52,  3,   6,  640,   410,  190],
  [2,   36,  155,  7,  27, 1340,  1760,  706],
  [1,   42,  186,  7,  23, 1472,  2035,  811],
  [0,   19,   88,  3,  10,  702,   951,  388],
];

/**
 * The oldest row of the table. Only that month gets a joining day, which the recap reports as a
 * partial month.
 */
const joinedMonthsAgo = 11;
/** She was away for most of that month. */
const monthWithoutStory = 3;

/**
 * Keyed by months back; a month without an entry has no tip.
 */
const tips: Readonly<Record<number, RecapMonth["tip"]>> = {
  10: { setting: "proactive_level_renewals", category: "renewals", dismissed: 3 },
  5: { setting: "proactive_level_explained", category: null, dismissed: 148 },
  1: { setting: "proactive_level_follow_ups", category: "follow_ups", dismissed: 12 },
};

/**
 * Only the title is required. Whatever else is given replaces the defaults that are filled in for
 * each item.
 */
type Thing = Partial<RecapItem> & Pick<RecapItem, "title">;

/**
 * The identifier comes from the subject, so a title that is worded differently must bring the
 * mail's subject along.
 */
const mail = (title: string, subject = title): Thing => ({ type: "mail", title, id: mailId(subject) });

/** What a month's figures name. There is more behind most of them. */
const things: Partial<Record<LineId, Thing[]>> = {
  acted_on: [
    { title: `The permit for ${warehouse.name}` },
    { title: `Tiles for the ${kitchen.name}` },
    { title: "The height of the island" },
    { title: `Handover list for ${elena.name}` },
    { title: "Coffee with Dalia Mourad" },
  ],
  done_for_you: [
    { title: "Compared the quotes of three joiners" },
    { title: `Asked when the ${marinaFlat.name} is handed over` },
    { title: `Asked ${joseph.name} about the plotter` },
    { title: `Translated the list for ${elena.name}` },
    { title: `Moved the week with ${lina.name}` },
  ],
  deadlines_caught: [
    { title: "Studio, water and power", amount: 1284.5 },
    mail("The second stair"),
    { title: `${tower.name}, invoice 0412`, amount: 3180 },
    mail(`Invoice 2026-31, ${warehouse.name}`),
    mail("Class 4B: an evening for parents"),
  ],
  replies_chased: [
    mail(`${samir.name}: Quote 2231`, `Quote 2231, ${kitchen.name}`),
    mail(`${omar.name}: Lighting plan`, "Lighting plan"),
    mail("Worktop 2,400 x 900"),
    mail("No lift before February"),
    // Deleted since.
    { type: "mail", title: `${power.name}: the meter of unit 22`, id: "" },
  ],
};

/** What was noticed last month falls due in the weeks to come. */
const lastDeadlines = ({ date }: Clock): Thing[] => [
  { type: "renewal", kind: "car_registration", title: "Car registration", amount: 420, due: date(7) },
  { ...mail(`Building permit, ${warehouse.name}`, `Permit 88-1204, ${warehouse.name}`), due: date(2) },
  { ...mail(`Tiles for the ${kitchen.name}`), due: date(5) },
  { type: "renewal", kind: "car_insurance", title: "Car insurance", amount: 2150, due: date(16) },
  { type: "renewal", kind: "trade_licence", title: "Trade licence", due: date(30) },
];

/** The year that Maya has had: busy months and quiet ones, and one in which nothing happened. */
export function sampleRecaps(clock: Clock) {
  // Read once, so that all months are counted from the same day.
  const today = clock.date(clock.daysOn());
  const dayOf = (month: string, day: number) => `${month}-${String(day).padStart(2, "0")}`;

  // Turns named things into full items, the latest first.
  function itemsOf(month: string, line: LineId, named: Thing[]): RecapItem[] {
    // In the running month nothing may lie after today, so its items count back from today's date.
    // Other months count from the 27th, a day that each month has.
    const lastDay = today.startsWith(month) ? Number(today.slice(8)) : 27;
    return named.map(({ title, ...thing }, index) => {
      // Items lie two days apart: on the 14th, five of them get the days 14, 12, 10, 8 and 6.
      // Early in a month they stop at the first, so on the 3rd the days are 3, 1 and 1.
      const day = Math.max(1, lastDay - 2 * index);
      // The thing is spread last, so its own type, identifier, amount or due date wins over the
      // defaults. The identifier is made from month, line and place, which keeps the items of a
      // month apart.
      return {
        type: "card",
        id: idOf("recap", month, line, String(index)),
        kind: "",
        amount: null,
        due: line === "deadlines_caught" ? daysAfter(dayOf(month, day), 9) : null,
        at: `${dayOf(month, day)}T09:15:00+04:00`,
        title,
        ...thing,
      };
    });
  }

  // Any other account gets an empty list, which the routes answer with 404.
  return (accountId: string): RecapMonth[] =>
    accountId === maya.id
      ? figures.map(([back, ...row]) => {
          // On 2026-10-14 the row 0 becomes "2026-10" and the row 11 "2025-11".
          const id = monthsBefore(today, back);
          // Only the last month gets the deadlines that are still to come. For the others the
          // condition is false, and spreading false adds nothing.
          const known = { ...things, ...(back === 1 && { deadlines_caught: lastDeadlines(clock) }) };
          // Earlier months were opened on the second of the month that followed. The last month
          // and the running one are left unopened, so the last one is still announced by the
          // banner.
          const opened = back > 1 ? `${monthsBefore(today, back - 1)}-02T08:30:00.000Z` : null;
          // A story needs at least one figure above zero, so the empty month nine back has none,
          // just as the one that is excepted by name.
          return {
            id,
            lines: lineIds.map((line, place) => {
              // The place in the row must match the place in the list of lines; reordering either
              // would put figures under the wrong line.
              const count = row[place] ?? 0;
              // No more things are named than were counted: with a count of 2 only the first two
              // of five remain, and with 0 none. With 7 deadlines and five names, the client is
              // told of 2 more. Lines of what was read name nothing.
              return { id: line, count, items: itemsOf(id, line, (known[line] ?? []).slice(0, count)) };
            }),
            tip: tips[back] ?? null,
            joinedOn: back === joinedMonthsAgo ? dayOf(id, 17) : null,
            hasStory: back !== monthWithoutStory && row.some((count) => count > 0),
            opened_at: opened,
            dismissed_at: null,
            tip_kept_at: null,
          };
        })
      : [];
}
