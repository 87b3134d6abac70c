import { once } from "node:events";
import type { Context } from "hono";
import { type SSEMessage, streamSSE } from "hono/streaming";
import type { Session } from "~/service/auth/sessions";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { World } from "~/service/world";
import { Refusal } from "./refusal";

/** The event streams that are held open, so that they end with their session or when a test says so. */
export function createOpenStreams() {
  const open = new Map<AbortController, Session>();

  function endWhere(matches: (session: Session) => boolean) {
    for (const [ending, session] of open) if (matches(session)) ending.abort();
  }

  return {
    /** Notes a stream. It ends when the answer is aborted, whoever does it. */
    add(session: Session): AbortController {
      const ending = new AbortController();
      open.set(ending, session);
      ending.signal.addEventListener("abort", () => open.delete(ending));
      return ending;
    },
    countOf: (accountId: string) =>
      [...open.values()].filter((session) => session.accountId === accountId).length,
    endOf: ({ id }: Session) => endWhere((session) => session.id === id),
    endAll: () => endWhere(() => true),
  };
}

/** What a route does with the stream that it holds open. */
export type EventStream = {
  /** The last event that the client got of an earlier stream: it wants what came after. */
  lastEventId: string | undefined;
  send: (event: SSEMessage) => Promise<void>;
  /** Ends the stream from the service's side, once all is sent. */
  end: () => void;
};

/** A browser has six connections to the service, and each stream keeps one. */
const mostStreams = 4;

const heartbeatMs = 15_000;

/**
 * Holds an event stream open until the client leaves, its session ends or the route ends it. `start` sends the first
 * events and gives back how to stop what it began.
 */
export function holdEventStream(
  c: Context<SignedInEnv>,
  world: World,
  start: (stream: EventStream) => Promise<() => void>,
): Response {
  const { session } = c.var;
  if (world.streams.countOf(session.accountId) >= mostStreams) {
    throw new Refusal(429, { code: "too_many_streams" });
  }
  const lastEventId = c.req.header("Last-Event-ID");
  return streamSSE(c, async (stream) => {
    const ending = world.streams.add(session);
    const end = () => ending.abort();
    stream.onAbort(end);
    const stop = await start({ lastEventId, send: (event) => stream.writeSSE(event), end });
    const heartbeat = setInterval(() => stream.write(": still here\n\n"), heartbeatMs);
    if (!ending.signal.aborted) await once(ending.signal, "abort");
    clearInterval(heartbeat);
    stop();
  });
}
