import { Hono } from "hono";
import type { SignedInEnv } from "~/service/auth/signed-in";
import type { World } from "~/service/world";

/** How each provider is connected, in the order in which they are listed. */
const providers = {
  telegram: { method: "phone_code" },
  whatsapp: { method: "qr" },
  google: { method: "oauth_redirect" },
  outlook: { method: "oauth_redirect" },
  notion: { method: "oauth_redirect" },
  github: { method: "oauth_redirect" },
} as const;
export type Provider = keyof typeof providers;

/** An outside account that is connected, or was until it signed ORVIK out. */
export type Connection = {
  id: Provider;
  /** As the account's owner knows it. */
  label: string;
  connectedAt: string;
  lapsed?: boolean;
};

export function connectionRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/connections", (c) => {
    const connections = world.connections.all(c.var.account.id);
    const items = Object.entries(providers).map(([provider, auth]) => {
      const connection = connections.find(({ id }) => id === provider);
      return {
        provider,
        connected: connection !== undefined && !connection.lapsed,
        reauth_required: connection?.lapsed ?? false,
        account_label: connection?.label ?? null,
        connected_at: connection?.connectedAt ?? null,
        auth,
      };
    });
    return c.json({ items });
  });

  return routes;
}
