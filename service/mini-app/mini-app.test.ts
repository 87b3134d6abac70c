/*
 * Tests signing in to the mini app with launch data, from the signature and its age to the
 * accounts that are kept out and what a session may reach. Each test gets a new service from
 * launch, signs data with that service's key and clock, and posts it to the sign-in route.
 */
import { describe, expect, it } from "vitest";
import { cast, type Person } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { signLaunchData } from "./launch-data";
import { telegramIdOf } from "./telegram-users";

function launch() {
  const service = createService();
  const request = clientOf(service);
  const { controls, sessionState } = service;
  // The default token is the service's own key; another one gives data with a wrong signature.
  const dataOf = (person: Person, botToken = sessionState.key) =>
    signLaunchData({ id: telegramIdOf(person) }, controls.now(), botToken);
  const signIn = (init_data: string) => request("POST", "/v1/auth/telegram/webapp", { body: { init_data } });
  return { controls, dataOf, request, signIn };
}

it("takes launch data only as Telegram signed them, and for a day", async () => {
  const { controls, dataOf, signIn } = launch();
  const data = dataOf(cast.maya);
  // The id is swapped after signing, so the old hash no longer fits.
  const ofSomebodyElse = data.replace(String(telegramIdOf(cast.maya)), String(telegramIdOf(cast.lina)));
  expect(await signIn(data)).toMatchObject({ status: 200, body: { account: { id: cast.maya.id } } });
  expect(await signIn(dataOf(cast.maya, "another bot"))).toMatchObject({ status: 401 });
  expect(await signIn(ofSomebodyElse)).toMatchObject({
    status: 401,
    body: { code: "telegram_data_invalid" },
  });
  // Without a hash the lengths differ, which is refused before the bytes are compared.
  expect(await signIn("user=1")).toMatchObject({ status: 401 });
  // The end of the day is already too late, since the check refuses at exactly 24 hours.
  controls.advanceClock(24 * 60 * 60);
  expect(await signIn(data)).toMatchObject({ status: 401, body: { code: "telegram_data_expired" } });
});

it.each([
  [cast.khalid, 403, "telegram_not_linked"],
  [cast.dalia, 409, "telegram_link_ambiguous"],
  [cast.elena, 403, "account_blocked"],
])("keeps $name out with %i %s", async (person, status, code) => {
  // The signature is good here, so the refusal comes from the account.
  const { dataOf, signIn } = launch();
  expect(await signIn(dataOf(person))).toMatchObject({ status, body: { code } });
});

describe("a session of the mini app", () => {
  // The scope depends on the method too: /v1/me may be read but not changed.
  it.each([
    ["GET", "/v1/proposals", 200],
    ["GET", "/v1/tasks", 200],
    ["GET", "/v1/me", 200],
    ["PATCH", "/v1/me", 403],
    ["GET", "/v1/mail/messages", 403],
    ["POST", "/v1/auth/mfa/totp", 403],
  ] as const)("gets for %s %s the status %i", async (method, path, status) => {
    const { dataOf, request, signIn } = launch();
    const { body } = await signIn(dataOf(cast.maya));
    const answer = await request(method, path, { token: body.access_token });
    expect(answer.status).toBe(status);
    if (status === 403) expect(answer.body.code).toBe("insufficient_scope");
  });
});
