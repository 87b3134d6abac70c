/*
 * Lists the servers with what an account has to do with each, and connects or removes them. An
 * open server is tied at once; one with a sign-in gets a request and a link, and is tied when the
 * consent page is agreed to. Both sides build that address with startPath, here with a real id and
 * there with ":id" as the pattern.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { displayOptions } from "~/service/connections/routes";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import { createSearch } from "~/service/core/search";
import type { World } from "~/service/world";
import { serverOf, servers } from "./directory";

const listQuery = z.strictObject({ q: z.string().min(1).optional() });

/** Where the sign-in to a server begins. */
export const startPath = (id: string) => `/v1/mcp/servers/${id}/start`;

/** The servers whose tools the assistant can use, and which of them an account has connected. */
export function mcpRoutes(world: World) {
  const { serverTies } = world;
  const routes = new Hono<SignedInEnv>();

  routes.get("/v1/mcp/servers", (c) => {
    const { q = "" } = readQuery(c, listQuery);
    const { finds } = createSearch(q);
    const found = servers.filter(({ name, category, host }) => finds(name, category, host));
    // The stray mark stays out of the answer. A lapsed tie counts as not connected but asks for a
    // new sign-in, as with Maya's mood-wall; without a tie both are false and the label is null.
    const items = found.map(({ isStray, ...server }) => {
      const tie = serverTies.find(c.var.account.id, server.id);
      return {
        ...server,
        connected: tie !== undefined && !tie.lapsed,
        reauth_required: tie?.lapsed ?? false,
        account_label: tie?.label ?? null,
      };
    });
    return c.json({ items });
  });

  routes.post("/v1/mcp/servers/:id/authorize", async (c) => {
    await readBody(c, displayOptions);
    const { id, auth, connectable, isStray } = serverOf(c);
    const accountId = c.var.account.id;
    // Has to come before the look at auth: servers with a key or a locked door would otherwise get
    // as far as a sign-in link.
    if (!connectable) throw new Refusal(409, { detail: "This server can't be connected yet." });
    if (auth === "none") {
      serverTies.put(accountId, { id, label: null });
      return c.json({ method: "none", connected: true });
    }
    // The link leads back to the origin that was asked, except for a stray server.
    const origin = isStray ? strayOrigin : new URL(c.req.url).origin;
    const request = serverTies.ask(accountId, id);
    return c.json({
      method: "oauth_redirect",
      authorize_url: `${origin}${startPath(id)}?request=${request}`,
    });
  });

  routes.delete("/v1/mcp/servers/:id", async (c) => {
    await expectNoBody(c);
    const { id } = serverTies.get(c.var.account.id, serverOf(c).id);
    serverTies.remove(c.var.account.id, id);
    return c.body(null, 204);
  });

  return routes;
}

/** Looks like the server's own at a glance. */
const strayOrigin = "https://free-floor-plans.example.sign-in.example";
