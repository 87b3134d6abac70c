/*
 * Lists, adds, changes and deletes the tracked documents of the account in `c.var`; an id from
 * another account isn't found. Adding and changing share `write`, which reads the body, checks the
 * date and hands over to `writeRenewal`. A deletion clears the card and leaves its note by itself.
 */
import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { Deed } from "~/service/circles/store";
import { quotaExceeded } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { dropNotice } from "./notices";
import { type Renewal, renewalKinds } from "./store";
import { noteRenewal, writeRenewal } from "./write";

/**
 * A change needs all three fields as well, since it writes the whole record anew. Trimming comes
 * before the limit of 80, and a label of spaces alone ends up as null.
 */
const written = z.strictObject({
  kind: z.enum(renewalKinds),
  expires_on: z.iso.date(),
  label: z.string().trim().max(80),
});

/** So many documents are tracked at most. */
const mostRenewals = 30;

/** The documents that an owner is reminded of. Members who may prepare tasks keep them, too. */
export function renewalRoutes(world: World) {
  const { renewals } = world;
  const routes = new Hono<SignedInEnv>();

  const renewalOf = (c: Context<SignedInEnv>) => renewals.tracked(c.var.account.id, c.req.param("id") ?? "");

  async function write(
    c: Context<SignedInEnv>,
    { id, source }: Pick<Renewal, "id" | "source">,
    verb: Deed["verb"],
  ) {
    const { label, ...more } = await readBody(c, written);
    renewals.checkDate(more.expires_on);
    return renewals.answerOf(writeRenewal(world, c.var, { ...more, id, source, label: label || null }, verb));
  }

  routes.get("/v1/renewals", (c) => {
    readQuery(c, z.strictObject({ status: z.literal("active").optional() }));
    return c.json(renewals.active(c.var.account.id).map(renewals.answerOf));
  });

  routes.post("/v1/renewals", async (c) => {
    // Only active documents count: with 30 of them the next is refused before its body is read.
    const tracked = renewals.active(c.var.account.id);
    if (tracked.length >= mostRenewals) throw quotaExceeded("renewals", mostRenewals);
    return c.json(await write(c, { id: randomUUID(), source: "settings" }, "added"), 201);
  });

  // `renewalOf` runs before the body is read, so an unknown id gives 404 even with a bad body. The
  // document keeps its `source`.
  routes.patch("/v1/renewals/:id", async (c) => c.json(await write(c, renewalOf(c), "changed")));

  routes.delete("/v1/renewals/:id", async (c) => {
    await expectNoBody(c);
    // Looked up before the removal, because the note still needs its kind and label.
    const renewal = renewalOf(c);
    renewals.remove(c.var.account.id, renewal.id);
    dropNotice(world, c.var.account.id, renewal.id);
    noteRenewal(world, c.var, renewal, "deleted");
    return c.body(null, 204);
  });

  return routes;
}
