import { Hono } from "hono";
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { type SignedInEnv, signedIn } from "~/service/auth/signed-in";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { createWorld } from "~/service/world";
import { holdEventStream } from "./streams";

test("a fifth open stream of an account is refused until another has ended", async () => {
  const { app, controls } = createService();
  const signIn = async (email: string) => {
    const body = { ...samplePerson, email };
    return (await clientOf({ app })("POST", "/v1/auth/login", { body })).body.access_token;
  };
  const openStream = async (token: unknown) =>
    (await app.request("/v1/events", { headers: { Authorization: `Bearer ${token}` } })).status;

  const maya = await signIn(cast.maya.email);
  const statuses: number[] = [];
  for (const _ of Array(5)) statuses.push(await openStream(maya));
  expect(statuses).toEqual([200, 200, 200, 200, 429]);
  expect(await openStream(await signIn(cast.omar.email))).toBe(200);
  controls.dropStreams();
  expect(await openStream(maya)).toBe(200);
});

test("a stream ends by itself, and goes on from the last event that the client got", async () => {
  const world = createWorld(new Date());
  const app = new Hono<SignedInEnv>().use(signedIn(world)).get("/v1/events", (c) =>
    holdEventStream(c, world, async ({ lastEventId = "0", send }) => {
      for (const id of ["1", "2", "3"]) if (id > lastEventId) await send({ id, data: `event ${id}` });
    }),
  );
  const signIn = { transport: "body", method: "password", remember: true, mfa: false } as const;
  const { accessToken } = await world.sessions.open(cast.maya, signIn);
  const read = async (headers = {}) =>
    (
      await app.request("/v1/events", { headers: { Authorization: `Bearer ${accessToken}`, ...headers } })
    ).text();
  expect((await read()).match(/event \d/g)).toEqual(["event 1", "event 2", "event 3"]);
  expect((await read({ "Last-Event-ID": "2" })).match(/event \d/g)).toEqual(["event 3"]);
});
