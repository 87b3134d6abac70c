import { expect, test } from "vitest";
import { samplePerson } from "./account/sample";
import { cast } from "./sample/cast";
import { createService } from "./service";
import { clientOf } from "./testing";
import { createWorld } from "./world";

const { maya } = cast;

test("no store keeps anything of a deleted account", () => {
  const { stores, pushSubscriptions, telegramBot } = createWorld(new Date());
  pushSubscriptions.put(maya.id, { id: "https://push.example/1", keys: { p256dh: "key", auth: "key" } });
  telegramBot.link(telegramBot.codeOf(maya.id));
  for (const [name, store] of Object.entries(stores)) {
    store.forget(maya.id);
    expect([name, store.handOut(maya.id)]).toEqual([name, store.handOut("nobody")]);
  }
});

test("an export holds what every store has, and the files", async () => {
  const service = createService();
  const call = clientOf(service);
  const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson } });
  const token = body.access_token;
  const { password } = samplePerson;
  await call("POST", "/v1/push/subscriptions", {
    token,
    body: { endpoint: "https://push.example/1", keys: { p256dh: "key", auth: "key" } },
  });

  await call("POST", "/v1/me/exports", { token, body: { password, refresh_token: body.refresh_token } });
  const [mail] = service.controls.mails(samplePerson.email);
  await call("POST", "/v1/me/exports/confirm", { token, body: { token: mail?.link?.split("=")[1] } });
  service.controls.advanceClock(10);
  const { body: state } = await call("GET", "/v1/me/exports", { token });
  const archive = await service.app.request(`/v1/me/exports/${Object(state.export).id}/download`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  const text = await archive.text();
  for (const expected of [
    "https://push.example/1",
    "Keep the old steel beams in sight",
    "Kitchen budget.csv",
  ]) {
    expect(text).toContain(expected);
  }
});

test("whoever was signed in stays so when the service starts anew", async () => {
  const first = createService();
  const { body } = await clientOf(first)("POST", "/v1/auth/login", { body: { ...samplePerson } });
  const next = clientOf(createService({ sessionState: first.sessionState }));
  expect(await next("GET", "/v1/me", { token: body.access_token })).toMatchObject({ body: { id: maya.id } });
});

test("the service's days begin with the moment it is given, in Dubai", () => {
  const { clock } = createWorld(new Date("2026-10-14T22:30:00Z"));
  expect([clock.date(0), clock.at(-1, "09:15")]).toEqual(["2026-10-15", "2026-10-14T09:15:00+04:00"]);
});
