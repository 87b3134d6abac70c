import type { Context } from "hono";
import { Hono } from "hono";
import { type SSEStreamingApi, streamSSE } from "hono/streaming";
import { emailVerified, type SignedInEnv, signedIn } from "./auth/signed-in";
import type { World } from "./world";

const heartbeatMs = 15_000;

/**
 * Holds an event stream open until the client leaves or its session ends. `start` sends the first events and
 * gives back how to stop what it began.
 */
export function holdEventStream(
  c: Context<SignedInEnv>,
  world: World,
  start: (stream: SSEStreamingApi) => Promise<() => void>,
): Response {
  const { session } = c.var;
  return streamSSE(c, async (stream) => {
    const stop = await start(stream);
    const heartbeat = setInterval(() => stream.write(": still here\n\n"), heartbeatMs);
    await world.streams.untilClosed(session.id, (listener) => stream.onAbort(listener));
    clearInterval(heartbeat);
    stop();
  });
}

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
