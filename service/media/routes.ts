import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { readQuery } from "~/service/core/request";
import type { World } from "~/service/world";

export type MediaFile = { id: string; filename: string; mime: string; bytes: Uint8Array<ArrayBuffer> };

const listQuery = z.strictObject({ limit: z.coerce.number().int().min(1).max(100).default(100) });

export function mediaRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/media", (c) => {
    const { limit } = readQuery(c, listQuery);
    return c.json(world.media.all(c.var.account.id).reverse().slice(0, limit).map(recordOf));
  });
  routes.get("/v1/media/:id", (c) => c.json(recordOf(world.media.get(c.var.account.id, c.req.param("id")))));
  routes.get("/v1/media/:id/download", (c) => {
    const { bytes, filename, mime } = world.media.get(c.var.account.id, c.req.param("id"));
    return c.body(bytes, 200, {
      "Content-Type": mime,
      "Content-Disposition": `attachment; filename*=UTF-8''${encodeURIComponent(filename)}`,
    });
  });

  return routes;
}

function recordOf({ id, filename, mime, bytes }: MediaFile) {
  return { id, filename, mime, size_bytes: bytes.length };
}
