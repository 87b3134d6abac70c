/*
 * Exercises the event stream through the app itself: how many streams an account may hold open,
 * and what ends them. Both tests sign in over the login route first, because the stream is opened
 * with a bearer token.
 */
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { circleHeader } from "./protocol";

test("a fifth open stream of an account is refused until another has ended", async () => {
  const { app, controls } = createService();
  const signIn = async (email: string) => {
    const body = { ...samplePerson, email };
    return (await clientOf({ app })("POST", "/v1/auth/login", { body })).body.access_token;
  };
  // Only the status is taken and the body is left unread, so an accepted stream stays open while
  // the next is requested.
  const openStream = async (token: unknown) =>
    (await app.request("/v1/events", { headers: { Authorization: `Bearer ${token}` } })).status;

  const maya = await signIn(cast.maya.email);
  const statuses: number[] = [];
  // One after another, so that it is the fifth that meets the limit.
  for (const _ of Array(5)) statuses.push(await openStream(maya));
  expect(statuses).toEqual([200, 200, 200, 200, 429]);
  // Another account still gets its stream, so the limit isn't shared.
  expect(await openStream(await signIn(cast.omar.email))).toBe(200);
  controls.dropStreams();
  expect(await openStream(maya)).toBe(200);
});

test("who listens in a circle is let go when its owner deletes the account", async () => {
  const { app } = createService();
  const call = clientOf({ app });
  const signIn = async ({ email }: { email: string }) =>
    (await call("POST", "/v1/auth/login", { body: { ...samplePerson, email } })).body;
  const { access_token: token } = await signIn(cast.lina);
  const [{ id }] = Object((await call("GET", "/v1/circles", { token })).body);
  const headers = { Authorization: `Bearer ${token}`, [circleHeader]: id };
  // Not awaited here: the text is complete only when the stream ends, which the deletion below has
  // to bring about.
  const heard = (await app.request("/v1/events", { headers })).text();

  const { access_token, refresh_token } = await signIn(cast.maya);
  const body = { password: samplePerson.password, refresh_token };
  expect((await call("DELETE", "/v1/me", { token: access_token, body })).status).toBe(204);
  // This resolves only if the stream was closed; otherwise the test would run into its timeout.
  expect(await heard).toContain("ready");
});
