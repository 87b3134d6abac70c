/*
 * Checks the monthly recap through its routes: the banner, the marks that a reader leaves, and an
 * account without months. Each test signs in to a new service, so marks left by one don't show in
 * another.
 */
import { expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { enter } from "~/service/testing";

/**
 * The fixed day makes October 2026 the running month and "2026-09" the last one that is over.
 */
const signIn = (person: { email: string }) =>
  enter(createService({ now: new Date("2026-10-14T06:20:00Z") }), person);

test("a month is announced until its owner has seen it", async () => {
  const call = await signIn(cast.maya);
  expect(await call("GET", "/v1/recap/banner")).toMatchObject({ body: { show: true, month: "2026-09" } });
  const seen = await call("POST", "/v1/recap/2026-09/seen", { how: "opened" });
  expect(seen.body).toMatchObject({ opened_at: expect.any(String), dismissed_at: null });
  expect(await call("GET", "/v1/recap/banner")).toMatchObject({ body: { show: false } });
});

test("the story follows the owner's wish, and a tip that was kept doesn't come back", async () => {
  const call = await signIn(cast.maya);
  const before = await call("GET", "/v1/recap");
  // The total leaves out what was merely read: 42 + 186 + 7 + 23 = 258.
  expect(before.body).toMatchObject({ month: "2026-09", wrapped: true, total: 258, tip: { dismissed: 12 } });
  await call("PATCH", "/v1/me/preferences", { recap_wrapped: false });
  // Keeping the tip hides it from the recap from then on, though the month still holds it.
  await call("POST", "/v1/recap/2026-09/seen", { how: "tip_kept" });
  expect(await call("GET", "/v1/recap")).toMatchObject({ body: { wrapped: false, tip: null } });
});

test("who has no months gets none", async () => {
  const call = await signIn(cast.omar);
  // The sample gives months to Maya alone, so even the fallback to the first month finds nothing.
  expect(await call("GET", "/v1/recap")).toMatchObject({ status: 404, body: { code: "recap_unavailable" } });
  expect(await call("GET", "/v1/recap/banner")).toMatchObject({ body: { show: false } });
});
