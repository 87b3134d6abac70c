import { createECDH } from "node:crypto";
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

/** Keeps subscriptions, each by its endpoint. Like the mails, a notification goes nowhere but to the page of sent mails. */
export function pushRoutes(world: World) {
  const routes = new Hono<SignedInEnv>();
  const keys = createECDH("prime256v1");
  const publicKey = keys.generateKeys("base64url");

  routes.get("/v1/push/config", (c) => c.json({ enabled: true, public_key: publicKey }));

  routes.get("/v1/push/subscriptions", (c) =>
    c.json(world.pushSubscriptions.all(c.var.account.id).map(({ id }) => ({ endpoint: id }))),
  );

  routes.post("/v1/push/subscriptions", async (c) => {
    const { endpoint } = await readBody(c, subscriptionBody);
    world.pushSubscriptions.put(c.var.account.id, { id: endpoint });
    return c.json({ endpoint }, 201);
  });

  routes.delete("/v1/push/subscriptions", (c) => {
    const { endpoint } = readQuery(c, subscriptionQuery);
    world.pushSubscriptions.remove(c.var.account.id, endpoint);
    return c.body(null, 204);
  });

  routes.post("/v1/push/test", async (c) => {
    await expectNoBody(c);
    const { account } = c.var;
    world.limiter.take("testPush", account.id);
    const browsers = world.pushSubscriptions.all(account.id).length;
    if (browsers === 0) throw new Refusal(409, { detail: "No browser is subscribed." });
    world.mailbox.send({
      to: account.email,
      subject: "Test notification",
      text: `Push notifications don't leave this machine. This one was meant for ${browsers} of your browsers.`,
    });
    return c.body(null, 204);
  });

  return routes;
}
