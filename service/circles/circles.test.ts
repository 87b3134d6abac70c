/*
 * Tests what members may do in somebody else's circle and how people get into one. The first tests
 * ask the circle store and the rights check directly or send a membership in the header; the later
 * ones start a whole service and go through sign-up, mailed links and the clock. Sample people
 * come from `cast`, and each test builds its own world, so limits, mails and invites don't carry
 * over.
 */
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { idOf } from "~/service/core/ids";
import { circleHeader } from "~/service/core/protocol";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf, enter } from "~/service/testing";
import { createWorld } from "~/service/world";
import { checkCircleRight } from "./rights";

const { maya, lina, karim, dalia, yusuf } = cast;

const createCircles = () => createWorld(new Date()).circles;

/**
 * Looks the id up in a fresh world, not in the one under test, so it works only because the sample
 * memberships have the same ids in each world. Somebody who has joined no circle gets an empty
 * string.
 */
function membershipOf(member: { id: string }): string {
  const [joined] = createCircles().joinedBy(member.id);
  return joined?.member.id ?? "";
}

// Each row is checked against the rights alone, without a service, so the 7 in a path needs no
// record behind it. `as const` keeps the first column narrow enough to index `cast`.
test.each([
  ["lina", "GET /v1/mail/messages/7", true],
  ["lina", "POST /v1/mail/messages/7/remind", true],
  ["lina", "POST /v1/mail/send", false],
  ["lina", "PATCH /v1/calendar/events/google/7", true],
  ["lina", "DELETE /v1/calendar/events", false],
  ["lina", "GET /v1/contacts/7", true],
  ["lina", "POST /v1/contacts", false],
  ["lina", "POST /v1/proposals/prepare", true],
  ["lina", "POST /v1/proposals/clear", false],
  ["lina", "GET /v1/storage/files", false],
  ["maya", "POST /v1/messenger/telegram/dialogs/7/snooze", false],
  ["maya", "GET /v1/memories", false],
  ["maya", "GET /v1/events", true],
] as const)("%s may ask for %s: %s", (member, request, isAllowed) => {
  const { id } = cast[member];
  const { grants } = createCircles().enter(id, membershipOf({ id }));
  const [method = "", path = ""] = request.split(" ");
  // Wrapped in a function because `toThrow` has to make the call itself; called here, a refusal
  // would end the test.
  const ask = () => checkCircleRight(grants, method, path);
  if (isAllowed) expect(ask).not.toThrow();
  else expect(ask).toThrow("circle_not_allowed");
});

test("a member sees the owner's data, but keeps an account of their own", async () => {
  const service = createService();
  const call = clientOf(service);
  const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson, email: lina.email } });
  // Without a membership the header is left out altogether. An empty one is a different case,
  // which is expected to be refused below.
  const ask = (path: string, membership?: string) =>
    call("GET", path, {
      token: body.access_token,
      headers: membership === undefined ? {} : { [circleHeader]: membership },
    });

  // Nested arrays must agree in length, so `[]` means no items at all and `[{}]` exactly one,
  // which is why the next request sets a limit of 1.
  expect(await ask("/v1/memories")).toMatchObject({ body: { items: [] } });
  expect(await ask("/v1/memories?limit=1", membershipOf(lina))).toMatchObject({ body: { items: [{}] } });
  expect(await ask("/v1/me", membershipOf(lina))).toMatchObject({ body: { email: lina.email } });
  // `slice(1)` drops the login. This comes before the refused requests, so that the list holds
  // just the three made so far; the own account counts as asked within the circle too.
  expect(
    service.controls
      .requests()
      .slice(1)
      .map(({ circle }) => circle),
  ).toEqual([null, membershipOf(lina), membershipOf(lina)]);

  // Somebody else's membership, an invented one and an empty one are all expected to get the same
  // answer.
  for (const foreign of [membershipOf(maya), "cm_0", ""]) {
    expect(await ask("/v1/memories", foreign)).toMatchObject({
      status: 403,
      body: { code: "circle_access_ended" },
    });
  }
  expect(() => createCircles().enter(dalia.id, membershipOf(dalia))).toThrow("circle_access_ended");
});

// Keeps one `circles` for the whole test, because the switch is set on the joined circle itself
// and `enter` must see it when it works out the grants.
test("while nobody may act as the owner, a right to send is one to prepare", () => {
  const circles = createCircles();
  const [joined] = circles.joinedBy(lina.id);
  if (joined) joined.circle.sendsEnabled = false;
  expect(circles.enter(lina.id, membershipOf(lina)).grants.calendar).toBe("prepare");
});

/** A service in which somebody signs up, signs in and asks. */
function startCircles() {
  const service = createService();
  const call = clientOf(service);
  const { controls } = service;

  const signIn = (email: string) => enter(service, { email });

  // Takes the first mail in the list, which has to be the newest: after a resend the test expects
  // the new link from here. The token is whatever follows `#t=` in the link.
  const linkOf = (email: string) => controls.mails(email)[0]?.link?.split("#t=")[1];
  const preview = (token: unknown) => call("POST", "/v1/circle/invites/preview", { body: { token } });

  return { ...controls, call, signIn, linkOf, preview };
}

const yusufSignsUp = {
  email: yusuf.email,
  password: "quiet-harbour-77",
  accepted_terms: true,
  language: "en",
  timezone: "Asia/Dubai",
};

