import { Hono } from "hono";
import { emailVerified, type SignedInEnv, signedIn } from "~/service/auth/signed-in";
import type { World } from "~/service/world";
import type { MediaFile } from "./store";

export function mediaRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  routes.use(signedIn(world), emailVerified);

  routes.get("/", (c) => c.json(world.media.of(c.var.account.id).map(recordOf)));
  routes.get("/:id", (c) => c.json(recordOf(world.media.get(c.var.account.id, c.req.param("id")))));
  routes.get("/:id/download", (c) => {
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
