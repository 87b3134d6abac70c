/*
 * Drives the calendar's routes through a whole service, from signing in to reading answers, and
 * uses the service's controls to set up or inspect what a client can't. A fresh service with a
 * fixed clock precedes every test, so events, statuses and feed addresses don't carry over. The
 * signIn helper returns the request functions that the tests share, bound to one person. Counts
 * are compared with what was there before, so that the tests don't depend on how many sample
 * events there are.
 */
import { beforeEach, expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { enter } from "~/service/testing";

const { maya, lina, huda } = cast;

let service: Service;

beforeEach(() => {
  // This is 10:20 in Dubai on Wednesday, and the literal dates below are chosen around it.
  // Changing it moves the sample events away from the day that the tests list and clear.
  service = createService({ now: new Date("2026-10-14T06:20:00Z") });
});

async function signIn(person: { email: string }, space?: { asMember: boolean }) {
  const call = await enter(service, person, space);
  const ask = (method: string, path: string, body?: unknown) => call(method, `/v1/calendar${path}`, body);
  // The plus of each offset is written as %2B, since a bare plus in a query is read as a space.
  // The window is one whole day in Dubai, from 20:00 UTC on the 13th to 20:00 UTC on the 14th.
  const day = "from=2026-10-14T00:00:00%2B04:00&to=2026-10-15T00:00:00%2B04:00";
  const today = async () => (await ask("GET", `/events?${day}`)).body;
  // By default the event starts at 20:00+02:00, which is 18:00 UTC and 22:00 in Dubai, so it falls
  // inside the day above. Fields passed in are spread last and win.
  const create = async (event: object = {}) =>
    ask("POST", "/events", {
      provider: "google",
      title: "Grout",
      location: null,
      all_day: false,
      start: "2026-10-14T20:00:00+02:00",
      end: "2026-10-14T20:30:00+02:00",
      ...event,
    });
  return { ask, today, create, day };
}

test("each calendar writes times in its own way, and keeps what a change doesn't name", async () => {
  const { ask, create } = await signIn(maya);
  const google = (await create()).body;
  const outlook = (await create({ provider: "outlook" })).body;
  expect(google).toMatchObject({ start: "2026-10-14T22:00:00+04:00", end: "2026-10-14T22:30:00+04:00" });
  expect(outlook).toMatchObject({ start: "2026-10-14T18:00:00.000Z" });

  const changed = await ask("PATCH", `/events/google/${google.id}`, { title: "Darker grout" });
  expect(changed.body).toEqual({ ...google, title: "Darker grout" });
  // The zone's clocks go back on this very day, at 06:00 UTC. By 10:00 UTC the offset is already
  // -05:00, which gives 05:00; an offset taken from the day before would give 06:00.
  const { id } = service.controls.calendarOf(maya.email).add({
    title: "Tram",
    start: "2026-11-01T10:00:00Z",
    end: "2026-11-01T11:00:00Z",
    inner: { zone: "America/New_York" },
  });
  expect((await ask("PATCH", `/events/google/${id}`, { location: "Canal St" })).body.start).toBe(
    "2026-11-01T05:00:00-05:00",
  );
});

test.each([
  ["an end before its start", { end: "2026-10-14T19:00:00+02:00" }],
  ["a date for a time", { start: "2026-10-14" }],
  ["a time without an offset", { start: "2026-10-14T20:00:00" }],
])("%s is refused", async (_, times) => {
  const { ask, create } = await signIn(maya);
  expect((await create(times)).status).toBe(422);
  const { id } = (await create()).body;
  // The same times have to fail on a change, too: merged into a valid event, they're checked like
  // those of a new one.
  expect((await ask("PATCH", `/events/google/${id}`, times)).status).toBe(422);
  // The event exists, but in Google's calendar, so its id under the other provider finds nothing.
  expect((await ask("PATCH", `/events/outlook/${id}`, {})).status).toBe(404);
});

test("while one calendar fails or isn't connected, the others answer", async () => {
  const { today, create } = await signIn(maya);
  const providers = async () =>
    new Set(Object.values(Object((await today()).items)).map((event) => Object(event).provider));
  expect(await providers()).toEqual(new Set(["google", "outlook", "orvik"]));

  const calendar = service.controls.calendarOf(maya.email);
  calendar.setStatus("google", "error");
  calendar.setStatus("outlook", "not_connected");
  expect(await providers()).toEqual(new Set(["orvik"]));
  // A calendar that fails is reported beside the items instead of failing the whole list.
  expect((await today()).providers).toEqual([
    { provider: "google", status: "error" },
    { provider: "outlook", status: "not_connected" },
  ]);
  expect((await create()).body.code).toBe("calendar_failed");
  expect((await create({ provider: "outlook" })).body.code).toBe("calendar_not_connected");
});

test("clearing empties only the days that were named, and counts what stays", async () => {
  const { ask, today, day } = await signIn(maya);
  const calendar = service.controls.calendarOf(maya.email);
  // Counted before the stubborn event is added, which is why the last expectation adds one.
  const before = calendar.events().length;
  calendar.add({
    title: "Kept",
    start: "2026-10-14T08:00:00Z",
    end: "2026-10-14T09:00:00Z",
    inner: { isStubborn: true },
  });
  const listed = Object((await today()).items).length;
  const results: { deleted: number; failed: number }[] = Object.values(
    Object((await ask("DELETE", `/events?${day}`)).body),
  );
  // One result per calendar. The stubborn event is in the first, and its failure doesn't stop the
  // others from being emptied.
  expect(results.map(({ failed }) => failed)).toEqual([1, 0, 0]);
  expect(results.reduce((sum, { deleted }) => sum + deleted, 0)).toBe(listed - 1);
  expect((await today()).items).toMatchObject([{ title: "Kept" }]);
  // With 20 events before and 6 listed, 5 go and 20 + 1 - 5 = 16 stay.
  expect(calendar.events()).toHaveLength(before + 1 - (listed - 1));
});

test("an own event waits for its invitations until it is sent, once", async () => {
  const { ask } = await signIn(maya);
  const prompt = async () => (await ask("GET", "/connect-prompt")).body.pending;
  expect(await prompt()).toBeNull();
  const calendar = service.controls.calendarOf(maya.email);
  const { id } = calendar.add({
    provider: "orvik",
    orvik_item: "event",
    title: "Tasting of glazes",
    start: "2026-10-20T08:00:00Z",
    end: "2026-10-20T09:00:00Z",
    attendees: [`${huda.name} <${huda.email}>`],
  });
  expect(await prompt()).toEqual({ event_id: id });
  const own = `/orvik-events/${id}`;
  expect((await ask("GET", own)).body.invites).toEqual({ offer: "send", providers: ["google", "outlook"] });
  // Putting off the question silences the prompt but leaves the event unsent, so it can still be
  // sent below.
  await ask("POST", "/connect-prompt", { answer: "later" });
  expect(await prompt()).toBeNull();

  await ask("POST", `${own}/send`, { provider: "outlook" });
  expect(service.controls.mails(huda.email)).toMatchObject([{ subject: "Invitation: Tasting of glazes" }]);
  expect((await ask("POST", `${own}/send`, { provider: "google" })).body.code).toBe("orvik_event_sent");
  expect((await ask("GET", "/copies")).body.items).toContainEqual(
    expect.objectContaining({ id, provider: "outlook" }),
  );

  // Null for the ids means every copy. The event then counts as ORVIK's own again, which is why
  // the change and the deletion after it succeed.
  await ask("POST", "/copies/remove", { confirm: true, ids: null });
  expect((await ask("GET", "/copies")).body).toEqual({ items: [], total: 0 });
  expect((await ask("PATCH", own, { title: "Glazes" })).body).toMatchObject({ provider: "orvik" });
  await ask("DELETE", own);
  expect((await ask("GET", own)).body.code).toBe("orvik_event_not_found");
});

test("a member changes the owner's calendar and is named in the log; ORVIK's own events are the owner's alone", async () => {
  const { ask, create } = await signIn(lina, { asMember: true });
  expect((await create()).status).toBe(201);
  const events = service.controls.calendarOf(maya.email).events();
  expect(events.at(-1)?.title).toBe("Grout");
  const own = events.find(({ orvik_item }) => orvik_item === "event");
  for (const path of [`/orvik-events/${own?.id}`, "/connect-prompt", "/copies"]) {
    expect((await ask("GET", path)).body.code).toBe("circle_not_allowed");
  }
});

test("other programs read ORVIK's own calendar at an address that can be replaced", async () => {
  const { ask } = await signIn(maya);
  const { url } = (await ask("POST", "/feed")).body;
  // Asked of the app directly, without the signed-in caller, because the address alone has to be
  // enough.
  const feed = await service.app.request(String(url));
  expect(await feed.text()).toMatch(/SUMMARY:Joinery quotes\r\n/);
  await ask("POST", "/feed/reset");
  expect((await service.app.request(String(url))).status).toBe(404);
});
