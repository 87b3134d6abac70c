/*
 * Sets, rings and clears the timers by which a mail conversation or a chat comes back. The routes
 * for both areas look up their subject, check that the user may see it, and hand a timer to `set`,
 * which stores it and plans `ring` on the service's clock. Planned calls are not withdrawn when a
 * timer changes, so `ring` looks the timer up again and decides from its present state. Mail
 * timers hang on the thread and chat timers on the chat, with the message added for reminders.
 */
import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { chosenMoment } from "~/service/core/later";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody } from "~/service/core/request";
import { chatsPath } from "~/service/messenger/chat";
import { messageIn, readableChat } from "~/service/messenger/reach";
import { expectInSight } from "~/service/off-limits/sight";
import { cast } from "~/service/sample/cast";
import type { World } from "~/service/world";
import { conversation, findAwaited } from "./awaited";
import type { FollowUp } from "./store";

/**
 * Either a preset or a moment, not both, as the objects are strict. The moment needs a zone:
 * "2026-10-14T10:30:00" alone is refused.
 */
const time = z.union([
  z.strictObject({ preset: z.enum(["3h", "tonight", "tomorrow", "in_2_days", "next_week"]) }),
  z.strictObject({ until: z.iso.datetime({ offset: true }) }),
]);

const chatPath = `${chatsPath}/dialogs/:id`;

/** Each area has the timers of its own at its own address. */
const areas = [
  ["mail", "/v1/mail/follow-ups/:timer"],
  ["chat", `${chatsPath}/follow-ups/:timer`],
] as const;

type TimerContext = Context<SignedInEnv>;

