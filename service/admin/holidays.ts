/*
 * Reckons when public holidays fall, lets staff announce other days for them, and keeps the
 * holiday cards in step. `createHolidays` works out a fixed list for two years and holds
 * announcements in a map beside it, under the key from `holidayKey`; each row is put together from
 * both when it is asked for. The routes find the holiday first, then change the map, then have the
 * cards fitted to the days that now apply, and last write the audit entry.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { Clock } from "~/service/core/clock";
import { daysAfter, daysBetween } from "~/service/core/days";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import { type DaysOff, fitHolidayCards } from "~/service/proposals/holiday-days";
import { holidayKey } from "~/service/proposals/holiday-names";
import { cast } from "~/service/sample/cast";
import type { World } from "~/service/world";
import { adminPath } from "./staff";

/** Where each begins, as month and day: of the Islamic calendar where the moon sets it. */
// biome-ignore format: reads best as a table
const publicHolidays = [
  { holiday: "new_year", islamic: false, begins: "1/1", days: 1 },
  { holiday: "eid_al_fitr", islamic: true, begins: "10/1", days: 3 },
  { holiday: "arafat_day", islamic: true, begins: "12/9", days: 1 },
  { holiday: "eid_al_adha", islamic: true, begins: "12/10", days: 3 },
  { holiday: "hijri_new_year", islamic: true, begins: "1/1", days: 1 },
  { holiday: "prophets_birthday", islamic: true, begins: "3/12", days: 1 },
  { holiday: "commemoration_day", islamic: false, begins: "12/1", days: 1 },
  { holiday: "national_day", islamic: false, begins: "12/2", days: 2 },
];

/**
 * The days as staff entered them, with who did so and when. `note` may be null, but is always
 * there.
 */
type Announcement = DaysOff & { note: string | null; by: string; at: string };

/** In days: how long one may be, and how far from the expected days. */
const most = { length: 10, distance: 30 };

/**
 * Days are read as midnight UTC, so the formatter has to use UTC too; in a zone west of it, each
 * would be named after the day before.
 */
const islamicDate = new Intl.DateTimeFormat("en-u-ca-islamic-umalqura-nu-latn", {
  timeZone: "UTC",
  month: "numeric",
  day: "numeric",
});

/**
 * Walks through the year from 1 January until a day's name in the right calendar equals `begins`,
 * and takes the first hit. For Eid al-Fitr in 2027 it looks for "10/1" and stops at 9 March; three
 * days make the last one 11 March, hence the `days - 1`.
 */
function expectedDays(year: number, { islamic, begins, days }: (typeof publicHolidays)[number]): DaysOff {
  // Names a day as month and day without leading zeros. `begins` must be written the same way:
  // "03/12" would match no day, and the loop below relies on finding one.
  const nameOf = (day: string) => {
    const date = new Date(day);
    return islamic
      ? islamicDate.format(date).split(" ")[0]
      : `${date.getUTCMonth() + 1}/${date.getUTCDate()}`;
  };
  let first_day = `${year}-01-01`;
  while (nameOf(first_day) !== begins) first_day = daysAfter(first_day, 1);
  return { first_day, last_day: daysAfter(first_day, days - 1) };
}

