/*
 * Checks the usage figures and the scorecard of the admin routes by comparing answers from before
 * and after a change. `beforeEach` sets up a new service at a fixed time and signs amina in, and
 * `ask` and `read` then work on that service with her token. What one test deletes or dismisses
 * therefore doesn't reach the next.
 */
import { beforeEach, expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { clientOf, signInAs } from "~/service/testing";
import { adminPath } from "./staff";

const { amina, maya } = cast;

/**
 * These types name just the fields the tests look at. `read` casts the answer to them without
 * checking it, so a wrong field shows up only in an expectation.
 */
type Usage = {
  totals: { calls: number; cost_usd: number };
  by_day: { key: string; calls: number }[];
  by_user: { key: string; calls: number }[];
};
type Counts = { created: number; open: number; dismissed: number; dismiss_reasons: { wrong_person: number } };
type Scorecard = { weeks: string[]; kinds: { kind: string; by_week: Counts[] }[] };

let service: Service;
let ask: (method: string, path: string) => Promise<{ status: number; body: unknown }>;

beforeEach(async () => {
  // The time is fixed because the tests name days and weeks: 14 October 2026 is a Wednesday in ISO
  // week 42.
  service = createService({ now: new Date("2026-10-14T06:20:00Z") });
  const call = clientOf(service);
  const token = await signInAs(service, amina.email);
  ask = (method, path) => call(method, adminPath + path, { token });
});

const read = async <Answer>(path: string) => (await ask("GET", path)).body as Answer;

test("what is cleared is what the same question shows, and nothing else", async () => {
  const month = await read<Usage>("/usage?days=30");
  // Both ends count, so 5 to 6 October is two days, and they come back with the later one first.
  const days = "/usage?days=30&since=2026-10-05&until=2026-10-06";
  const two = await read<Usage>(days);
  expect(two.by_day.map(({ key }) => key)).toEqual(["2026-10-06", "2026-10-05"]);
  expect(two.by_user.map(({ key }) => key)).toContain("");

  await ask("DELETE", days);
  expect((await read<Usage>(days)).by_day).toEqual([]);
  const left = await read<Usage>("/usage?days=30");
  // Exactly the two days are gone, and the total falls by just the calls that the same query had
  // shown before the deletion.
  expect(left.by_day).toHaveLength(month.by_day.length - 2);
  expect(left.totals.calls).toBe(month.totals.calls - two.totals.calls);
});

// Among these are a zero, a word, a 30 February and an end that lies before its start. Each has to
// be refused outright, as a DELETE that fell back on some default period would clear figures
// nobody named.
test.each([
  "days=0",
  "days=1000000",
  "days=many",
  "since=2026-10-01",
  "days=7&since=2026-02-30",
  "days=7&since=2026-10-07&until=2026-10-01",
  "days=7&until=2026-10-01",
])("a period that is none deletes nothing: %s", async (query) => {
  // Ninety days reach well beyond the dates in the queries, so a deletion in or around them would
  // show.
  const before = await read<Usage>("/usage?days=90");
  expect(await ask("DELETE", `/usage?${query}`)).toMatchObject({ status: 422 });
  expect(await read<Usage>("/usage?days=90")).toEqual(before);
});

test("a card counts in the week in which it was shown, with what has become of it", async () => {
  const path = `/proactive/scorecard?weeks=8&account_id=${maya.id}`;
  const before = await read<Scorecard>(path);
  // The weeks run from the oldest to the current one, which is counted in: 35 to 42 makes eight.
  expect([before.weeks.length, before.weeks[0], before.weeks.at(-1)]).toEqual([8, "2026-W35", "2026-W42"]);

  const call = clientOf(service);
  const token = await signInAs(service, maya.email);
  const cards = Object.values((await call("GET", "/v1/proposals?state=recent", { token })).body);
  const [card] = cards.map(Object).filter(({ kind, state }) => kind === "needs_reply" && state === "new");
  const why = { reason: "wrong_person" };
  await call("POST", `/v1/proposals/${card.id}/dismiss`, { token, body: why });

  // The last week is the current one, so this relies on the chosen card having been shown in it.
  const lastWeek = ({ kinds }: Scorecard) => kinds.find(({ kind }) => kind === card.kind)?.by_week.at(-1);
  const counts = lastWeek(before);
  if (!counts) throw new Error("There is no such card.");
  const { created, open, dismissed, dismiss_reasons } = counts;
  // The card moves from one count to the other within its week. With 3 open and 1 dismissed
  // before, there would be 2 and 2 after, while `created` stays as it was.
  expect(lastWeek(await read<Scorecard>(path))).toMatchObject({
    created,
    open: open - 1,
    dismissed: dismissed + 1,
    dismiss_reasons: { wrong_person: dismiss_reasons.wrong_person + 1 },
  });
});
