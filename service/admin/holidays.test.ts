/*
 * Tests the holiday routes from both sides: what staff see and may announce, and what the sample
 * person's holiday card makes of it. The second test changes the days of one holiday step by step
 * and reads the card again after each, so its steps build on one another.
 */
import { expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { clientOf, signInAs } from "~/service/testing";
import { adminPath } from "./staff";

/**
 * With this date the service knows the holidays of 2026 and 2027, which is why 2031 is refused
 * below.
 */
const now = new Date("2026-10-14T06:20:00Z");

test("the moon's holidays are reckoned, and announced days keep near them", async () => {
  const service = createService({ now });
  const call = clientOf(service);
  const token = await signInAs(service, cast.amina.email);
  const { body } = await call("GET", `${adminPath}/holidays`, { token });
  const eid = { holiday: "eid_al_fitr", year: 2027, confirmed: null, changed: false };
  expect(body).toContainEqual(
    expect.objectContaining({ ...eid, expected: { first_day: "2027-03-09", last_day: "2027-03-11" } }),
  );

  // Gives the refusal's code or, where the days were accepted, whether they differ from the
  // reckoned ones.
  const announce = async (holiday: string, first_day: string, last_day: string) => {
    const days = { first_day, last_day, note: null };
    const answer = await call("PUT", `${adminPath}/holidays/${holiday}`, { token, body: days });
    return answer.body.code ?? answer.body.changed;
  };
  // The reckoned days are 9 to 11 March. A day later is accepted as a change. Then come an end
  // before its start, eleven days where ten are allowed, and 9 April, which is 31 days off where
  // 30 are allowed. The last two fail on the year and on the name.
  expect([
    await announce("eid_al_fitr/2027", "2027-03-10", "2027-03-12"),
    await announce("eid_al_fitr/2027", "2027-03-12", "2027-03-10"),
    await announce("eid_al_fitr/2027", "2027-03-09", "2027-03-19"),
    await announce("eid_al_fitr/2027", "2027-04-09", "2027-04-11"),
    await announce("eid_al_fitr/2031", "2031-01-24", "2031-01-26"),
    await announce("may_day/2027", "2027-05-01", "2027-05-01"),
  ]).toEqual([
    true,
    "holiday_dates_order",
    "holiday_dates_span",
    "holiday_dates_far",
    "holiday_year_unknown",
    "holiday_unknown",
  ]);
});

test("a card about a holiday asks about the meetings of the days that are off", async () => {
  const service = createService({ now });
  const call = clientOf(service);
  const token = await signInAs(service, cast.amina.email);
  const { body: session } = await call("POST", "/v1/auth/login", { body: samplePerson });
  // Fetches the proposals anew each time, as the card may have changed or gone since.
  const card = async () => {
    const { body } = await call("GET", "/v1/proposals", { token: session.access_token });
    return Object.values(Object(body)).find((one) => Object(one).kind === "holiday_clash");
  };
  const path = `${adminPath}/holidays/national_day/2026`;
  const announce = (first_day: string, last_day: string) =>
    call("PUT", path, { token, body: { first_day, last_day, note: null } });

  await announce("2026-12-03", "2026-12-04");
  expect(await card()).toMatchObject({
    title: "One meeting falls on National Day",
    evidence: { holiday: { last_day: "2026-12-04", meetings: [{ title: "Stone fair, guided tour" }] } },
  });
  // With 2 December back among the days off there are three meetings again. The first is offered
  // Monday the 7th, past the days off and the weekend that follows them; the empty objects only
  // ask that two more meetings are there.
  await announce("2026-12-02", "2026-12-04");
  expect(await card()).toMatchObject({
    evidence: { holiday: { meetings: [{ move_to: { start: "2026-12-07T10:00:00+04:00" } }, {}, {}] } },
  });
  // No meeting falls on that Sunday, so the card has to go, not stay with an empty list.
  await announce("2026-12-06", "2026-12-06");
  expect(await card()).toBeUndefined();
  // Without an announcement the reckoned 2 and 3 December apply again, and so do their three
  // meetings.
  await call("DELETE", path, { token });
  expect(await card()).toMatchObject({ title: "Three meetings fall on National Day" });
});
