/*
 * Shows the consent page for a sign-in that was begun, and takes the answer. The request's key
 * comes with the link and then with the form, and leads back to the account and the server kept
 * under it. A key that leads nowhere gets the outdated page in both routes.
 */
import { Hono } from "hono";
import type { ServiceEnv } from "~/service/auth/signed-in";
import { consentEnd, consentForm, consentPage, outdated } from "~/service/connections/pages";
import { checkShape } from "~/service/core/request";
import type { World } from "~/service/world";
import { serverOf } from "./directory";
import { startPath } from "./routes";

/** Plays the page on which a server asks whether ORVIK may use it. */
export function mcpPages({ serverTies, accounts }: World) {
  const routes = new Hono<ServiceEnv>();

  routes.get(startPath(":id"), (c) => {
    const request = c.req.query("request") ?? "";
    const asked = serverTies.requested(request);
    if (!asked) return outdated(c);
    return c.html(consentPage(request, serverOf(c).name, accounts.get(asked.accountId)?.email ?? ""));
  });

  routes.post(startPath(":id"), async (c) => {
    const { request, answer } = checkShape(await c.req.parseBody(), consentForm, "form");
    const asked = serverTies.requested(request);
    if (!asked) return outdated(c);
    const { accountId, serverId: id } = asked;
    // Agreeing uses the request up, so its key can't connect a second time. Any other answer
    // leaves it open.
    if (answer === "agree") {
      serverTies.endRequest(request);
      serverTies.put(accountId, { id, label: accounts.get(accountId)?.email ?? null });
    }
    return c.html(consentEnd(answer));
  });

  return routes;
}
