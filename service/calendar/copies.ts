/*
 * Lists the events that were sent from ORVIK's own calendar to an outside one, and takes them back
 * on request. Both routes work on the same selection, which leaves out copies in calendars that
 * are no longer connected.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { answerOf } from "./event";

const removal = z.strictObject({ confirm: z.literal(true), ids: z.array(z.string()).nullable() });

/** What ORVIK has put into the calendars outside. Without its copy there, an event is ORVIK's own again. */
export function copyRoutes({ events }: World) {
  const routes = new Hono<SignedInEnv>();

  function copiesOf(accountId: string) {
    // A calendar in error still counts here; only "not_connected" hides its copies.
    const within = events.statuses(accountId).filter(({ status }) => status !== "not_connected");
    return events
      .all(accountId)
      .filter(({ provider, inner }) => inner?.isCopy && within.some((one) => one.provider === provider))
      .sort((one, other) => Date.parse(one.start) - Date.parse(other.start));
  }

  routes.get("/", (c) => {
    const items = copiesOf(c.var.account.id)
      .map(answerOf)
      .map(({ id, provider, title, start }) => ({ id, provider, title, start }));
    return c.json({ items, total: items.length });
  });

  routes.post("/remove", async (c) => {
    const { ids } = await readBody(c, removal);
    const { id: accountId } = c.var.account;
    // Null takes back all copies, an empty list none.
    for (const event of copiesOf(accountId).filter(({ id }) => ids?.includes(id) ?? true)) {
      // Removal comes first because the event returns under the same id: the other way round, it
      // would delete what was just put back.
      events.remove(accountId, event.id);
      events.put(accountId, {
        ...event,
        provider: "orvik",
        orvik_item: "event",
        inner: { ...event.inner, isCopy: false },
      });
    }
    return c.body(null, 204);
  });

  return routes;
}
