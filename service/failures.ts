import { RESPONSE_ALREADY_SENT } from "@hono/node-server/utils/response";
import { createMiddleware } from "hono/factory";
import { z } from "zod";
import type { ServiceEnv } from "./auth/signed-in";
import { Refusal } from "./refusal";

/** How a request goes wrong. The last three happen after the request has been carried out. */
const how = z.discriminatedUnion("kind", [
  z.strictObject({
    kind: z.literal("refuse"),
    status: z.int().min(400).max(599),
    code: z.string().optional(),
    retryAfterSeconds: z.int().optional(),
    afterMs: z.int().default(0),
    fields: z.record(z.string(), z.unknown()).optional(),
  }),
  z.strictObject({ kind: z.literal("delay"), ms: z.int() }),
  z.strictObject({ kind: z.literal("drop") }),
  z.strictObject({ kind: z.literal("lose-answer") }),
  z.strictObject({ kind: z.literal("cut-body") }),
  z.strictObject({ kind: z.literal("stall-body") }),
]);

export const failureSchema = z.strictObject({
  path: z.string(),
  method: z.string().optional(),
  times: z.int().min(1).default(1),
  how,
});

/** The next `times` requests to this path, and with this method if there is one, go wrong in this way. */
export type Failure = z.input<typeof failureSchema>;

export type PlannedFailures = ReturnType<typeof createPlannedFailures>;

export function createPlannedFailures() {
  let planned: z.output<typeof failureSchema>[] = [];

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
        await pause(failure.afterMs);
        throw new Refusal(failure.status, failure);
      case "drop":
        return breakConnection(c.env);
      case "delay":
        await pause(failure.ms);
    }
    await next();
    if (failure?.kind === "lose-answer") return breakConnection(c.env);
    if (failure?.kind === "cut-body" || failure?.kind === "stall-body") {
      c.res = new Response(halfOf(await c.res.text(), failure.kind === "stall-body", c.env), c.res);
    }
  });

  return {
    middleware,
    add(failure: Failure) {
      planned.push(failureSchema.parse(failure));
    },
  };
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Without a server of Node's own, the best there is: an answer whose body breaks off at once. */
function breakConnection(bindings: ServiceEnv["Bindings"] | undefined): Response {
  if (!bindings?.outgoing)
    return new Response(new ReadableStream({ pull: (body) => body.error(brokenOff()) }));
  bindings.outgoing.destroy();
  return RESPONSE_ALREADY_SENT;
}

const brokenOff = () => new Error("The connection broke off.");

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
      else controller.error(brokenOff());
    },
  });
}
