/*
 * Lets an owner read, change, delete and send the events that exist only in ORVIK's own calendar,
 * and answers the prompt about events still waiting to be sent. Sending moves an event to an
 * outside calendar and marks it as a copy, after which these routes refuse it. Reminders share the
 * store but have a deletion route of their own, which follows the caller's grants.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { sees } from "~/service/circles/sight";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody } from "~/service/core/request";
import { addressesIn } from "~/service/mail/addresses";
import type { World } from "~/service/world";
import { answerOf, type CalendarEvent, changedEvent, outsideCalendars, writtenEvent } from "./event";
import { noteEvent } from "./write";

const target = z.strictObject({ provider: z.enum(outsideCalendars) });
const promptAnswer = z.strictObject({ answer: z.enum(["connect", "later", "never"]) });

/** ORVIK's own calendar: events that no other calendar knows yet, which are their owner's alone, and reminders. */
export function ownEventRoutes(world: World) {
  const { events, mailbox } = world;
  const routes = new Hono<SignedInEnv>();
  const path = "/v1/calendar/orvik-events/:id";

  // The copy is checked first because sending strips orvik_item: in the other order, a sent event
  // would be reported as not found instead of already sent.
  function eventOf(c: Context<SignedInEnv>): CalendarEvent {
    const event = events.all(c.var.account.id).find(({ id }) => id === c.req.param("id"));
    if (event?.inner?.isCopy) throw new Refusal(409, { code: "orvik_event_sent" });
    if (event?.orvik_item !== "event") throw new Refusal(404, { code: "orvik_event_not_found" });
    return event;
  }

  routes.get(path, (c) => {
    const event = eventOf(c);
    return c.json({ attendees: [], ...answerOf(event), invites: events.invitesOf(c.var.account.id, event) });
  });

  routes.patch(path, async (c) => {
    // The event is looked up before the body is read, so an unknown id is refused whatever the
    // body says.
    const event = changedEvent(eventOf(c), await readBody(c, writtenEvent.partial()));
    return c.json(answerOf(events.put(c.var.account.id, event)));
  });

  routes.delete(path, async (c) => {
    await expectNoBody(c);
    events.remove(c.var.account.id, eventOf(c).id);
    return c.body(null, 204);
  });

  // The other calendar takes the event over and invites its guests.
  routes.post(`${path}/send`, async (c) => {
    const { provider } = await readBody(c, target);
    const { orvik_item: _, inner, ...event } = eventOf(c);
    // Stored before any mail goes out, so if this throws, nobody is invited. The rest of inner is
    // kept beside the mark.
    const sent = events.put(c.var.account.id, { ...event, provider, inner: { ...inner, isCopy: true } });
    for (const to of addressesIn((sent.attendees ?? []).join(","))) {
      mailbox.send({
        to,
        subject: `Invitation: ${sent.title}`,
        text: [sent.start, sent.location].join("\n"),
      });
    }
    return c.json(answerOf(sent));
  });

  routes.delete("/v1/schedules/:id", async (c) => {
    await expectNoBody(c);
    const reminder = events.get(c.var.account.id, c.req.param("id"));
    // A wrong kind and a reminder out of the caller's sight get the same plain 404, so the answer
    // doesn't reveal which it was.
    if (reminder.orvik_item !== "reminder" || !sees(c.var.grants, reminder)) throw new Refusal(404);
    events.remove(c.var.account.id, reminder.id);
    // The reminder read earlier still serves for the note after its removal.
    noteEvent(world, c.var, reminder, "deleted");
    return c.body(null, 204);
  });

  routes.get("/v1/calendar/connect-prompt", (c) => {
    const event = events.pending(c.var.account.id);
    return c.json({ pending: event ? { event_id: event.id } : null });
  });

  routes.post("/v1/calendar/connect-prompt", async (c) => {
    const { answer } = await readBody(c, promptAnswer);
    events.answerPending(c.var.account.id, answer);
    return c.body(null, 204);
  });

  return routes;
}
