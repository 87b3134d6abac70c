/*
 * Drives the staff export routes through a whole service, with its controls standing in for the
 * authenticator, the mailboxes and the passing of time. The first test takes one support code
 * through two refusals, its single use and a second try. The second follows a legal export from
 * the request to what is left of it once the account is deleted. Each test creates its own
 * service, so the order of steps matters within a test but not between them.
 */
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf, signInAs } from "~/service/testing";
import { adminPath } from "./staff";

const { amina, jonas, maya, lina } = cast;

test("a support code opens the account of whoever read it out, once, and that person is told", async () => {
  const service = createService();
  const call = clientOf(service);
  const { body: session } = await call("POST", "/v1/auth/login", { body: samplePerson });
  const { body: issued } = await call("POST", "/v1/me/support-code", {
    token: session.access_token,
    body: { refresh_token: session.refresh_token },
  });
  const token = await signInAs(service, jonas.email);
  // Sends a complete proof and lets `change` overwrite single fields, so that a refusal can be put
  // down to that one difference. What comes back is the HTTP status with the refusal's code or,
  // where there is none, with the export's status.
  const ask = async (person: { id: string }, change: object = {}) => {
    const proof = {
      password: samplePerson.password,
      mfa_code: service.controls.authenticatorCode(jonas.email),
      support_code: issued.code,
      reason: "Missing files",
    };
    const path = `${adminPath}/accounts/${person.id}/exports`;
    const { status, body } = await call("POST", path, { token, body: { ...proof, ...change } });
    return [status, body.code ?? body.status];
  };
  expect(await ask(lina)).toEqual([422, "support_code_invalid"]);
  // The code is right and the password is not. The refusal must leave the code unspent, or the
  // full proof further down could not get its 201.
  expect(await ask(maya, { password: "wrong" })).toEqual([403, "current_password_incorrect"]);
  expect(service.controls.mails(maya.email)).toEqual([]);
  expect(await ask(maya)).toEqual([201, "building"]);
  expect(service.controls.mails(maya.email)).toHaveLength(1);
  expect(await ask(maya)).toEqual([409, "support_code_expired"]);
});

test("legal exports are an owner's, who alone sees them, and go with the account", async () => {
  const service = createService();
  const call = clientOf(service);
  const owner = await signInAs(service, amina.email);
  const other = await signInAs(service, jonas.email);
  const path = `${adminPath}/accounts/${lina.id}/legal-exports`;
  const ask = (token: unknown, email: string) =>
    call("POST", path, {
      token,
      body: {
        password: samplePerson.password,
        mfa_code: service.controls.authenticatorCode(email),
        case_reference: "DXB-7",
      },
    });
  expect(await ask(other, jonas.email)).toMatchObject({
    status: 403,
    body: { code: "legal_export_owner_required" },
  });
  const { body: made } = await ask(owner, amina.email);
  // Unlike a support export, a legal one sends no mail to the account it is about.
  expect(service.controls.mails(lina.email)).toEqual([]);

  const trail = async (token: unknown) =>
    JSON.stringify((await call("GET", `${adminPath}/dashboard`, { token })).body.audit);
  expect([await trail(owner), await trail(other)].map((text) => text.includes("DXB-7"))).toEqual([
    true,
    false,
  ]);
  expect(await call("GET", `${adminPath}/legal-exports`, { token: other })).toMatchObject({ status: 403 });

  await call("DELETE", `${adminPath}/accounts/${lina.id}?ban=false&reason=`, { token: owner });
  service.controls.advanceClock(10);
  const { body: left } = await call("GET", `${adminPath}/legal-exports/${made.id}`, { token: owner });
  // The record outlives the account. It is `deleted` and not `building` because it has a `readyAt`
  // but no archive, and the address is looked up anew at each showing, so it turns null.
  expect(left).toMatchObject({ status: "deleted", account_email: null, size_bytes: null });
});
