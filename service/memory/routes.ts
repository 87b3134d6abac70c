import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { pageOf, pageQuery } from "~/service/core/pages";
import { readQuery } from "~/service/core/request";
import type { World } from "~/service/world";

export const memoryCategories = ["personal", "contact", "preference", "project", "general"] as const;

export type Memory = {
  id: string;
  content: string;
  category: (typeof memoryCategories)[number];
  /** The contact whom it is about. */
  subject_id: string | null;
  /** The circle's member who changed it last, until the owner keeps it. */
  by: { name: string } | null;
};

export function memoryRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  routes.get("/v1/memories", (c) =>
    c.json(pageOf(world.memories.all(c.var.account.id).reverse(), readQuery(c, z.strictObject(pageQuery)))),
  );
  return routes;
}