/** The public holidays of this year and the next, with the days off as reckoned and as announced. */
export function createHolidays(clock: Clock) {
  const today = () => clock.date(clock.daysOn());
  // The year is read once, so the list stays as it was made, while `today` asks the clock at each
  // call.
  const thisYear = Number(today().slice(0, 4));
  const expected = [thisYear, thisYear + 1].flatMap((year) =>
    publicHolidays.map((one) => ({
      holiday: one.holiday,
      year,
      islamic: one.islamic,
      expected: expectedDays(year, one),
    })),
  );
  type Holiday = (typeof expected)[number];

  // Holidays that began before today start out with a sample announcement; the later ones have
  // none.
  const announced = new Map<string, Announcement>(
    expected
      .filter(({ expected }) => expected.first_day < today())
      .map((one) => [holidayKey(one), sampleAnnouncement(one)]),
  );

  /** Meetings are looked at two weeks ahead, and at once where the days off have changed. */
  function isChecking({ first_day, last_day }: DaysOff, changed: boolean) {
    // A holiday counts until its last day is over; ISO dates compare correctly as strings. On 14
    // October, National Day on 2 December is 49 days off: too far for the usual 14, but within the
    // 60 that apply once its days have changed.
    return last_day >= today() && daysBetween(today(), first_day) <= (changed ? 60 : 14);
  }

  function rowOf(one: Holiday) {
    // Without an announcement the defaults give null for note, author and time, and `days` is left
    // empty. That is why `first_day` is looked for in it to tell whether anything was confirmed.
    const { note = null, by = null, at = null, ...days } = announced.get(holidayKey(one)) ?? {};
    const confirmed = "first_day" in days ? days : null;
    // Announcing exactly the reckoned days confirms them but is no change.
    const changed =
      confirmed !== null &&
      (confirmed.first_day !== one.expected.first_day || confirmed.last_day !== one.expected.last_day);
    return {
      ...one,
      confirmed,
      changed,
      checking: isChecking(confirmed ?? one.expected, changed),
      confirmed_by: by,
      confirmed_at: at,
      note,
    };
  }

  return {
    // Sorted by the reckoned days, so a row keeps its place when other days are announced.
    // `toSorted` makes a copy and leaves `expected` as it is.
    all: () =>
      expected
        .toSorted((one, other) => one.expected.first_day.localeCompare(other.expected.first_day))
        .map(rowOf),
    // Tells a name that doesn't exist from a year outside the list, with a code for each. The year
    // is compared as text, just as it stands in the path.
    find(holiday: string, year: string): Holiday {
      if (!publicHolidays.some((one) => one.holiday === holiday)) {
        throw new Refusal(404, { code: "holiday_unknown" });
      }
      const found = expected.find((one) => one.holiday === holiday && String(one.year) === year);
      if (!found) throw new Refusal(404, { code: "holiday_year_unknown" });
      return found;
    },
    announce(one: Holiday, { first_day, last_day }: DaysOff, note: string | null, by: Account) {
      // Has to come first: with the days swapped the difference is negative, and would pass the
      // check of the length.
      if (last_day < first_day) throw new Refusal(422, { code: "holiday_dates_order" });
      // The difference is one less than the number of days: the 1st to the 10th gives 9 and
      // passes, the 1st to the 11th gives 10 and is refused.
      if (daysBetween(first_day, last_day) >= most.length)
        throw new Refusal(422, { code: "holiday_dates_span" });
      // Both ends are measured, each against its own reckoned day. Thirty days off is still
      // accepted, 31 is not.
      const isFar =
        Math.abs(daysBetween(one.expected.first_day, first_day)) > most.distance ||
        Math.abs(daysBetween(one.expected.last_day, last_day)) > most.distance;
      if (isFar) throw new Refusal(422, { code: "holiday_dates_far" });
      const at = new Date(clock.now()).toISOString();
      // Replaces an earlier announcement for the same holiday and year. As the checks above throw,
      // a refused one leaves the earlier one standing.
      announced.set(holidayKey(one), { first_day, last_day, note, by: by.email, at });
      return rowOf(one);
    },
    withdraw(one: Holiday) {
      announced.delete(holidayKey(one));
      return rowOf(one);
    },
  };

  /** What was entered a few days ahead. The feast of the spring came a day later than reckoned. */
  function sampleAnnouncement({ holiday, expected: { first_day, last_day } }: Holiday): Announcement {
    const late = holiday === "eid_al_fitr" ? 1 : 0;
    // The entry is dated four days before the announced first day in both cases: with `late` at 1
    // it is three days before the reckoned day, which is itself a day earlier.
    return {
      first_day: daysAfter(first_day, late),
      last_day: daysAfter(last_day, late),
      note: "WAM",
      by: (late ? cast.jonas : cast.amina).email,
      at: `${daysAfter(first_day, late - 4)}T09:10:00.000Z`,
    };
  }
}

const announcement = z.strictObject({
  first_day: z.iso.date(),
  last_day: z.iso.date(),
  note: z.string().trim().min(1).max(300).nullable(),
});

export function holidayRoutes(world: World) {
  const { audit, holidays } = world;
  const routes = new Hono<SignedInEnv>().basePath(`${adminPath}/holidays`);

  routes.get("/", (c) => c.json(holidays.all()));

  routes.put("/:holiday/:year", async (c) => {
    // Looked up before the body is read, so an unknown holiday gets its 404 whatever was sent.
    const one = holidays.find(c.req.param("holiday"), c.req.param("year"));
    const { note, ...days } = await readBody(c, announcement);
    const row = holidays.announce(one, days, note, c.var.user);
    // Comes after `announce`, which throws on days it doesn't accept, so refused days never reach
    // the cards.
    fitHolidayCards(world, holidayKey(row), days);
    audit.note(c.var.user, { action: "holiday.confirm", target: holidayKey(row), detail: days });
    return c.json(row);
  });

  routes.delete("/:holiday/:year", (c) => {
    const row = holidays.withdraw(holidays.find(c.req.param("holiday"), c.req.param("year")));
    // With the announcement gone the reckoned days apply again, so the cards are fitted to those.
    fitHolidayCards(world, holidayKey(row), row.expected);
    audit.note(c.var.user, { action: "holiday.withdraw", target: holidayKey(row) });
    return c.json(row);
  });

  return routes;
}
