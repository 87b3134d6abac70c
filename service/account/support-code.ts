import { Hono } from "hono";
import { transports } from "~/service/auth/sessions";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectStepUp } from "~/service/auth/step-up";
import type { World } from "~/service/world";

/** A code that the user reads out to the support, which can then look at the account's data once. */
export function supportCodeRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  for (const { transport, accountPath } of transports) {
    routes.post(`${accountPath}/support-code`, async (c) => {
      await expectStepUp(c, world, transport);
      const { id } = c.var.account;
      world.limiter.take("supportCode", id);
      const { code, minutes } = world.oneTimeCodes.issue("support", id);
      return c.json({ code, expires_at: new Date(world.clock.now() + minutes * 60_000).toISOString() });
    });
  }
  return routes;
}
