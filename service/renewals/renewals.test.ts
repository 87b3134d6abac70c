/*
 * Checks the renewals API from a caller's side: a tracked document, its card in the feed and the
 * list of renewals have to stay in step. `signIn` binds the calls to one person, so a test writes
 * through `ask` and reads the outcome back through `renewals` and `cards`. Expected values lean on
 * the sample documents as well as on the visa written here.
 */
import { beforeEach, expect, test } from "vitest";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { enter } from "~/service/testing";

const { maya, lina } = cast;

let service: Service;

beforeEach(() => {
  // A new service for each test keeps the records apart, and the fixed time makes day counts
  // exact: from 14 October the visa of 20 October has 6 days left.
  service = createService({ now: new Date("2026-10-14T06:20:00Z") });
});

async function signIn(person: { email: string }, space?: { asMember: boolean }) {
  const call = await enter(service, person, space);
  const ask = (method: string, path: string, body?: unknown) => call(method, `/v1${path}`, body);
  const list = async (path: string) =>
    Object.values((await ask("GET", path)).body).map((item): Record<string, unknown> => Object(item));
  return {
    ask,
    renewals: () => list("/renewals?status=active"),
    cards: async () => (await list("/proposals?state=recent")).filter(({ source }) => source === "renewals"),
  };
}

const visa = { kind: "residence_visa", expires_on: "2026-10-20", label: " Noor " };
const aboutVisa = { evidence: { kind: "residence_visa" } };

test("the feed's card follows the document that it reminds of", async () => {
  const { ask, renewals, cards } = await signIn(maya);
  const before = await cards();
  const { id } = (await ask("POST", "/renewals", visa)).body;
  expect(await renewals()).toContainEqual(
    expect.objectContaining({ id, label: "Noor", days_left: 6, by: null }),
  );
  expect(await cards()).toContainEqual(expect.objectContaining({ kind: "renewal_7", state: "new" }));

  // Now 4 days past its date. The array must match in length too, so the card for the earlier date
  // has to be gone.
  await ask("PATCH", `/renewals/${id}`, { ...visa, expires_on: "2026-10-10" });
  expect((await cards()).filter((card) => Object(card.evidence).kind === visa.kind)).toMatchObject([
    { ...aboutVisa, kind: "renewal_expired" },
  ]);
  // 361 days ahead is a valid date but too far off for a card.
  await ask("PATCH", `/renewals/${id}`, { ...visa, expires_on: "2027-10-10" });
  expect(await cards()).toEqual(before);

  // Brings the card back first, so that the deletion has one to take away.
  await ask("PATCH", `/renewals/${id}`, visa);
  await ask("DELETE", `/renewals/${id}`);
  expect(await cards()).toEqual(before);
  expect((await ask("DELETE", `/renewals/${id}`)).body.code).toBe("renewal_not_found");
});

test("what is decided on a card holds for its document, and can be taken back", async () => {
  const { ask, renewals, cards } = await signIn(maya);
  const before = await renewals();
  // Takes each decision back after reading its effect, so that the next call starts from the same
  // documents.
  const decide = async (kind: string, action: number, edits?: object) => {
    const card = (await cards()).find((one) => one.kind === kind);
    await ask("POST", `/proposals/${card?.id}/accept`, { action, edits });
    const after = await renewals();
    await ask("POST", `/proposals/${card?.id}/undo`);
    expect(await renewals()).toEqual(before);
    return after;
  };
  // The sample's car registration runs out 7 days after 14 October, on the 21st; the edit moves it
  // on by a year.
  expect(await decide("renewal_7", 0, { at: "2027-10-21" })).toContainEqual(
    expect.objectContaining({ kind: "car_registration", expires_on: "2027-10-21" }),
  );
  expect(await decide("renewal_7", 1)).toHaveLength(before.length - 1);
  // The sample's passport is merely found, so it joins the list only once this card is accepted.
  expect(await decide("renewal_found", 0)).toContainEqual(expect.objectContaining({ kind: "passport" }));
});

// A body of the wrong shape is refused without a code: an empty string is no date, and the strict
// schema knows no `number`. The middle one is a proper date, but 592 days back, beyond the limit
// of 366.
test.each([
  [{ ...visa, expires_on: "" }, undefined],
  [{ ...visa, expires_on: "2025-03-01" }, "invalid_renewal_date"],
  [{ ...visa, number: "784-1985" }, undefined],
])("is refused: %j", async (written, code) => {
  const { ask } = await signIn(maya);
  const { status, body } = await ask("POST", "/renewals", written);
  expect([status, body.code]).toEqual([422, code]);
});

test("a member who tracks a document for its owner is named", async () => {
  const { ask } = await signIn(lina, { asMember: true });
  await ask("POST", "/renewals", visa);
  expect(await (await signIn(maya)).renewals()).toContainEqual(
    expect.objectContaining({ kind: visa.kind, by: { name: lina.name } }),
  );
  // Documents are kept under the account they were written for, so Lina's own list stays empty.
  expect(await (await signIn(lina)).renewals()).toEqual([]);
});
