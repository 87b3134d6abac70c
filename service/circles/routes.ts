import { Hono } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { World } from "~/service/world";

export function circleRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/circles", (c) =>
    c.json(
      world.circles.joinedBy(c.var.user.id).map(({ circle, member }) => {
        const owner = world.accounts.get(circle.ownerId);
        return {
          id: member.id,
          owner: { name: owner?.displayName ?? "", email: owner?.email },
          preset: member.preset,
          status: member.paused ? "paused" : "active",
          grants: member.grants,
          sends_enabled: circle.sendsEnabled,
          notify_cards: member.notifyCards,
        };
      }),
    ),
  );

  return routes;
}
