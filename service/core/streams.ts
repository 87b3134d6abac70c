import { once } from "node:events";
import type { Context } from "hono";
import { type SSEMessage, streamSSE } from "hono/streaming";
import type { Session } from "~/service/auth/sessions";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { World } from "~/service/world";
import { circleHeader } from "./protocol";
import { Refusal } from "./refusal";

/** Who holds a stream open, and the membership by which they do, if it is in a circle. */
type Listener = { session: Session; circle: string | undefined };

/** The event streams that are held open, so that they end with their session or when a test says so. */
export function createOpenStreams() {
  const open = new Map<AbortController, Listener>();

  function endWhere(matches: (listener: Listener) => boolean) {
    for (const [ending, listener] of open) if (matches(listener)) ending.abort();
  }

  return {
    /** Notes a stream; `ended` resolves when it has to end, whoever says so. */
    add(listener: Listener) {
      const ending = new AbortController();
      const end = () => ending.abort();
      open.set(ending, listener);
      const ended = once(ending.signal, "abort").then(() => open.delete(ending));
      return { end, ended };
    },
    countOf: (accountId: string) =>
      [...open.values()].filter(({ session }) => session.accountId === accountId).length,
    endOf: ({ id }: Session) => endWhere(({ session }) => session.id === id),
    /** Ends what a membership listens to; whoever may still listen comes back. */
    endIn: (membershipId: string) => endWhere(({ circle }) => circle === membershipId),
    endAll: () => endWhere(() => true),
  };
}

export type EventStream = {
  send: (event: SSEMessage) => Promise<void>;
  /** Resolves when the client has left or its session has ended. */
  ended: Promise<unknown>;
};

/** A browser has six connections to the service, and each stream keeps one. */
const mostStreams = 4;

const heartbeatMs = 15_000;

/** Answers with an event stream that stays open while `run` goes on, the client listens and its session lasts. */
export function holdEventStream(
  c: Context<SignedInEnv>,
  world: World,
  run: (stream: EventStream) => Promise<void>,
): Response {
  const { session } = c.var;
  if (world.streams.countOf(session.accountId) >= mostStreams) {
    throw new Refusal(429, { code: "too_many_streams" });
  }
  return streamSSE(c, async (stream) => {
    const { end, ended } = world.streams.add({ session, circle: c.req.header(circleHeader) });
    stream.onAbort(end);
    const heartbeat = setInterval(() => stream.write(": still here\n\n"), heartbeatMs);
    try {
      await Promise.race([run({ send: (event) => stream.writeSSE(event), ended }), ended]);
    } finally {
      clearInterval(heartbeat);
      end();
    }
  });
}
