/*
 * Tests sign-in, refresh, sign-out, second factor, password reset and sign-up by calling the
 * routes of a whole service, which each test creates for itself. Expiry and waiting are tried by
 * advancing the service's clock through its controls, not by sleeping. Mails, invite codes and
 * authenticator codes are read from the same controls, in place of an inbox or an app.
 */
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { idempotencyHeader } from "~/service/core/protocol";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { authenticatorCode, authenticatorStep } from "./authenticator";

const signIn = { body: { ...samplePerson } };

test("a refresh token that comes again after a minute ends the session with all its tokens", async () => {
  const service = createService();
  const call = clientOf(service);
  const first = await call("POST", "/v1/auth/login", signIn);
  const refresh = (token: unknown) => call("POST", "/v1/auth/refresh", { body: { refresh_token: token } });

  // This exchange replaces the first token, so from here on a client should hold only the second
  // pair.
  const second = await refresh(first.body.refresh_token);
  expect(second.status).toBe(200);
  expect(await call("GET", "/v1/me", { token: second.body.access_token })).toMatchObject({ status: 200 });

  service.controls.advanceClock(60);
  // The first token has already been exchanged, so it counts as reused. Refusing it isn't enough:
  // the newer refresh token and its access token have to fail too.
  expect(await refresh(first.body.refresh_token)).toMatchObject({ status: 401 });
  expect(await refresh(second.body.refresh_token)).toMatchObject({ status: 401 });
  expect(await call("GET", "/v1/me", { token: second.body.access_token })).toMatchObject({ status: 401 });
});

test("whatever order answers arrive in, the cookie of the last one renews the session", async () => {
  const service = createService();
  const call = clientOf(service);
  const refresh = async (cookie?: string) => (await call("POST", "/v1/auth/web/refresh", { cookie })).cookie;
  const first = await call("POST", "/v1/auth/web/login", { body: { ...samplePerson, remember: true } });
  // toEqual allows no further fields, so a refresh token that slipped into the body would fail the
  // test.
  expect(first.body).toEqual({
    access_token: expect.any(String),
    account: expect.objectContaining({ email: samplePerson.email }),
  });

  const late = await refresh(first.cookie);
  expect(late).not.toBe(first.cookie);
  // The first cookie comes again right after its renewal, as when two requests cross. Both it and
  // the newer cookie must give the value of late, so whichever answer the browser stores last
  // still works.
  expect([await refresh(first.cookie), await refresh(late)]).toEqual([late, late]);
  service.controls.advanceClock(15 * 60);
  const next = await refresh(late);
  // After fifteen minutes the renewal has to give a value not seen before. undefined is in the
  // list so that an answer without a cookie can't pass.
  expect([first.cookie, late, undefined]).not.toContain(next);
});

test("signing out ends every session of the account, or only this browser's", async () => {
  const call = clientOf(createService());
  const desktop = await call("POST", "/v1/auth/login", signIn);
  // Signs in anew on each call, because the second logout needs a live cookie after the first has
  // ended its session.
  const signInBrowser = () =>
    call("POST", "/v1/auth/web/login", { body: { ...samplePerson, remember: true } });
  const onDesktop = () => call("GET", "/v1/me", { token: desktop.body.access_token });

  const browser = await signInBrowser();
  // With this scope only the cookie's own session ends: its refresh gets 401 while the desktop's
  // token goes on working.
  await call("POST", "/v1/auth/web/logout", { cookie: browser.cookie, body: { scope: "this_browser" } });
  expect(await call("POST", "/v1/auth/web/refresh", { cookie: browser.cookie })).toMatchObject({
    status: 401,
  });
  expect(await onDesktop()).toMatchObject({ status: 200 });

  // No scope is sent this time, and that ends every session, the desktop's included.
  await call("POST", "/v1/auth/web/logout", { cookie: (await signInBrowser()).cookie });
  expect(await onDesktop()).toMatchObject({ status: 401, body: { code: "session_invalid" } });
});

