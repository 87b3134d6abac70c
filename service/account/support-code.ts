import { randomInt } from "node:crypto";
import { Hono } from "hono";
import { transports } from "~/service/auth/sessions";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectStepUp } from "~/service/auth/step-up";
import type { World } from "~/service/world";

const validMs = 10 * 60 * 1000;

/** A code that the user reads out to the support, who can then see the account's data once. */
export function supportCodeRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  for (const { transport, accountPath } of transports) {
    routes.post(`${accountPath}/support-code`, async (c) => {
      await expectStepUp(c, world, transport);
      world.limiter.take("supportCode", c.var.account.id);
      return c.json({
        code: String(randomInt(1_000_000)).padStart(6, "0"),
        expires_at: new Date(world.clock.now() + validMs).toISOString(),
      });
    });
  }
  return routes;
}
