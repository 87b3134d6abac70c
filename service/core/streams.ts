import type { Context } from "hono";
import { type SSEStreamingApi, streamSSE } from "hono/streaming";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { World } from "~/service/world";

/** The event streams that are held open, so that they end with their session or when a test says so. */
export function createOpenStreams() {
  const open = new Set<{ sessionId: string; close: () => void }>();

  function closeWhere(matches: (sessionId: string) => boolean) {
    for (const stream of open) if (matches(stream.sessionId)) stream.close();
  }

  return {
    /** Resolves when the stream has to end; `onAbort` tells when the client has left. */
    untilClosed(sessionId: string, onAbort: (listener: () => void) => void) {
      return new Promise<void>((resolve) => {
        const stream = {
          sessionId,
          close() {
            open.delete(stream);
            resolve();
          },
        };
        open.add(stream);
        onAbort(stream.close);
      });
    },
    closeOf: (sessionId: string) => closeWhere((owner) => owner === sessionId),
    closeAll: () => closeWhere(() => true),
  };
}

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
    const closed = world.streams.untilClosed(session.id, (listener) => stream.onAbort(listener));
    const stop = await start(stream);
    const heartbeat = setInterval(() => stream.write(": still here\n\n"), heartbeatMs);
    await closed;
    clearInterval(heartbeat);
    stop();
  });
}
