/*
 * Gives an account the address of its calendar feed and serves the feed as iCalendar text. The
 * token in the address leads back to the account, so the page works without a session.
 */
import { Hono } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody } from "~/service/core/request";
import type { World } from "~/service/world";
import type { CalendarEvent } from "./event";

/** The address at which other programs read ORVIK's own calendar. Whoever knows it may. */
export function feedRoutes({ events }: World) {
  const routes = new Hono<SignedInEnv>();

  for (const path of ["/", "/reset"]) {
    routes.post(path, async (c) => {
      await expectNoBody(c);
      const { id } = c.var.account;
      // Resetting has to precede feedToken, so that the answer carries the new address.
      if (path === "/reset") events.resetFeed(id);
      return c.json({ url: `${new URL(c.req.url).origin}/local/calendar/${events.feedToken(id)}` });
    });
  }

  return routes;
}

/** The feed itself, which needs no session. */
export function feedPage({ events, clock }: World) {
  const routes = new Hono();
  routes.get("/local/calendar/:token", (c) => {
    const accountId = events.findByFeedToken(c.req.param("token"));
    if (!accountId) throw new Refusal(404);
    // Reminders are included; an event sent to another calendar has changed its provider and drops
    // out.
    const own = events.all(accountId).filter(({ provider }) => provider === "orvik");
    return c.body(writeFeed(own, clock.now()), 200, { "Content-Type": "text/calendar; charset=utf-8" });
  });
  return routes;
}

/**
 * Turns 2026-10-14T18:00:00.000Z into 20261014T180000Z.
 */
const stamp = (moment: string | number) => new Date(moment).toISOString().replace(/[-:]|\.\d+/g, "");

/**
 * Backslashes are escaped before line breaks become \n; in reverse, the new backslash would be
 * doubled.
 */
const writeText = (text: string) => text.replace(/[\\;,]/g, "\\$&").replace(/\r?\n/g, "\\n");

function writeFeed(events: readonly CalendarEvent[], now: number): string {
  // Whole days are written as bare dates, as in DTSTART;VALUE=DATE:20261014.
  const writeTime = (name: string, time: string, isDay: boolean) =>
    isDay ? `${name};VALUE=DATE:${time.replaceAll("-", "")}` : `${name}:${stamp(time)}`;
  const lines = events.flatMap(({ id, title, location, start, end, all_day }) => [
    "BEGIN:VEVENT",
    `UID:${id}`,
    `DTSTAMP:${stamp(now)}`,
    writeTime("DTSTART", start, all_day),
    writeTime("DTEND", end, all_day),
    `SUMMARY:${writeText(title)}`,
    `LOCATION:${writeText(location)}`,
    "END:VEVENT",
  ]);
  // The empty last entry ends the text with a line break.
  return [
    "BEGIN:VCALENDAR",
    "VERSION:2.0",
    "PRODID:-//ORVIK//Calendar//EN",
    ...lines,
    "END:VCALENDAR",
    "",
  ].join("\r\n");
}
