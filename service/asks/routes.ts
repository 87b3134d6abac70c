/*
 * Lets people keep prompts, rename or delete them and set when they repeat. Each handler works on
 * the asks of the account in the request's context. Edits go through change, which lays the new
 * fields over the stored ask and puts the whole back. Setting a repeat just stores it; nothing is
 * answered here.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { quotaExceeded } from "~/service/core/refusal";
import { expectNoBody, readBody } from "~/service/core/request";
import type { World } from "~/service/world";

const mostAsks = 12;
const longestLabel = 60;

/**
 * Hours and minutes of two digits each: "07:05" and "23:59" pass, "7:05" and "24:00" don't.
 */
const time = z.string().regex(/^([01]\d|2[0-3]):[0-5]\d$/);

/**
 * The forms are strict, so a weekday sent along with "day" or "weekdays" is refused, and "week"
 * can't go without one.
 */
const repeatBody = z.union([
  z.strictObject({ every: z.enum(["day", "weekdays"]), time }),
  /** Monday is 0. */
  z.strictObject({ every: z.literal("week"), weekday: z.int().min(0).max(6), time }),
]);

/** A prompt that its owner keeps. */
export type SavedAsk = {
  id: string;
  label: string;
  text: string;
  /**
   * Null while the ask doesn't repeat.
   */
  repeat: z.infer<typeof repeatBody> | null;
};

export function askRoutes(world: World) {
  const { asks } = world;
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/asks", (c) => c.json(asks.all(c.var.account.id)));

  routes.post("/v1/asks", async (c) => {
    const { text } = await readBody(c, z.strictObject({ text: z.string().trim().min(1) }));
    const own = asks.all(c.var.account.id);
    // Stands before the limit, so sending a known text again gives the kept ask with 200 even when
    // twelve are there. Apart from the trimmed ends the match is exact: another capital letter
    // makes another ask.
    const known = own.find((ask) => ask.text === text);
    if (known) return c.json(known, 200);
    if (own.length >= mostAsks) throw quotaExceeded("asks", mostAsks);
    // Line breaks and runs of spaces become one space before the cut, so they don't use up the 60
    // characters. The last trim drops a space that the cut may leave at the end.
    const label = text.replace(/\s+/g, " ").slice(0, longestLabel).trim();
    return c.json(asks.put(c.var.account.id, { id: randomUUID(), label, text, repeat: null }), 201);
  });

  // Callers pass a label or a repeat and nothing else, so id and text stay as they were.
  const change = (ownerId: string, id: string, changed: Partial<SavedAsk>) =>
    asks.put(ownerId, { ...asks.get(ownerId, id), ...changed });

  routes.patch("/v1/asks/:id", async (c) => {
    const renamed = await readBody(c, z.strictObject({ label: z.string().trim().min(1).max(longestLabel) }));
    return c.json(change(c.var.account.id, c.req.param("id"), renamed));
  });

  routes.delete("/v1/asks/:id", async (c) => {
    await expectNoBody(c);
    const { id } = asks.get(c.var.account.id, c.req.param("id"));
    asks.remove(c.var.account.id, id);
    return c.body(null, 204);
  });

  routes.put("/v1/asks/:id/repeat", async (c) => {
    const repeat = await readBody(c, repeatBody);
    return c.json(change(c.var.account.id, c.req.param("id"), { repeat }));
  });

  routes.delete("/v1/asks/:id/repeat", async (c) => {
    await expectNoBody(c);
    return c.json(change(c.var.account.id, c.req.param("id"), { repeat: null }));
  });

  return routes;
}
