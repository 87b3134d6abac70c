/*
 * Lets a signed-in account list, add and remove the browsers that get its notifications, and send
 * itself a trial one. Each route works on the account of the session, so an endpoint given in a
 * request is only looked up among that account's own. Bodies and queries pass strict schemas
 * before anything is stored or removed.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";

const subscriptionBody = z.strictObject({
  endpoint: z.url({ protocol: /^https$/ }),
  keys: z.strictObject({ p256dh: z.string().min(1), auth: z.string().min(1) }),
});
const subscriptionQuery = z.strictObject({ endpoint: z.string().min(1) });

/** Notifications reach browsers as real ones do: through the push service of each browser's maker. */
export function pushRoutes({ limiter, pushSubscriptions }: World) {
  const routes = new Hono<SignedInEnv>();

  // A browser needs this key to subscribe, and the sender signs with its private half.
  routes.get("/v1/push/config", (c) => c.json({ enabled: true, public_key: pushSubscriptions.publicKey }));

  // Gives out the endpoints alone; the browsers' keys stay in the service.
  routes.get("/v1/push/subscriptions", (c) => c.json(pushSubscriptions.handOut(c.var.account.id)));

  routes.post("/v1/push/subscriptions", async (c) => {
    const { endpoint, keys } = await readBody(c, subscriptionBody);
    // The endpoint doubles as the record's identifier, by which it is removed later. The device
    // lets a subscription be spared when all others of the account are ended.
    pushSubscriptions.put(c.var.account.id, { id: endpoint, keys, device: c.var.session.device });
    return c.json({ endpoint }, 201);
  });

  routes.delete("/v1/push/subscriptions", (c) => {
    const { endpoint } = readQuery(c, subscriptionQuery);
    pushSubscriptions.remove(c.var.account.id, endpoint);
    return c.body(null, 204);
  });

  routes.post("/v1/push/test", async (c) => {
    await expectNoBody(c);
    const { account } = c.var;
    // Taken before the check for browsers, so a request refused with 409 counts against the limit
    // too.
    limiter.take("testPush", account.id);
    if (pushSubscriptions.all(account.id).length === 0) {
      throw new Refusal(409, { detail: "No browser is subscribed." });
    }
    // Goes out whatever kinds the account has chosen, and isn't waited for: the 204 doesn't tell
    // that it has arrived.
    pushSubscriptions.notify(account, {
      title: "ORVIK",
      body: "Notifications arrive in this browser.",
      url: "/feed",
      tag: "test",
    });
    return c.body(null, 204);
  });

  return routes;
}
