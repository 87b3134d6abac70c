/*
 * Holds an event stream open for a signed-in account and sends "ready" once, then an empty
 * "changed" for each announcement.
 */
import { Hono } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { holdEventStream } from "~/service/core/streams";
import type { World } from "~/service/world";

/** Notices that something changed; what it is, the client asks for itself. */
export function changeRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  routes.get("/v1/events", (c) =>
    holdEventStream(c, world, async ({ send, ended }) => {
      // Subscribes before "ready" goes out, so a change announced in between is not missed.
      const stop = world.changes.subscribe(c.var.account.id, () => send({ event: "changed", data: "{}" }));
      await send({ event: "ready", data: "{}" });
      await ended;
      stop();
    }),
  );
  return routes;
}
