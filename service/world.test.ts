/*
 * Checks the service as a whole: that a deletion leaves nothing behind, that an export holds what
 * the stores have, that sessions outlive a restart and that days are counted in Dubai's time. Two
 * tests work on a bare world, the others on a running service through its HTTP API. The deletion
 * is tested twice, once store by store and once by watching the maps that the service writes to,
 * which also finds data kept outside the stores.
 */
import { expect, test, vi } from "vitest";
import { samplePerson } from "./account/sample";
import { cast } from "./sample/cast";
import { createService, type Service } from "./service";
import { clientOf, readZip } from "./testing";
import { createWorld } from "./world";

const { maya } = cast;

test("no store keeps anything of a deleted account", () => {
  const { stores, pushSubscriptions, telegramBot } = createWorld(new Date());
  // Gives the account a browser and a linked bot, so that these two stores have something to
  // forget.
  pushSubscriptions.put(maya.id, {
    id: "https://push.example/1",
    keys: { p256dh: "key", auth: "key" },
    device: "laptop",
  });
  telegramBot.link(telegramBot.codeOf(maya.id));
  for (const [name, store] of Object.entries(stores)) {
    store.forget(maya.id);
    // An account that never existed is the measure of empty. The store's name is compared along
    // with it so that a failure tells which store kept something.
    expect([name, store.handOut(maya.id)]).toEqual([name, store.handOut("nobody")]);
  }
});

test("an export is an archive of what every store has, with the files", async () => {
  const service = createService();
  const { token, refresh_token, call } = await enter(service);
  await call("POST", "/v1/push/subscriptions", {
    token,
    body: { endpoint: "https://push.example/1", keys: { p256dh: "key", auth: "key" } },
  });
  await call("POST", "/v1/me/exports", { token, body: { password: samplePerson.password, refresh_token } });
  const [mail] = service.controls.mails(samplePerson.email);
  // The token is what follows the first equals sign in the mailed link; the export doesn't go on
  // without it.
  await call("POST", "/v1/me/exports/confirm", { token, body: { token: mail?.link?.split("=")[1] } });
  service.controls.advanceClock(10);
  const status = () => call("GET", "/v1/me/exports", { token });
  await expect.poll(status, { timeout: 10_000 }).toMatchObject({ body: { state: "ready" } });
  const { body: state } = await status();

  // Asked of the app directly, because clientOf reads each answer as text and parses it as JSON,
  // which an archive is not.
  const archive = await service.app.request(`/v1/me/exports/${Object(state.export).id}/download`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  // Fails by itself if a file's checksum doesn't match.
  const files = readZip(new Uint8Array(await archive.arrayBuffer()));
  const text = (name: string) => new TextDecoder().decode(files.get(name));
  expect(text("json/pushSubscriptions.json")).toContain("https://push.example/1");
  expect(text("memories.html")).toContain("Tea at four");
  const [budget = ""] = [...files.keys()].filter((name) => name.endsWith("Kitchen budget.csv"));
  expect(text(budget)).toContain("Joinery");
  expect(text("index.html")).toContain('href="media.html"');
});

test("whatever an area keeps for an account is on the list of what goes with it", async () => {
  // Has to come before the service is made, so that maps filled at the start are seen too. The spy
  // still lets each write through.
  const kept = vi.spyOn(Map.prototype, "set");
  const service = createService();
  const { token, refresh_token, call } = await enter(service);
  // Takes the GET routes under /v1 that have no parameter or wildcard, as these can be called just
  // as they are.
  const paths = service.app.routes.flatMap(({ method, path }) =>
    method === "GET" && /^\/v1[^:*]*$/.test(path) ? path : [],
  );
  for (const path of paths) {
    const answer = await service.app.request(path, { headers: { Authorization: `Bearer ${token}` } });
    // The body is dropped unread, since waiting for the end of a stream that stays open would hold
    // up the loop.
    await answer.body?.cancel();
  }
  const { password } = samplePerson;
  for (const path of ["/v1/me/exports/code", "/v1/me/support-code"]) {
    await call("POST", path, { token, body: { refresh_token } });
  }
  await call("POST", "/v1/me/exports", { token, body: { password, refresh_token } });
  expect(await call("DELETE", "/v1/me", { token, body: { password, refresh_token } })).toMatchObject({
    status: 204,
  });

  // The contexts are the maps on which set was called, each taken once. They are collected before
  // the spy is removed, as restoring clears its records.
  const maps = new Set(kept.mock.contexts.filter((one) => one instanceof Map));
  kept.mockRestore();
  // Looks for the account's id in the keys. An entry such as [3, 1760000000] is passed over as
  // mere numbers, and so is an empty map, but [3, "laptop"] or null counts as something left.
  const left = [...maps].flatMap((map) =>
    [...map].filter(([key, value]) => String(key).includes(maya.id) && saysSomething(value)),
  );
  expect(left).toEqual([]);
});

/** Counts and moments alone, such as those of a limit, say nothing of anybody. */
const saysSomething = (value: unknown): boolean =>
  value instanceof Map || value instanceof Set
    ? value.size > 0
    : [value].flat().some((one) => typeof one !== "number");

/**
 * Unlike the helper of the same name in testing, this one returns the refresh token too, which
 * exports and the deletion ask for. It expects a login without a second factor.
 */
async function enter(service: Service) {
  const call = clientOf(service);
  const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson } });
  return { call, token: body.access_token, refresh_token: body.refresh_token };
}

test("whoever was signed in stays so when the service starts anew", async () => {
  const first = createService();
  const { body } = await clientOf(first)("POST", "/v1/auth/login", { body: { ...samplePerson } });
  // The session state is all that passes from the first service to the second, and the old access
  // token must still work there.
  const next = clientOf(createService({ sessionState: first.sessionState }));
  expect(await next("GET", "/v1/me", { token: body.access_token })).toMatchObject({ body: { id: maya.id } });
});

test("the service's days begin with the moment it is given, in Dubai", () => {
  // 22:30 UTC on the 14th is 02:30 on the 15th in Dubai. Day 0 is therefore the 15th, and day -1
  // at 09:15 falls on the 14th.
  const { clock } = createWorld(new Date("2026-10-14T22:30:00Z"));
  expect([clock.date(0), clock.at(-1, "09:15")]).toEqual(["2026-10-15", "2026-10-14T09:15:00+04:00"]);
});
