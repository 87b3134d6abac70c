import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { readQuery } from "~/service/core/request";
import { createSearch } from "~/service/core/search";
import type { World } from "~/service/world";

/** How somebody can be reached. */
export const contactKinds = ["telegram", "whatsapp", "email", "phone"] as const;

export type Contact = {
  id: string;
  name: string;
  /** Who it is, in a few words. */
  note: string;
  identities: { kind: (typeof contactKinds)[number]; value: string; label?: string }[];
  vip: boolean;
};

const listQuery = z.strictObject({
  q: z.string().default(""),
  limit: z.coerce.number().int().positive().max(100).default(20),
});

export function contactRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  routes.get("/v1/contacts", (c) => {
    const { q, limit } = readQuery(c, listQuery);
    const search = createSearch(q);
    const found = world.contacts.all(c.var.account.id).filter(({ name }) => search.finds(name));
    return c.json({ items: found.slice(0, limit) });
  });
  return routes;
}
