import { Hono } from "hono";
import { emailVerified, type SignedInEnv, signedIn } from "~/service/auth/signed-in";
import { holdEventStream } from "~/service/core/streams";
import type { World } from "~/service/world";

/** Notices that something changed; what it is, the client asks for itself. */
export function eventRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  routes.get("/", signedIn(world), emailVerified, (c) =>
    holdEventStream(c, world, async (stream) => {
      await stream.writeSSE({ event: "ready", data: "{}" });
      return world.changes.subscribe(c.var.account.id, () =>
        stream.writeSSE({ event: "changed", data: "{}" }),
      );
    }),
  );
  return routes;
}
