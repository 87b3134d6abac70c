/*
 * Serves an account's contacts over HTTP: a searchable list, single people, their VIP mark and the
 * facts about them. Handlers take the account from the signed-in context and look up the id from
 * the path under it. Changes build a whole contact and hand it to `writeContact`, directly or
 * through `addFact`, which notes the deed in the circle and stores the result.
 */
import { randomUUID } from "node:crypto";
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import { createSearch } from "~/service/core/search";
import type { World } from "~/service/world";
import { importRoutes } from "./import-routes";
import { plainContact } from "./store";
import { addFact, writeContact } from "./write";
import { writtenContact } from "./written";

/**
 * Query values arrive as text. `stringbool` reads "false" as false, where a plain coercion to
 * boolean would make it true.
 */
const listQuery = z.strictObject({
  q: z.string().default(""),
  limit: z.coerce.number().int().positive().max(100).optional(),
  vip: z.stringbool().optional(),
});

const writtenFact = z.strictObject({ content: z.string().trim().min(1).max(300) });
const vipMark = z.strictObject({ vip: z.boolean() });

/** Through these a VIP gets through the quiet hours. */
const channels: readonly string[] = ["telegram", "whatsapp", "email", "phone"];

/** The people of an account, changed by their owner and by members of the circle who may. */
export function contactRoutes(world: World) {
  const { contacts } = world;
  const routes = new Hono<SignedInEnv>();

  const contactOf = (c: Context<SignedInEnv>) => contacts.get(c.var.account.id, c.req.param("id") ?? "");

  // Mounted ahead of the `:id` routes, because Hono tries handlers in the order of registration
  // and `:id` matches "import" too.
  routes.route("/v1/contacts/import", importRoutes(world));

  routes.get("/v1/contacts", (c) => {
    const { q, limit, vip } = readQuery(c, listQuery);
    const { finds } = createSearch(q);
    const known = contacts.all(c.var.account.id).filter((one) => vip === undefined || one.vip === vip);
    const named = known.filter(({ name }) => finds(name));
    // Leaves out whoever was found by name, so nobody is listed twice. With two found by name,
    // four by address and a limit of 3, both names and one address come back.
    const reached = known.filter(
      (one) => !named.includes(one) && finds(...one.identities.map(({ value }) => value)),
    );
    return c.json({ items: [...named, ...reached].slice(0, limit) });
  });

  routes.post("/v1/contacts", async (c) => {
    const written = await readBody(c, writtenContact);
    const contact = { ...plainContact, ...written, id: randomUUID() };
    return c.json(writeContact(world, c.var, contact, "added"), 201);
  });

  routes.get("/v1/contacts/:id", (c) => c.json(contactOf(c)));

  routes.patch("/v1/contacts/:id", async (c) => {
    // Fields left out stay as they are, but `identities` replaces the whole list.
    const change = await readBody(c, writtenContact.partial());
    return c.json(writeContact(world, c.var, { ...contactOf(c), ...change }));
  });

  routes.put("/v1/contacts/:id/vip", async (c) => {
    const { vip } = await readBody(c, vipMark);
    const contact = contactOf(c);
    // Only setting the mark needs a channel; taking it away works for everybody.
    if (vip && !contact.identities.some(({ kind }) => channels.includes(kind))) {
      throw new Refusal(409, { code: "vip_not_reachable" });
    }
    return c.json(writeContact(world, c.var, { ...contact, vip }));
  });

  routes.post("/v1/contacts/:id/facts", async (c) => {
    const { content } = await readBody(c, writtenFact);
    return c.json(addFact(world, c.var, contactOf(c), content), 201);
  });

  routes.delete("/v1/contacts/:id/facts/:fact", async (c) => {
    await expectNoBody(c);
    const contact = contactOf(c);
    const facts = contact.facts.filter(({ id }) => id !== c.req.param("fact"));
    // Nothing was filtered out, so there is no such fact; refusing here keeps a deed from being
    // noted.
    if (facts.length === contact.facts.length) throw new Refusal(404);
    writeContact(world, c.var, { ...contact, facts });
    return c.body(null, 204);
  });

  return routes;
}
