import type { Account } from "~/service/account/accounts";
import type { Clock } from "~/service/core/clock";

/** Model calls of one kind that somebody's assistant made in a day. */
export type Spending = {
  /** Such as "2026-10-14". */
  day: string;
  /** Tier, model and effort. */
  model: string;
  /** Null for the service's own jobs. */
  accountId: string | null;
  calls: number;
  input_tokens: number;
  output_tokens: number;
  cache_read_tokens: number;
  cost_usd: number;
};

/** The models behind the tiers. */
export const models = { flash: "flash-3", pro: "pro-3" } as const;

/** What a million tokens cost: given, written and read from the cache. */
const prices = [
  { model: `flash:${models.flash}:low`, input: 0.3, output: 2.5, cache: 0.03 },
  { model: `pro:${models.pro}:high`, input: 2, output: 12, cache: 0.2 },
] as const;

const keptDays = 120;

/** What the assistant's models cost, day by day. */
export function createSpending(clock: Clock, accounts: { all: () => Account[] }) {
  const people = [
    ...accounts
      .all()
      .slice(0, 12)
      .map(({ id }) => id),
    null,
  ];
  let rows = Array.from({ length: keptDays }, (_, ago) =>
    people.flatMap((accountId, person) =>
      prices.map(({ model, ...price }, tier) => {
        // Busy people and busy weeks, the same ones at each start.
        const calls = 4 + ((person * 7 + ago * 5 + tier * 3) % 23) + (ago % 7 === 3 ? 0 : 12);
        const input_tokens = calls * (5_200 + ((person * 911 + ago * 137) % 2_400));
        const output_tokens = calls * (310 + ((person * 57 + ago * 91) % 260));
        const cache_read_tokens = Math.round(input_tokens * (2 + ((ago + person) % 5) / 5));
        const cost_usd =
          (input_tokens * price.input + output_tokens * price.output + cache_read_tokens * price.cache) / 1e6;
        const counts = { calls, input_tokens, output_tokens, cache_read_tokens, cost_usd };
        return { day: clock.date(-ago), model, accountId, ...counts };
      }),
    ),
  ) satisfies Spending[][];

  const isWithin = (since: string, until: string) => (row: Spending) => row.day >= since && row.day <= until;

  return {
    /** Both days are included. */
    between: (since: string, until: string): Spending[] => rows.flat().filter(isWithin(since, until)),
    /** Returns how many calls are forgotten by it. */
    clear(since: string, until: string): number {
      const cleared = rows.flat().filter(isWithin(since, until));
      rows = rows.map((day) => day.filter((row) => !isWithin(since, until)(row)));
      return cleared.reduce((sum, { calls }) => sum + calls, 0);
    },
  };
}

/** The part of what was read that came from the cache; null where nothing was read. */
export function cacheHitRatio(rows: readonly Spending[]): number | null {
  const cached = rows.reduce((sum, row) => sum + row.cache_read_tokens, 0);
  const all = rows.reduce((sum, row) => sum + row.input_tokens, cached);
  return all === 0 ? null : cached / all;
}

export const costOf = (rows: readonly Spending[]): number => rows.reduce((sum, row) => sum + row.cost_usd, 0);
