import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectNoBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { sampleBriefs } from "./sample";

export type Brief = { id: string; created_at: string; content: unknown };

const kindQuery = z.strictObject({ kind: z.enum(["daily", "weekly"]).default("daily") });

export function briefRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  function deliver({ id, email, displayName }: Account, kind: keyof typeof sampleBriefs) {
    const brief = world.briefs.put(id, {
      id: randomUUID(),
      created_at: new Date(world.clock.now()).toISOString(),
      content: sampleBriefs[kind](displayName?.split(" ")[0] ?? email, world.clock),
    });
    return { brief_id: brief.id };
  }

  routes.post("/v1/briefs", async (c) => {
    const { kind } = readQuery(c, kindQuery);
    await expectNoBody(c);
    world.limiter.take("brief", c.var.account.id);
    return c.json(deliver(c.var.account, kind), 201);
  });

  routes.post("/v1/briefs/wrapup", async (c) => {
    await expectNoBody(c);
    return c.json(deliver(c.var.account, "wrapup"), 201);
  });

  routes.get("/v1/briefs/:id", (c) => c.json(world.briefs.get(c.var.account.id, c.req.param("id"))));

  return routes;
}