// The order matters. The owner and a stranger try the link first and must not use it up, then the
// invited person signs up, proves the address and joins. Only after that is the link spent.
test("an invite lets in whoever it was sent to, once, and nobody else", async () => {
  const { call, signIn, linkOf, preview, mails } = startCircles();
  const asMaya = await signIn(maya.email);
  const asOmar = await signIn(cast.omar.email);
  await asMaya("POST", "/v1/circle/invites", { email: yusuf.email, preset: "family" });
  const token = linkOf(yusuf.email);
  expect(await preview(token)).toMatchObject({
    body: { owner: { name: maya.name }, preset: "family", email_masked: "y•••@example.com" },
  });

  const accept = "/v1/circle/invites/accept";
  expect(await asMaya("POST", accept, { token })).toMatchObject({ body: { code: "circle_invite_self" } });
  expect(await asOmar("POST", accept, { token })).toMatchObject({
    body: { code: "circle_invite_email_mismatch", invited_email: yusuf.email },
  });

  // `more` is spread last so that it can replace the address: the same token with another address
  // is refused at sign-up.
  const signUp = (more: object) =>
    call("POST", "/v1/auth/register", { body: { ...yusufSignsUp, circle_invite: token, ...more } });
  expect(await signUp({ email: "friend@example.com" })).toMatchObject({ body: { code: "invite_invalid" } });
  const { body: session } = await signUp({});
  const asYusuf = (path: string, body: object) => call("POST", path, { body, token: session.access_token });
  expect(await asYusuf(accept, { token })).toMatchObject({ body: { code: "circle_email_unverified" } });
  // The code comes from the first mail again, now the one sent at sign-up and no longer the
  // invite.
  await asYusuf("/v1/auth/email/verify", { code: mails(yusuf.email)[0]?.code });
  expect(await asYusuf(accept, { token })).toMatchObject({
    status: 201,
    body: { owner: { name: maya.name } },
  });
  // The same used link gets two answers: whoever has joined hears that they are a member already,
  // while the preview, which knows no user, calls the link invalid.
  expect(await asYusuf(accept, { token })).toMatchObject({ body: { code: "circle_already_member" } });
  expect(await preview(token)).toMatchObject({ body: { code: "circle_invite_invalid" } });

  const { body: circle } = await asMaya("GET", "/v1/circle");
  // Three members come with the sample circle, and the new one is last. He signed up without a
  // name, so the log shows his address instead.
  expect(circle).toMatchObject({ members: [{}, {}, {}, { email: yusuf.email, preset: "family" }] });
  const { body: log } = await asMaya("GET", "/v1/circle/activity?limit=1");
  expect(log).toMatchObject({ items: [{ verb: "joined", member_name: yusuf.email }] });
});

test("only the newest link of an invite works, until it runs out or the invite is cancelled", async () => {
  const { signIn, linkOf, preview, advanceClock } = startCircles();
  const asMaya = await signIn(maya.email);
  const { body } = await asMaya("POST", "/v1/circle/invites", { email: "new@example.com", preset: "family" });
  const first = linkOf("new@example.com");
  const again = `/v1/circle/invites/${body.id}/resend`;
  await asMaya("POST", again);
  const second = linkOf("new@example.com");
  expect(await preview(first)).toMatchObject({ body: { code: "circle_invite_invalid" } });
  expect(await preview(second)).toMatchObject({ status: 200 });
  // Exactly the seven days that a link lasts. An invite counts as expired once its end is reached,
  // not only after it, and a resend below brings it back under the same id.
  advanceClock(7 * 24 * 60 * 60);
  expect(await preview(second)).toMatchObject({ body: { code: "circle_invite_expired" } });

  const asMayaLater = await signIn(maya.email);
  await asMayaLater("POST", again);
  expect(await preview(linkOf("new@example.com"))).toMatchObject({ status: 200 });
  await asMayaLater("DELETE", `/v1/circle/invites/${body.id}`);
  expect(await preview(linkOf("new@example.com"))).toMatchObject({ body: { code: "circle_invite_invalid" } });
});

test("an owner invites so many people a day, has so many places, and nobody twice", async () => {
  const asMaya = await startCircles().signIn(maya.email);
  const invite = async (email: string, more: object = { preset: "family" }) => {
    const { status, body } = await asMaya("POST", "/v1/circle/invites", { email, ...more });
    // A refusal is told by its code and a success, which has none, by its status, so one list can
    // hold both.
    return body.code ?? status;
  };
  expect(await invite(maya.email)).toBe("circle_invite_self");
  expect(await invite(karim.email)).toBe("circle_already_member");
  expect(await invite("1@example.com", { preset: "custom" })).toBe("circle_grants_invalid");
  const results = [];
  // One after the other, since each result depends on those before it. Four of eight places are
  // taken at the start, so invites 1 to 4 fill the circle and 5 is refused. Inviting 4 again
  // replaces its own invite and passes. That was the fifth invite counted for the day, so the last
  // try hits the limit; the refused ones above didn't count.
  for (const name of ["1", "2", "3", "4", "5", "4", "4"]) results.push(await invite(`${name}@example.com`));
  expect(results).toEqual([201, 201, 201, 201, "circle_full", 201, "circle_invite_limited"]);
  // The expired invite holds no place, so renewing it needs a free one, and there is none.
  const expired = idOf("invite", cast.dina.id);
  expect(await asMaya("POST", `/v1/circle/invites/${expired}/resend`)).toMatchObject({
    body: { code: "circle_full" },
  });
});
