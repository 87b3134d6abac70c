/*
 * Checks push notifications from the cipher up to the routes. The first test fixes the random
 * parts of the encryption and compares the bytes, while the others sign in to a fresh service and
 * go through its HTTP interface. There the subscriptions are made first, since a notification goes
 * to the browsers that are registered when it is sent.
 */
import { afterEach, expect, test, vi } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { encryptFor } from "./encrypt";

/** The example of RFC 8291, appendix A. */
const browserKeys = {
  p256dh: "BCVxsr7N_eNgVRqvHtD0zTZsEc6-VV-JvLexhqUzORcxaOzi6-AYWXvTBHm4bjyPjs7Vd8pZGH6SRpkNtoIAiw4",
  auth: "BTBZMqHH6r4Tts7J_aSIgg",
};

test("a message is encrypted as browsers expect it", () => {
  // Salt and sender key are random by default. Only with both given is the output the same on each
  // run and comparable with the published example.
  const encrypted = encryptFor(browserKeys, "When I grow up, I want to be a watermelon", {
    salt: Buffer.from("DGv6ra1nlYgDCS1FRnbzlw", "base64url"),
    privateKey: Buffer.from("yfVZwWD-o47AYiE3JiSTS1eTXI3EAvpf7ABIyTK-sGu", "base64url"),
  });
  // The result begins with the salt as it was passed in, then the record size 4096 in four bytes,
  // the length of the sender's key and that key. The encrypted text and its tag come last.
  expect(encrypted.toString("base64url")).toBe(
    [
      "DGv6ra1nlYgDCS1FRnbzlwAAEABBBP4z9KsN6nGRTbVYI_c7VJSPQTBtkgcy27ml",
      "mlMoZIIgDll6e3vCYLocInmYWAmS6TlzAC8wEqKK6PBru3jl7A_yl95bQpu6cVPT",
      "pK4Mqgkf1CXztLVBSt2Ks3oZwbuwXPXLWyouBWLVWGNWQexSgSxsj_Qulcy4a-fN",
    ].join(""),
  );
});

// The stubbed fetch is global and would otherwise stay in place for the tests that follow.
afterEach(() => vi.unstubAllGlobals());

test("an account's browsers get the kinds that it wants, and those that have gone are forgotten", async () => {
  // A 410 makes the sender report the browser as gone, upon which the store removes it. A 201
  // keeps it.
  const pushService = vi.fn(async (endpoint: string) => ({ status: endpoint.endsWith("gone") ? 410 : 201 }));
  vi.stubGlobal("fetch", pushService);
  const service = createService();
  const call = clientOf(service);
  const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson } });
  const token = body.access_token;
  const endpoints = ["https://push.example/here", "https://push.example/gone"];
  for (const endpoint of endpoints) {
    await call("POST", "/v1/push/subscriptions", { token, body: { endpoint, keys: browserKeys } });
  }

  // With only "wrapup" wanted, the daily brief must reach nobody. The match below also compares
  // the array's length, so one notification too many would fail it.
  await call("PATCH", "/v1/me/preferences", { token, body: { push_kinds: ["wrapup"] } });
  await call("POST", "/v1/briefs?kind=daily", { token });
  await call("POST", "/v1/briefs/wrapup", { token });
  // Both endpoints are expected, as a notification is noted before it is sent, even to a browser
  // that turns out to be gone.
  expect(service.controls.notifications()).toMatchObject(
    endpoints.map((endpoint) => ({ endpoint, notification: { title: "Evening wrap-up" } })),
  );
  // Delivery isn't awaited by whoever notifies, so the removal may happen after the response and
  // has to be polled for.
  await vi.waitFor(async () =>
    expect((await call("GET", "/v1/push/subscriptions", { token })).body).toEqual([
      { endpoint: endpoints[0] },
    ]),
  );
  // The browser that is still there may be told after the other one.
  await vi.waitFor(() => expect(pushService).toHaveBeenCalledTimes(2));
});

test("a new password ends the notifications of every browser but the one it was set in", async () => {
  const call = clientOf(createService());
  const enter = async (endpoint: string) => {
    const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson } });
    const subscription = { endpoint, keys: browserKeys };
    await call("POST", "/v1/push/subscriptions", { token: body.access_token, body: subscription });
    return body;
  };
  await enter("https://push.example/lost");
  // The change below uses the tokens of this second sign-in, which makes its browser the one that
  // stays.
  const { access_token: token, refresh_token } = await enter("https://push.example/here");
  const change = { old_password: samplePerson.password, new_password: "another-lantern-43", refresh_token };
  const { body } = await call("POST", "/v1/auth/password/change", { token, body: change });
  expect(await call("GET", "/v1/push/subscriptions", { token: body.access_token })).toMatchObject({
    body: [{ endpoint: "https://push.example/here" }],
  });
});
