/*
 * Builds a briefing for the signed-in account, stores it, turns it into a task and sends a push
 * notification that opens that task. Both POST routes end in the same delivery step and answer
 * with the task's id. The brief itself is read back by its own id, cut to what the caller's grants
 * allow.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { Account } from "~/service/account/accounts";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectNoBody, readQuery } from "~/service/core/request";
import { createDayNames } from "~/service/sample/day-names";
import type { World } from "~/service/world";
import { type BriefContent, briefTitles, openBrief, taskOfBrief } from "./brief";
import { contentsNow } from "./contents";

const kindQuery = z.strictObject({ kind: z.enum(["daily", "weekly"]).default("daily") });

export function briefRoutes(world: World) {
  const { briefs, clock, pushSubscriptions, tasks } = world;
  const routes = new Hono<SignedInEnv>();

  // Each step needs the one before: the task is made from the stored brief, and the notification
  // links to the task's id. Daily and weekly both notify as "digest", but keep their own tag.
  function deliver(owner: Account, kind: BriefContent["kind"]) {
    const brief = briefs.put(owner.id, {
      id: randomUUID(),
      created_at: new Date(clock.now()).toISOString(),
      content: contentsNow[kind](world, owner),
    });
    const task = tasks.put(owner.id, taskOfBrief(brief, createDayNames(clock)));
    pushSubscriptions.notifyOf(kind === "wrapup" ? "wrapup" : "digest", owner, {
      title: briefTitles[kind],
      body: brief.content.summary,
      url: `/feed/${task.id}`,
      tag: kind,
    });
    return { task_id: task.id };
  }

  routes.post("/v1/briefs", async (c) => {
    const { kind } = readQuery(c, kindQuery);
    await expectNoBody(c);
    // Taken only after the query and body pass, so a malformed request uses up nothing.
    world.limiter.take("brief", c.var.account.id);
    return c.json(deliver(c.var.account, kind), 201);
  });

  routes.post("/v1/briefs/wrapup", async (c) => {
    await expectNoBody(c);
    world.limiter.take("wrapup", c.var.account.id);
    return c.json(deliver(c.var.account, "wrapup"), 201);
  });

  routes.get("/v1/briefs/:id", (c) => {
    const brief = briefs.get(c.var.account.id, c.req.param("id"));
    return c.json({ ...brief, content: openBrief(c.var.grants, brief.content) });
  });

  return routes;
}
