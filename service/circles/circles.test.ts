import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { circleHeader } from "~/service/core/protocol";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf } from "~/service/testing";
import { checkCircleRight } from "./rights";
import { createCircles } from "./store";

const { maya, lina, dalia } = cast;

function membershipOf(member: { id: string }): string {
  const [joined] = createCircles().joinedBy(member.id);
  return joined?.member.id ?? "";
}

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
  const ask = () => checkCircleRight(grants, method, path);
  if (isAllowed) expect(ask).not.toThrow();
  else expect(ask).toThrow("circle_not_allowed");
});

test("a member sees the owner's data, but keeps an account of their own", async () => {
  const service = createService();
  const call = clientOf(service);
  const { body } = await call("POST", "/v1/auth/login", { body: { ...samplePerson, email: lina.email } });
  const ask = (path: string, membership?: string) =>
    call("GET", path, {
      token: body.access_token,
      headers: membership === undefined ? {} : { [circleHeader]: membership },
    });

  expect(await ask("/v1/media")).toMatchObject({ body: [] });
  expect(await ask("/v1/media?limit=1", membershipOf(lina))).toMatchObject({ body: [{}] });
  expect(await ask("/v1/me", membershipOf(lina))).toMatchObject({ body: { email: lina.email } });
  expect(
    service.controls
      .requests()
      .slice(1)
      .map(({ circle }) => circle),
  ).toEqual([null, membershipOf(lina), membershipOf(lina)]);

  for (const foreign of [membershipOf(maya), "cm_0", ""]) {
    expect(await ask("/v1/media", foreign)).toMatchObject({
      status: 403,
      body: { code: "circle_access_ended" },
    });
  }
  expect(() => createCircles().enter(dalia.id, membershipOf(dalia))).toThrow("circle_access_ended");
});

test("while nobody may act as the owner, a right to send is one to prepare", () => {
  const circles = createCircles();
  const [joined] = circles.joinedBy(lina.id);
  if (joined) joined.circle.sendsEnabled = false;
  expect(circles.enter(lina.id, membershipOf(lina)).grants.calendar).toBe("prepare");
});
