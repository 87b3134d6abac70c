import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { adminPath } from "./staff";

const { amina, maya } = cast;

async function signIn(service: ReturnType<typeof createService>, email: string) {
  const call = clientOf(service);
  const { password } = samplePerson;
  const { body } = await call("POST", "/v1/auth/login", { body: { email, password } });
  if (!body.challenge) return body.access_token;
  const code = service.controls.authenticatorCode(email);
  const answer = await call("POST", "/v1/auth/mfa/verify", { body: { challenge: body.challenge, code } });
  return answer.body.access_token;
}

test("every address of the administration is closed to users, and to staff without their second factor", async () => {
  const service = createService();
  const call = clientOf(service);
  const token = await signIn(service, maya.email);
  const addresses = service.app.routes.filter(
    ({ method, path }) => method !== "ALL" && path.startsWith(adminPath),
  );
  expect(addresses.length).toBeGreaterThan(5);

  for (const { method, path } of addresses) {
    const address = path.replace(/:\w+/g, "any");
    const answers = [await call(method, address), await call(method, address, { token })];
    const refusals = answers.map(({ status, body }) => [status, body.code]);
    expect([address, ...refusals]).toEqual([address, [401, "unauthorized"], [403, "admin_required"]]);
  }

  service.controls.makeStaff(maya.email, true);
  expect(await call("GET", `${adminPath}/me`, { token })).toMatchObject({
    status: 403,
    body: { code: "admin_mfa_required" },
  });
});

test("what staff do to snapshots stands in the trail, and old ones go by themselves", async () => {
  const service = createService();
  const call = clientOf(service);
  const token = await signIn(service, amina.email);
  const trail = async () => {
    const { body } = await call("GET", `${adminPath}/dashboard`, { token });
    return Object(body).audit.map(({ action, target }: Record<string, string>) => [action, target]);
  };
  const { body: taken } = await call("POST", `${adminPath}/backups`, { token });
  const archive = await service.app.request(`${adminPath}/backups/${taken.name}`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  expect((await archive.arrayBuffer()).byteLength).toBe(taken.size_bytes);
  await call("DELETE", `${adminPath}/backups/${taken.name}`, { token });
  expect((await trail()).slice(0, 3)).toEqual([
    ["backup.delete", taken.name],
    ["backup.download", taken.name],
    ["backup.create", taken.name],
  ]);

  service.controls.advanceClock(29 * 24 * 60 * 60);
  const later = await signIn(service, amina.email);
  const { body: left } = await call("GET", `${adminPath}/backups`, { token: later });
  expect(left).toHaveLength(1);
});
