/*
 * Serves the calendar over HTTP and mounts the routes for ORVIK's own events, copies and the feed
 * beside it. Reading takes the account's events from the world's store and drops those that the
 * caller's grants hide. Adding and changing build a whole event and hand it to writeEvent, which
 * stores it and notes the deed. Single events are found through eventOf, so hidden and unknown
 * ones are refused alike.
 */
import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { sees } from "~/service/circles/sight";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { copyRoutes } from "./copies";
import {
  answerOf,
  type CalendarEvent,
  changedEvent,
  checkEventTimes,
  eventCategories,
  outsideCalendars,
  plainEvent,
  writtenEvent,
} from "./event";
import { feedRoutes } from "./feed";
import { ownEventRoutes } from "./own-events";
import { noteEvent, writeEvent } from "./write";

const newEvent = writtenEvent.extend({ provider: z.enum(outsideCalendars) });
const change = writtenEvent.partial().extend({ category: z.enum(["auto", ...eventCategories]).optional() });

const moment = z.iso.datetime({ offset: true });
const windowQuery = z.strictObject({ from: moment, to: moment });
const clearQuery = windowQuery.extend({ provider: z.enum([...outsideCalendars, "orvik"]).optional() });

export function calendarRoutes(world: World) {
  return new Hono<SignedInEnv>()
    .route("/v1/calendar/events", eventRoutes(world))
    .route("/", ownEventRoutes(world))
    .route("/v1/calendar/copies", copyRoutes(world))
    .route("/v1/calendar/feed", feedRoutes(world));
}

/** The events of all calendars. Those of the connected ones are changed here, also by members who may. */
function eventRoutes(world: World) {
  const { events } = world;
  const routes = new Hono<SignedInEnv>();

  function eventOf(c: Context<SignedInEnv>): CalendarEvent {
    const { provider, id } = c.req.param();
    // A name in `inner` takes the place of the id in the address; such an event is not found by
    // its id.
    const event = events
      .all(c.var.account.id)
      .find((one) => one.provider === provider && (one.inner?.name ?? one.id) === id);
    if (!event || !sees(c.var.grants, event)) throw new Refusal(404);
    return event;
  }

  routes.get("/", (c) => {
    const { id } = c.var.account;
    // Reminders belong to the tasks.
    const found = events.within(id, readQuery(c, windowQuery)).filter((event) => sees(c.var.grants, event));
    // Calendars that do not answer contribute no events, so the statuses tell an empty calendar
    // from a silent one.
    return c.json({ items: found.map(answerOf), providers: events.statuses(id) });
  });

  routes.delete("/", async (c) => {
    await expectNoBody(c);
    return c.json(events.clear(c.var.account.id, readQuery(c, clearQuery)));
  });

  routes.post("/", async (c) => {
    const written = await readBody(c, newEvent);
    checkEventTimes(written);
    // Later parts win: the defaults, then what was written, then a new id.
    const event = { ...plainEvent, ...written, id: randomUUID(), location: written.location ?? "" };
    return c.json(answerOf(writeEvent(world, c.var, event)), 201);
  });

  routes.patch("/:provider/:id", async (c) => {
    const { category, ...more } = await readBody(c, change);
    const changed = changedEvent(eventOf(c), more);
    // "auto" is stored as null, while leaving the category out changes nothing here.
    if (category) changed.category = category === "auto" ? null : category;
    return c.json(answerOf(writeEvent(world, c.var, changed, "changed")));
  });

  routes.delete("/:provider/:id", async (c) => {
    await expectNoBody(c);
    const event = eventOf(c);
    // Removes by the stored id, since the address may carry the inner name. A calendar that
    // refuses throws here, and then no deletion is noted.
    events.remove(c.var.account.id, event.id);
    noteEvent(world, c.var, event, "deleted");
    return c.body(null, 204);
  });

  return routes;
}
