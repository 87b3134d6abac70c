/*
 * Serves the monthly recap, the banner that announces it and the marks that its reader leaves.
 * Recap and marks pick their month through the same lookup, which refuses with 404 when there is
 * none. Whether a month is over is worked out from the clock at each request, and that decides the
 * comparison, the story and the banner. A mark is written back to the stored month, from which the
 * next recap and banner read it.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { linesOf, type RecapMonth, totalOf } from "./month";

/**
 * Months run from 01 to 12, so "2026-13" is refused before the lookup.
 */
const monthQuery = z.strictObject({
  month: z
    .string()
    .regex(/^\d{4}-(0[1-9]|1[0-2])$/)
    .optional(),
});

/**
 * The field of the month in which each way of having seen it is noted.
 */
const marks = { opened: "opened_at", tip_kept: "tip_kept_at", dismissed: "dismissed_at" } as const;
const seenBody = z.strictObject({ how: z.enum(["opened", "tip_kept", "dismissed"]) });

export function recapRoutes({ clock, recaps }: World) {
  const routes = new Hono<SignedInEnv>();

  // Year and month have fixed widths, so comparing the text compares the time: on 2026-10-14
  // "2026-09" is over and "2026-10" isn't.
  const isClosed = ({ id }: RecapMonth) => id < clock.date(clock.daysOn()).slice(0, 7);

  /** The latest first. */
  const monthsOf = ({ id }: Account) => recaps.all(id).sort((one, other) => other.id.localeCompare(one.id));

  /** Without a name the last month that is over, else the first one of all. */
  function find(account: Account, month?: string): RecapMonth {
    const months = monthsOf(account);
    // A month that is named but not found doesn't fall back to another. The running month serves
    // only an account that has none that is over.
    const found = month ? months.find(({ id }) => id === month) : (months.find(isClosed) ?? months[0]);
    if (!found) throw new Refusal(404, { code: "recap_unavailable" });
    return found;
  }

  routes.get("/v1/recap", (c) => {
    const { account } = c.var;
    const months = monthsOf(account);
    const month = find(account, readQuery(c, monthQuery).month);
    const { id, tip, joinedOn, hasStory, opened_at, dismissed_at, tip_kept_at } = month;
    // The month before is the next in the list, as the latest comes first. It is found by
    // identity, so the list here and the one in the lookup must hold the same objects. The oldest
    // month has none after it and gets no comparison.
    const complete = isClosed(month);
    // A month that still runs is compared with none that is over.
    const before = complete ? months[months.indexOf(month) + 1] : undefined;
    return c.json({
      month: id,
      months: months.map(({ id: month }) => ({ month })),
      previous_month: before?.id ?? null,
      total: totalOf(month),
      partial: joinedOn !== null,
      joined_on: joinedOn,
      since: joinedOn ?? `${id}-01`,
      timezone: account.timezone ?? "UTC",
      lines: linesOf(month, before),
      tip: tip_kept_at ? null : tip,
      wrapped: complete && hasStory && account.preferences.recap_wrapped !== false,
      complete,
      opened_at,
      dismissed_at,
      tip_kept_at,
    });
  });

  /** Announces the last month that is over until its owner has seen it. */
  routes.get("/v1/recap/banner", (c) => {
    const last = monthsOf(c.var.account).find(isClosed);
    // A month in which nothing but reading was counted has a total of 0 and isn't announced.
    // Keeping the tip alone doesn't end the announcement.
    const isNew = last !== undefined && totalOf(last) > 0 && !last.opened_at && !last.dismissed_at;
    // Without a month that is over, the running one is named, though nothing is shown.
    return c.json({ show: isNew, month: last?.id ?? clock.date(clock.daysOn()).slice(0, 7) });
  });

  routes.post("/v1/recap/:month/seen", async (c) => {
    const month = find(c.var.account, c.req.param("month"));
    const mark = marks[(await readBody(c, seenBody)).how];
    const now = new Date(clock.now()).toISOString();
    // A mark that is already set keeps its first time, so repeating the request changes nothing.
    const { id, opened_at, dismissed_at, tip_kept_at } = recaps.put(c.var.account.id, {
      ...month,
      [mark]: month[mark] ?? now,
    });
    return c.json({ month: id, opened_at, dismissed_at, tip_kept_at });
  });

  return routes;
}