test("each authenticator code and each recovery code signs in once", async () => {
  const service = createService();
  const call = clientOf(service);
  const { body: tokens } = await call("POST", "/v1/auth/login", signIn);
  const enrolment = await call("POST", "/v1/auth/mfa/totp", { token: tokens.access_token });
  const confirm = (code: string) =>
    call("POST", "/v1/auth/mfa/totp/confirm", {
      token: tokens.access_token,
      body: { code, refresh_token: tokens.refresh_token },
    });
  // Kept after confirming the enrolment, to show below that the same code can't sign in as well.
  const usedCode = authenticatorCode(String(enrolment.body.secret), authenticatorStep(Date.now()));
  const confirmed = await confirm(usedCode);
  const [recoveryCode] = Array.isArray(confirmed.body.recovery_codes) ? confirmed.body.recovery_codes : [];

  // Each try needs a login of its own, as the challenge comes from that answer.
  const signInWith = async (code: string) => {
    const { body } = await call("POST", "/v1/auth/login", signIn);
    expect(body.outcome).toBe("mfa_required");
    return (await call("POST", "/v1/auth/mfa/verify", { body: { challenge: body.challenge, code } })).status;
  };
  const nextCode = service.controls.authenticatorCode(samplePerson.email);
  // In order: the code spent on the enrolment, a fresh one, the same again, a recovery code, and
  // that one without dashes and in capitals, so that spelling it differently doesn't make it good
  // again.
  const codes = [usedCode, nextCode, nextCode, recoveryCode, recoveryCode.replaceAll("-", "").toUpperCase()];
  const statuses: number[] = [];
  // One after the other, since each result depends on what the earlier codes have spent.
  for (const code of codes) statuses.push(await signInWith(code));
  expect(statuses).toEqual([422, 200, 422, 200, 422]);
});

test("guessing a password has to wait after five tries, until the time named has passed", async () => {
  const service = createService();
  const call = clientOf(service);
  const wrong = { body: { ...samplePerson, password: "a guess" } };
  for (let tries = 0; tries < 5; tries += 1) {
    expect(await call("POST", "/v1/auth/login", wrong)).toMatchObject({ status: 401 });
  }
  // The password is right this time, so the 429 shows that the wait holds for any try, not just
  // for wrong ones.
  const limited = await call("POST", "/v1/auth/login", signIn);
  expect(limited).toMatchObject({ status: 429, body: { code: "rate_limited" } });
  // Moves on by exactly the time that the answer named, so a value that is too short would fail
  // here.
  service.controls.advanceClock(Number(limited.retryAfter));
  expect(await call("POST", "/v1/auth/login", signIn)).toMatchObject({ status: 200 });
});

test("a sign-up whose answer got lost gives the same session again, and its invite code is used up", async () => {
  const service = createService();
  const call = clientOf(service);
  const body = {
    invite_code: service.controls.inviteCode(),
    email: "lina@example.com",
    password: "a long enough one",
    accepted_terms: true,
    language: "en",
    timezone: "Asia/Dubai",
  };
  const headers = { [idempotencyHeader]: "one" };
  const first = await call("POST", "/v1/auth/register", { body, headers });
  expect(first.status).toBe(200);
  // The whole answer must be equal, tokens included, although the address is registered and the
  // invite used by now.
  expect(await call("POST", "/v1/auth/register", { body, headers })).toEqual(first);
  // A new address without the idempotency header makes this a sign-up of its own, so the spent
  // invite code is what stops it.
  const another = await call("POST", "/v1/auth/web/register", {
    body: { ...body, email: "other@example.com" },
  });
  expect(another).toMatchObject({ status: 403, body: { code: "invite_invalid" } });
});

test("a new password makes every reset link worthless that was sent before", async () => {
  const service = createService();
  const call = clientOf(service);
  const { email } = samplePerson;
  for (const platform of ["app", "web"]) {
    await call("POST", "/v1/auth/password/forgot", { body: { email, platform } });
  }
  const reset = ({ code: token }: { code?: string }, new_password: string) =>
    call("POST", "/v1/auth/password/reset", { body: { token, new_password } });
  // The newest mail comes first, so the web link is the newer one and the app link the older.
  const [newer = {}, older = {}] = service.controls.mails(email);
  expect(await reset(newer, "another-lantern-43")).toMatchObject({ status: 204 });
  // Its own token was never used and no time has been added; the password changed by the other
  // link is what refuses it.
  expect(await reset(older, "a-thief-was-here")).toMatchObject({
    status: 409,
    body: { code: "reset_token_used" },
  });
});