export function followUpRoutes(world: World) {
  const { followUps, clock, proposals } = world;
  const routes = new Hono<SignedInEnv>();

  /** Sets a timer in the place of the one that the same thing had. */
  async function set(c: TimerContext, timer: Pick<FollowUp, "kind" | "who" | "title" | "about">) {
    const { account, user, grants } = c.var;
    // Null stands for a moment that cannot be chosen, such as one in the past. Nothing has been
    // stored by then.
    const dueAt = chosenMoment(clock, await readBody(c, time));
    if (dueAt === null) throw new Refusal(422, { code: "invalid_moment" });
    const { area, id: aboutId, message } = timer.about;
    // Snoozes have no message, so theirs match as undefined on both sides. Reminders on two
    // messages of one conversation stay apart. Fired and seen timers are found too, and become
    // pending again under their old identifier.
    const former = followUps
      .all(account.id)
      .find(({ kind, about }) => kind === timer.kind && about.id === aboutId && about.message === message);
    const { id } = followUps.put(account.id, {
      ...timer,
      id: former?.id ?? randomUUID(),
      state: "pending",
      due_at: new Date(dueAt).toISOString(),
      ...(grants && { actor_name: user.displayName ?? user.email }),
    });
    // Hands over the identifier and not the timer, so that `ring` sees what has become of it in
    // the meantime.
    clock.plan(dueAt, () => ring(account.id, id));
    world.circles.note(account.id, user.id, {
      verb: "added",
      area: area === "mail" ? "mail" : "messengers",
      action: `${area}.${timer.kind}`,
      summary: timer.title,
    });
    return c.body(null, 204);
  }

  /** At its time a snooze brings back what it holds, and a reminder what nobody has replied to. */
  function ring(ownerId: string, id: string) {
    const timer = followUps.all(ownerId).find((one) => one.id === id);
    // Calls planned for an earlier time end here. If a timer moves from 12:00 to 15:00, the call
    // at 12:00 finds it due later and does nothing. One that is removed, seen or already fired is
    // passed over as well.
    if (timer?.state !== "pending" || Date.parse(timer.due_at) > clock.now()) return;
    // A snooze stays pending after its time and is merely announced, so it remains listed until it
    // is seen or deleted.
    if (timer.kind === "snooze") return world.changes.announce(ownerId);
    const awaited = findAwaited(world, ownerId, timer);
    // A reminder whose message is gone or answered leaves without a card.
    if (!awaited || awaited.isAnswered) return followUps.remove(ownerId, id);
    // Being "fired" keeps a second call from putting up another card.
    followUps.put(ownerId, { ...timer, state: "fired" });
    proposals.put(ownerId, {
      id: randomUUID(),
      kind: "no_reply",
      state: "new",
      title: `No reply from ${timer.who}`,
      reason: "You asked to be reminded.",
      source: awaited.source,
      created_at: new Date(clock.now()).toISOString(),
      actions: [{ kind: "draft_reply", label: "Send", ...awaited.nudge }],
      evidence: { from: timer.who, subject: timer.title, contact: timer.who },
      inner: {},
    });
  }

  // These were set before the service began.
  for (const { id, due_at } of followUps.all(cast.maya.id)) {
    // Plans do not come with stored timers, so without this those already there would never ring.
    clock.plan(Date.parse(due_at), () => ring(cast.maya.id, id));
  }

  /** What still waits, or has just come back. A reply ends a reminder. */
  const timersOf = (ownerId: string, aboutId: string) =>
    followUps
      .all(ownerId)
      .filter((timer) => timer.about.id === aboutId && timer.state !== "seen")
      .filter((timer) => timer.kind === "snooze" || findAwaited(world, ownerId, timer)?.isAnswered === false)
      .map(({ about, ...timer }) => timer);

  function mailOf(c: TimerContext) {
    const mail = world.mail.get(c.var.account.id, c.req.param("id") ?? "");
    // Stands before the conversation is read, so the routes below get nothing of a mail that is
    // out of the user's sight.
    expectInSight(c.var, world.offLimits.mailTest(c.var.account.id)(mail));
    return { mail, ...conversation(world, c.var.account.id, mail.thread_id) };
  }

  routes.get("/v1/mail/messages/:id/follow-ups", (c) => {
    const { mail, lastSent } = mailOf(c);
    return c.json({
      timers: timersOf(c.var.account.id, mail.thread_id),
      sent: lastSent?.recipients ? { to: lastSent.recipients } : null,
    });
  });

  routes.post("/v1/mail/messages/:id/snooze", (c) => {
    const { mail } = mailOf(c);
    return set(c, {
      kind: "snooze",
      who: "",
      title: mail.subject,
      about: { area: "mail", id: mail.thread_id },
    });
  });

  routes.post("/v1/mail/messages/:id/remind", (c) => {
    // The reminder waits on the owner's last mail in the conversation, whichever of its mails was
    // opened.
    const { mail, lastSent } = mailOf(c);
    if (!lastSent) throw new Refusal(409, { code: "no_sent_message" });
    if (!lastSent.recipients) throw new Refusal(409, { code: "no_recipient" });
    return set(c, {
      kind: "remind",
      who: lastSent.recipients,
      title: mail.subject,
      about: { area: "mail", id: mail.thread_id, message: lastSent.id },
    });
  });

  const chatOf = (c: TimerContext) => readableChat(world, c.var, c.req.param("id") ?? "");

  // Answers with the bare list, unlike the mail route, which wraps it in an object.
  routes.get(`${chatPath}/follow-ups`, (c) => c.json(timersOf(c.var.account.id, chatOf(c).id)));

  routes.post(`${chatPath}/snooze`, (c) => {
    const { id, title } = chatOf(c);
    return set(c, { kind: "snooze", who: "", title, about: { area: "chat", id } });
  });

  routes.post(`${chatPath}/messages/:message/remind`, (c) => {
    const chat = chatOf(c);
    const { id, title } = chat;
    const message = messageIn(chat, c.req.param("message"));
    // Waiting for a reply makes sense for outgoing messages alone, and `findAwaited` counts
    // incoming ones as the answer.
    if (!message.out) throw new Refusal(409, { code: "not_your_message" });
    return set(c, {
      kind: "remind",
      who: title,
      title,
      about: { area: "chat", id, message: String(message.id) },
    });
  });

  for (const [area, path] of areas) {
    const timerOf = (c: TimerContext) => {
      const timer = followUps.all(c.var.account.id).find(({ id }) => id === c.req.param("timer"));
      // Covers an unknown timer as well, whose area is undefined. A chat's timer asked for at the
      // mail address is likewise not found.
      if (timer?.about.area !== area) throw new Refusal(404, { code: "follow_up_not_found" });
      return timer;
    };

    routes.delete(path, (c) => {
      followUps.remove(c.var.account.id, timerOf(c).id);
      return c.body(null, 204);
    });

    routes.post(`${path}/seen`, async (c) => {
      await expectNoBody(c);
      // Unlike deleting, this keeps the timer: `timersOf` leaves it out, but `set` can still find
      // it and use its identifier again.
      followUps.put(c.var.account.id, { ...timerOf(c), state: "seen" });
      return c.body(null, 204);
    });
  }

  return routes;
}
