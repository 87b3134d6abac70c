/*
 * Tests the administration through its HTTP routes: who is let in, how snapshots come and go, what
 * a deletion with a ban does, and how an invite ends. Each test starts from a service of its own
 * and signs in somebody from the sample cast. What one call changes is then read back through
 * another, so the order of the calls within a test matters.
 */
import { expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf, signInAs } from "~/service/testing";
import { adminPath } from "./staff";

const { amina, jonas, lina, maya } = cast;

test("every address of the administration is closed to users, and to staff without their second factor", async () => {
  const service = createService();
  const call = clientOf(service);
  const token = await signInAs(service, maya.email);
  // The list comes from the app's own route table, so a route added under adminPath is tested
  // without being named here. Hono files middleware under the method "ALL", which is no address to
  // call.
  const addresses = service.app.routes.filter(
    ({ method, path }) => method !== "ALL" && path.startsWith(adminPath),
  );
  // Without this, a filter that matches nothing would let the loop below pass without a single
  // check.
  expect(addresses.length).toBeGreaterThan(5);

  for (const { method, path } of addresses) {
    // No record is called "any", so an address with a parameter must be refused before anything is
    // looked up. Otherwise a 404 would come back.
    const address = path.replace(/:\w+/g, "any");
    const answers = [await call(method, address), await call(method, address, { token })];
    const refusals = answers.map(({ status, body }) => [status, body.code]);
    // The address stands on both sides only so that a failure shows which route it was.
    expect([address, ...refusals]).toEqual([address, [401, "unauthorized"], [403, "admin_required"]]);
  }

  // The token is the one from before: its owner is staff now, but signed in without a second
  // factor, so the refusal changes its code from admin_required to admin_mfa_required.
  service.controls.makeStaff(maya.email, true);
  expect(await call("GET", `${adminPath}/me`, { token })).toMatchObject({
    status: 403,
    body: { code: "admin_mfa_required" },
  });
});

test("what staff do to snapshots stands in the trail, and old ones go by themselves", async () => {
  const service = createService();
  const call = clientOf(service);
  const token = await signInAs(service, amina.email);
  const trail = async () => {
    const { body } = await call("GET", `${adminPath}/dashboard`, { token });
    return Object(body).audit.map(({ action, target }: Record<string, string>) => [action, target]);
  };
  const { body: taken } = await call("POST", `${adminPath}/backups`, { token });
  // The snapshot comes as raw bytes, so this asks the app directly and sets the header itself.
  const archive = await service.app.request(`${adminPath}/backups/${taken.name}`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  expect((await archive.arrayBuffer()).byteLength).toBe(taken.size_bytes);
  await call("DELETE", `${adminPath}/backups/${taken.name}`, { token });
  // The trail has its newest entry first, so the three deeds stand in reverse order.
  expect((await trail()).slice(0, 3)).toEqual([
    ["backup.delete", taken.name],
    ["backup.download", taken.name],
    ["backup.create", taken.name],
  ]);

  // Snapshots are kept for 30 days. Those from day -7 and day -14 are past that after 29 more
  // days, the one from day 0 is not, and the one taken above was deleted: one is left.
  service.controls.advanceClock(29 * 24 * 60 * 60);
  const later = await signInAs(service, amina.email);
  const { body: left } = await call("GET", `${adminPath}/backups`, { token: later });
  expect(left).toHaveLength(1);
});

test("whoever staff delete with a ban stays out, with the addresses that nobody else comes from", async () => {
  const service = createService();
  const call = clientOf(service);
  const token = await signInAs(service, amina.email);
  const deletion = "?ban=true&reason=Spam";
  // Jonas is staff, and staff can't be deleted here.
  expect(await call("DELETE", `${adminPath}/accounts/${jonas.id}${deletion}`, { token })).toMatchObject({
    status: 403,
  });
  const { body } = await call("DELETE", `${adminPath}/accounts/${lina.id}${deletion}`, { token });
  // The ban of the email comes first, then one for each address that nobody else uses. Lina has
  // two addresses, of which one is shared, so nothing is left for "more".
  const [mail, home, ...more] = Object(body.banned);
  expect([mail.value, home.kind, more, body.spared_ips]).toEqual([lina.email, "ip", [], ["198.51.100.7"]]);

  // The third argument is the environment that Hono hands to its handlers. It stands in for the
  // socket from which the caller's address is read.
  const from = (remoteAddress: string) =>
    service.app.request(
      "/v1/auth/google/authorize",
      { method: "POST" },
      {
        incoming: { socket: { remoteAddress } },
      },
    );
  // The banned address gets 403. The spared one gets past the ban and fails only with 415, as the
  // request carries no JSON.
  expect([(await from(home.value)).status, (await from("198.51.100.7")).status]).toEqual([403, 415]);

  const ban = (value: string) =>
    call("POST", `${adminPath}/bans`, { token, body: { kind: value.includes("@") ? "email" : "ip", value } });
  expect((await ban(amina.email)).status).toBe(403);
  // Another way of writing an address that the sample bans hold already. It has to come back in
  // the one form under which bans are compared.
  expect((await ban("2001:DB8:4F1:0::9C")).body.value).toBe("2001:db8:4f1::9c");
  // No part of an IPv4 address goes beyond 255.
  expect((await ban("203.0.113.300")).status).toBe(422);
});

test("an invite that let somebody in is revoked before it can be deleted", async () => {
  const service = createService();
  const call = clientOf(service);
  const token = await signInAs(service, amina.email);
  const path = `${adminPath}/invites`;
  const find = async (code: string) =>
    Object(await call("GET", path, { token })).body.find((invite: { code: string }) => invite.code === code);
  const invite = { count: 1, note: "", max_uses: 2, expires_at: null };
  expect(await call("POST", path, { token, body: { ...invite, expires_at: "2026-01-01" } })).toMatchObject({
    status: 422,
    body: { errors: [{ loc: ["body", "expires_at"] }] },
  });
  const { code } = Object((await call("POST", path, { token, body: invite })).body)[0];
  const registration = {
    email: "newcomer@example.com",
    password: "quiet-harbour-77",
    accepted_terms: true,
    language: "en",
    timezone: "Asia/Dubai",
    invite_code: code,
  };
  expect((await call("POST", "/v1/auth/register", { body: registration })).status).toBe(200);
  expect(await find(code)).toMatchObject({ uses: 1, used_by_all: [{ email: registration.email }] });
  // The same call does two things in turn: the first marks the invite as revoked and leaves it in
  // the list, the second takes it out.
  await call("DELETE", `${path}/${code}`, { token });
  expect((await find(code)).revoked_at).not.toBeNull();
  await call("DELETE", `${path}/${code}`, { token });
  expect(await find(code)).toBeUndefined();
});
