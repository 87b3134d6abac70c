/*
 * Counts proactive cards, of one account or of them all, over a span of days. The query becomes a
 * first and a last day number, these become a list of ISO weeks, and the cards within both are
 * labelled with their week. countsOf then does the same sums for the whole, for each kind and for
 * each week of a kind.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { dayMs } from "~/service/core/clock";
import { readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { type CountedCard, cardsOf, dismissReasons, outcomes } from "./counted-cards";
import { adminPath } from "./staff";

/**
 * Bounds the weeks that can be asked for and also the list of weeks that since and until lead to.
 */
const mostWeeks = 52;

const scorecardQuery = z
  .strictObject({
    weeks: z.coerce.number().int().min(1).max(mostWeeks),
    since: z.iso.date().optional(),
    until: z.iso.date().optional(),
    account_id: z.string().optional(),
  })
  .refine(({ since, until }) => !until || (since && since <= until), { path: ["until"] });

/** How proactive cards fare, kind by kind and week by week. */
export function scorecardRoutes(world: World) {
  const { accounts, clock } = world;
  const routes = new Hono<SignedInEnv>().basePath(`${adminPath}/proactive/scorecard`);

  // Noon is taken because noon UTC bears the same date in zones up to nearly twelve hours off,
  // while midnight UTC is still the day before in zones to the west.
  const numberOf = (date: string) => clock.dayOf(Date.parse(`${date}T12:00:00Z`));

  routes.get("/", (c) => {
    const { weeks: count, since, until, account_id } = readQuery(c, scorecardQuery);
    const last = until ? numberOf(until) : clock.daysOn();
    // Goes back to the Monday of the last day's week, then count - 1 weeks more. With a Wednesday
    // as last and 2 weeks, that is last - 2 - 7, so the running week is one of the two.
    const first = since ? numberOf(since) : last - weekdayOf(clock.date(last)) - 7 * (count - 1);
    // Of a longer time, the latest weeks.
    const weeks = weeksBetween(first, last).slice(-mostWeeks);

    // The filter by day can cut the first and the last week short. The filter by week drops the
    // cards of those weeks that slice has cut away.
    const cards = accounts
      .all()
      .filter(({ id }) => account_id === undefined || id === account_id)
      .flatMap((account) => cardsOf(world, account))
      .filter(({ day }) => day >= first && day <= last)
      .map((card) => ({ ...card, week: weekOf(clock.date(card.day)) }))
      .filter(({ week }) => weeks.includes(week));
    // Kinds are taken from the cards found, so a kind without any is missing from the answer,
    // whereas a week without cards is listed with zeros.
    const kinds = [...new Set(cards.map(({ kind }) => kind))].map((kind) => {
      const ofKind = cards.filter((card) => card.kind === kind);
      return {
        kind,
        total: countsOf(ofKind),
        by_week: weeks.map((week) => ({ week, ...countsOf(ofKind.filter((card) => card.week === week)) })),
      };
    });
    return c.json({
      weeks,
      overall: { total: countsOf(cards) },
      kinds: kinds.sort((one, other) => other.total.created - one.total.created),
    });
  });

  // The set keeps the order of first sight, so weeks run from old to new, which slice(-mostWeeks)
  // relies on. A first day after the last gives an empty list.
  function weeksBetween(first: number, last: number): string[] {
    const days = Array.from({ length: last - first + 1 }, (_, place) => clock.date(first + place));
    return [...new Set(days.map(weekOf))];
  }

  return routes;
}

/** Monday is 0. */
const weekdayOf = (date: string): number => (new Date(date).getUTCDay() + 6) % 7;

/** Such as "2026-W42". A week belongs to the year of its Thursday. */
function weekOf(date: string): string {
  // For Sunday 2027-01-03 the weekday is 6, so this goes 3 days back to 2026-12-31. That is 364
  // days after 1 January, and 364 / 7 + 1 makes "2026-W53".
  const thursday = new Date(Date.parse(date) + (3 - weekdayOf(date)) * dayMs);
  const year = thursday.getUTCFullYear();
  const week = Math.floor((thursday.getTime() - Date.UTC(year, 0, 1)) / dayMs / 7) + 1;
  return `${year}-W${String(week).padStart(2, "0")}`;
}

function countsOf(cards: readonly CountedCard[]) {
  const count = (fits: (card: CountedCard) => boolean) => cards.filter(fits).length;
  const ended = (...ways: CountedCard["outcome"][]) => count(({ outcome }) => ways.includes(outcome));
  // Open and snoozed cards have no result yet and would press the rates down. Of 10 cards with 2
  // open, 1 snoozed and 3 accepted, the accepted rate is 3 / 7.
  const settled = cards.length - ended("open", "snoozed");
  return {
    created: cards.length,
    delivered: count(({ isDelivered }) => isDelivered),
    ...Object.fromEntries(outcomes.map((outcome) => [outcome, ended(outcome)])),
    undone_done_for_you: count(({ isTakenBack }) => isTakenBack),
    dismiss_reasons: Object.fromEntries(
      dismissReasons.map((why) => [why, count(({ reason }) => reason === why)]),
    ),
    rates: {
      accepted: ratio(ended("accepted"), settled),
      dismissed: ratio(ended("dismissed"), settled),
      undone: ratio(ended("undone"), ended("accepted", "done_for_you", "undone")),
    },
  };
}

/**
 * Null tells "nothing to measure" from a true rate of 0.
 */
const ratio = (part: number, all: number): number | null => (all === 0 ? null : part / all);
