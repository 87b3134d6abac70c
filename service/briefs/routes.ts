import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import { emailVerified, type SignedInEnv, signedIn } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { sampleBriefs } from "./sample";

const kindQuery = z.strictObject({ kind: z.enum(["daily", "weekly"]).default("daily") });

export function briefRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  const briefs = new Map<string, { owner: string; created_at: string; content: unknown }>();

  function deliver(account: Account, kind: keyof typeof sampleBriefs): string {
    const id = randomUUID();
    const now = new Date(world.clock.now());
    const name = account.displayName?.split(" ")[0] ?? account.email;
    briefs.set(id, {
      owner: account.id,
      created_at: now.toISOString(),
      content: sampleBriefs[kind](name, now),
    });
    world.changes.announce(account.id);
    return id;
  }

  routes.use(signedIn(world), emailVerified);

  routes.post("/", async (c) => {
    const { kind } = readQuery(c, kindQuery);
    await expectNoBody(c);
    world.limiter.take("brief", c.var.account.id);
    return c.json({ brief_id: deliver(c.var.account, kind) }, 201);
  });

  routes.post("/wrapup", async (c) => {
    await expectNoBody(c);
    return c.json({ brief_id: deliver(c.var.account, "wrapup") }, 201);
  });

  routes.get("/:id", (c) => {
    const id = c.req.param("id");
    const brief = briefs.get(id);
    if (brief?.owner !== c.var.account.id) throw new Refusal(404);
    return c.json({ id, created_at: brief.created_at, content: brief.content });
  });

  return routes;
}
