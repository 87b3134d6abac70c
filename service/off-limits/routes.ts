/*
 * Lets an owner list, add and remove what they keep off-limits, and helps them choose with the
 * labels of their mailboxes and a count of the mails that a sender or domain would cover. Adding
 * checks the target, stores it and then clears what was already made from it. Removing deletes the
 * limit alone and brings nothing forgotten back.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import { labelsOf } from "~/service/mail/labels";
import type { World } from "~/service/world";
import { forgetOffLimits } from "./forget";
import { covers, type OffLimitsTarget } from "./store";

const mostOffLimits = 30;

const named = { value: z.string(), name: z.string() };
const target = z.discriminatedUnion("kind", [
  z.strictObject({ kind: z.literal("chat"), source: z.enum(["telegram", "whatsapp"]), ...named }),
  z.strictObject({ kind: z.literal("label"), source: z.enum(["gmail", "outlook"]), ...named }),
  z.strictObject({ kind: z.enum(["sender", "domain"]), ...named }),
]);

const countQuery = z.strictObject({ kind: z.enum(["sender", "domain"]), value: z.string() });

const domainPattern = /^([a-z0-9-]+\.)+[a-z0-9-]{2,63}$/;
const addressPattern = /^\S+@([a-z0-9-]+\.)+[a-z0-9-]{2,63}$/;

export function offLimitsRoutes(world: World) {
  const { offLimits, mail, messengers } = world;
  const routes = new Hono<SignedInEnv>();

  // Chats and labels must be found among the owner's own. Senders and domains need only the right
  // form, so they can be kept off before a first mail arrives.
  function exists(ownerId: string, wanted: OffLimitsTarget): boolean {
    switch (wanted.kind) {
      case "chat":
        return messengers
          .all(ownerId)
          .some(({ id, source }) => id === wanted.value && source === wanted.source);
      case "label":
        return labelsOf(ownerId, wanted.source).some(({ id }) => id === wanted.value);
      case "sender":
        return addressPattern.test(wanted.value);
      case "domain":
        return domainPattern.test(wanted.value);
    }
  }

  routes.get("/v1/off-limits", (c) => c.json(offLimits.all(c.var.account.id)));

  routes.post("/v1/off-limits", async (c) => {
    const wanted = await readBody(c, target);
    const { id: ownerId } = c.var.account;
    if (!exists(ownerId, wanted)) throw new Refusal(422, { code: "invalid_off_limits" });
    const own = offLimits.all(ownerId);
    const known = own.find(({ kind, value }) => kind === wanted.kind && value === wanted.value);
    // Asking again gives the stored limit with a 200. This stands before the count, so it works
    // for an owner who already has 30.
    if (known) return c.json(known);
    if (own.length >= mostOffLimits) throw new Refusal(409, { code: "off_limits_full" });
    const created_at = new Date(world.clock.now()).toISOString();
    const created = offLimits.put(ownerId, { ...wanted, id: randomUUID(), created_at });
    // Has to follow the `put`, because it reads the stored limits to learn what to look for.
    forgetOffLimits(world, ownerId);
    return c.json(created, 201);
  });

  routes.delete("/v1/off-limits/:id", async (c) => {
    await expectNoBody(c);
    const { id: ownerId } = c.var.account;
    const id = c.req.param("id");
    if (!offLimits.all(ownerId).some((one) => one.id === id)) {
      throw new Refusal(404, { code: "off_limits_not_found" });
    }
    offLimits.remove(ownerId, id);
    return c.body(null, 204);
  });

  routes.get("/v1/off-limits/labels", (c) => {
    const { id: ownerId } = c.var.account;
    return c.json(
      world.connections.all(ownerId).flatMap(({ id, label: account, lapsed }) => {
        // The connection is called `google`, its mails and labels `gmail`. Connections that are no
        // mailbox drop out through the empty list.
        const source = id === "google" ? "gmail" : id;
        if (source !== "gmail" && source !== "outlook") return [];
        // A lapsed mailbox stays in the answer with the status `error`, but without labels.
        const labels = lapsed ? [] : labelsOf(ownerId, source);
        return { source, account, status: lapsed ? "error" : "ok", labels };
      }),
    );
  });

  routes.get("/v1/off-limits/mail-count", (c) => {
    // The name plays no part in matching and is there only to complete the target.
    const limit = { ...readQuery(c, countQuery), name: "" };
    return c.json({ count: mail.all(c.var.account.id).filter((one) => covers(limit, one)).length });
  });

  return routes;
}
