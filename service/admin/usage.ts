/*
 * Sums up model calls over a period for staff and lets them clear the same period. Both /usage
 * routes get their dates from periodOf, so a query that shows certain rows also picks the rows
 * that DELETE forgets. The totals and the three groupings are made from one set of rows by the
 * same sumOf, which keeps them in step with each other.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { cacheHitRatio, costOf, type Spending } from "./spending";
import { adminPath } from "./staff";

/** So many days until today, or those from one to another. */
const periodQuery = z
  .strictObject({
    days: z.coerce.number().int().min(1).max(365),
    since: z.iso.date().optional(),
    until: z.iso.date().optional(),
  })
  .refine(({ since, until }) => !until || (since && since <= until), { path: ["until"] });

/** What a dollar costs in roubles. */
const dollarRate = 81.4273;

export function usageRoutes({ accounts, audit, clock, spending }: World) {
  const routes = new Hono<SignedInEnv>().basePath(adminPath);

  // A given since overrules days, yet days has no default in the query and is still asked for.
  // With since alone, the period runs until today.
  function periodOf(c: Context) {
    const { days, since, until } = readQuery(c, periodQuery);
    const today = clock.daysOn();
    // The + 1 counts today in: 1 day is today alone, 7 days are today and the six before.
    return { since: since ?? clock.date(today - days + 1), until: until ?? clock.date(today) };
  }

  /** Nobody's are the service's own. Whoever is gone has no address any more. */
  const userOf = ({ accountId }: Spending) => accountId && (accounts.get(accountId)?.email ?? accountId);

  // The service's own rows have no user and are gathered under an empty key. Days are ISO dates,
  // so comparing them as text the other way round puts the newest first.
  routes.get("/usage", (c) => {
    const { since, until } = periodOf(c);
    const rows = spending.between(since, until);
    return c.json({
      totals: { ...sumOf(rows), cache_hit_ratio: cacheHitRatio(rows) },
      by_model: sumsBy(rows, ({ model }) => model).sort(dearestFirst),
      by_day: sumsBy(rows, ({ day }) => day).sort((one, other) => other.key.localeCompare(one.key)),
      by_user: sumsBy(rows, (row) => userOf(row) ?? "").sort(dearestFirst),
    });
  });

  // The audit gets the dates as worked out, not the number of days asked for, so the note keeps
  // its meaning later. It is written after clear because it holds the count.
  routes.delete("/usage", (c) => {
    const { since, until } = periodOf(c);
    const deleted = spending.clear(since, until);
    audit.note(c.var.user, { action: "usage.clear", detail: { since, until, deleted } });
    return c.json({ deleted });
  });

  routes.get("/fx", (c) => c.json({ rate: dollarRate, date: clock.date(clock.daysOn()), stale: false }));

  return routes;
}

type Sum = ReturnType<typeof sumOf>;

function sumOf(rows: readonly Spending[]) {
  // The cost isn't among the names, as costOf adds it up.
  const sum = (name: "calls" | "input_tokens" | "output_tokens" | "cache_read_tokens") =>
    rows.reduce((total, row) => total + row[name], 0);
  return {
    cost_usd: costOf(rows),
    calls: sum("calls"),
    input_tokens: sum("input_tokens"),
    output_tokens: sum("output_tokens"),
    cache_read_tokens: sum("cache_read_tokens"),
  };
}

/**
 * Groups come in the order in which their keys first turn up, so callers sort them. Rows with
 * equal keys fall together, and each row counts in one group, so the groups add up to the totals.
 */
function sumsBy(rows: readonly Spending[], keyOf: (row: Spending) => string): (Sum & { key: string })[] {
  const keys = new Set(rows.map(keyOf));
  return [...keys].map((key) => ({ key, ...sumOf(rows.filter((row) => keyOf(row) === key)) }));
}

const dearestFirst = (one: Sum, other: Sum) => other.cost_usd - one.cost_usd;
