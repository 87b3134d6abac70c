import { Hono } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { World } from "~/service/world";

export type MediaFile = { id: string; filename: string; mime: string; bytes: Uint8Array<ArrayBuffer> };

export function mediaRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/media", (c) => c.json(world.media.all(c.var.account.id).map(recordOf)));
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
