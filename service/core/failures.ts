import { createMiddleware } from "hono/factory";
import type { ServiceEnv } from "~/service/auth/signed-in";
import { Refusal } from "./refusal";

/**
 * How a request goes wrong. The body is cut or stalls after the request has been carried out. A connection that breaks
 * before any answer is for the test's browser to play: a real one sends such a request again by itself.
 */
type How =
  | {
      kind: "refuse";
      status: number;
      code?: string;
      retryAfterSeconds?: number;
      fields?: Record<string, unknown>;
      afterMs?: number;
    }
  | { kind: "delay"; ms: number }
  | { kind: "cut-body" | "stall-body" };

/** The next `times` requests to this path (one, if it isn't said), and with this method if there is one, go wrong. */
type Failure = { path: string; method?: string; times?: number; how: How };

export type PlannedFailures = ReturnType<typeof createPlannedFailures>;

export function createPlannedFailures() {
  let planned: (Failure & { times: number })[] = [];

  function take(path: string, method: string) {
    const failure = planned.find((one) => one.path === path && (one.method ?? method) === method);
    if (!failure) return undefined;
    failure.times -= 1;
    planned = planned.filter((one) => one.times > 0);
    return failure.how;
  }

  const middleware = createMiddleware<ServiceEnv>(async (c, next) => {
    const failure = c.req.method === "OPTIONS" ? undefined : take(c.req.path, c.req.method);
    switch (failure?.kind) {
      case "refuse":
        await pause(failure.afterMs ?? 0);
        throw new Refusal(failure.status, failure);
      case "delay":
        await pause(failure.ms);
    }
    await next();
    if (failure?.kind === "cut-body" || failure?.kind === "stall-body") {
      c.res = new Response(halfOf(await c.res.text(), failure.kind === "stall-body", c.env), c.res);
    }
  });

  return {
    middleware,
    add(failure: Failure) {
      planned.push({ ...failure, times: failure.times ?? 1 });
    },
  };
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** An answer that fails at once would become an error answer instead of half an answer. */
const untilSent = () => pause(50);

/** The first half of a text, after which the connection breaks or says nothing more. */
function halfOf(text: string, stalls: boolean, bindings: ServiceEnv["Bindings"] | undefined): ReadableStream {
  const half = new TextEncoder().encode(text.slice(0, text.length / 2));
  return new ReadableStream({
    start: (controller) => controller.enqueue(half),
    async pull(controller) {
      if (stalls) return;
      await untilSent();
      if (bindings?.outgoing) bindings.outgoing.destroy();
      else controller.error(new Error("The connection broke off."));
    },
  });
}
