/*
 * Each test runs a fresh service and lets Lina, a member of Maya's circle, chat in Maya's space
 * with only the rights that the test names. A question goes in over the same HTTP routes for every
 * case, and the test waits until its run is done or waits for approval. The outcome is then read
 * from both sides: what Lina is told, and what Maya finds in her activity, lists and calendar.
 */
import { beforeEach, expect, test } from "vitest";
import type { Grants } from "~/service/circles/rights";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { enter } from "~/service/testing";

const { maya, lina, omar } = cast;

let service: Service;
beforeEach(() => {
  service = createService({ now: new Date("2026-10-14T10:20:00+04:00") });
  // At pace 0 the director's pause sets no timer. At pace 1 the moves of one tool step add up to
  // 1.2 seconds, longer than `expect.poll` tries by default.
  service.controls.assistant.setPace(0);
});

/** Lets Lina ask in Maya's space, where nothing is open to her but what is named. */
async function startAsking(levels: Partial<Grants>) {
  const areas = ["calendar", "tasks", "mail", "messengers", "contacts", "memory", "needs_you", "chat"];
  const off = Object.fromEntries(areas.map((area) => [area, "off"])) as Grants;
  // The order of the spread counts: `levels` comes last, so a case can lower `chat` to "view".
  // Otherwise `chat` is at "prepare", because `mayPrepare` asks for that on top of the tool's own
  // area.
  service.controls.storeAccess(lina.email, {
    preset: "custom",
    grants: { ...off, chat: "prepare", ...levels },
  });
  const [asMaya, asLina] = [await enter(service, maya), await enter(service, lina, { asMember: true })];
  return {
    asMaya,
    asLina,
    async ask(text: string) {
      const chat = `/v1/conversations/${(await asLina("POST", "/v1/conversations", {})).body.id}`;
      await asLina("POST", `${chat}/messages`, { text });
      const run = async () => (await asLina("GET", `${chat}/run`)).body;
      // A run that fails or is cancelled matches neither word, so it shows up here as a timeout.
      await expect.poll(async () => (await run()).status).toMatch(/done|awaiting/);
      const { status, last_output: answer, pending_approvals: asked } = await run();
      return { chat, status, answer, asked };
    },
    async lastDeed() {
      const { items } = Object((await asMaya("GET", "/v1/circle/activity?limit=1")).body);
      const [{ member_name, verb, area }] = items;
      // An "opened" entry counts as no deed, so null means that the newest entry tells of no
      // change.
      return verb === "opened" ? null : [member_name, verb, area];
    },
  };
}

const terrazzo = "Plan a look at the terrazzo with Mrs Nasser";
const joiners = "Which joiner is ready in time for the Nasser kitchen?";

// The first three rows show the ladder: with "send" the event is added at once, with "prepare" the
// call waits for the owner, with "view" the script ends before the change and the run is still
// "done". Memory needs no approval at "prepare", but with `chat` at "view" even that is not
// written.
test.each([
  [{ calendar: "send" }, terrazzo, "done", ["added", "calendar"]],
  [{ calendar: "prepare" }, terrazzo, "awaiting_approval", ["prepared", "calendar"]],
  [{ calendar: "view" }, terrazzo, "done", null],
  [{ mail: "prepare" }, joiners, "awaiting_approval", ["prepared", "mail"]],
  [{ mail: "view" }, joiners, "done", null],
  [{ memory: "prepare" }, "Remember that Huda wants a darker grout", "done", ["added", "memory"]],
  [{ memory: "prepare", chat: "view" }, "Remember that Huda wants a darker grout", "done", null],
  [{ contacts: "prepare" }, "Note that Omar brings his own coffee", "done", ["changed", "contacts"]],
  [{ tasks: "prepare" }, "My visa expires on 3 March", "done", ["added", "tasks"]],
  [{ tasks: "prepare" }, "Remind me to call Anna", "done", ["added", "tasks"]],
] as [Partial<Grants>, string, string, string[] | null][])(
  "with %j: “%s” is %s, and the owner reads %j",
  async (levels, question, status, deed) => {
    const { ask, lastDeed } = await startAsking(levels);
    expect((await ask(question)).status).toBe(status);
    expect(await lastDeed()).toEqual(deed && [lina.name, ...deed]);
  },
);

test("what a member has written down bears their name, and is nobody else's", async () => {
  const { asMaya, ask } = await startAsking({ memory: "prepare", contacts: "prepare", tasks: "prepare" });
  // Maya's own visa comes first, so that Lina's, of the same kind, could overwrite it if the two
  // were not kept apart.
  await asMaya("POST", "/v1/renewals", { kind: "residence_visa", expires_on: "2027-01-10", label: "" });
  for (const text of ["Remember that tea is at four", "Note that Omar sings", "My visa expires on 3 March"]) {
    await ask(text);
  }
  const by = { name: lina.name };
  expect((await asMaya("GET", "/v1/memories?limit=1")).body.items).toMatchObject([{ by }]);
  expect((await asMaya("GET", `/v1/contacts/${omar.id}`)).body.facts).toContainEqual(
    expect.objectContaining({ content: "Sings", by }),
  );
  const renewals = Object.values((await asMaya("GET", "/v1/renewals")).body);
  // `toMatchObject` also compares the length of arrays, so there must be exactly these two, in
  // this order.
  expect(renewals.filter((one) => Object(one).kind === "residence_visa")).toMatchObject([
    { by: null, expires_on: "2027-01-10" },
    { by, label: lina.name },
  ]);
});

test("an event that a member may only prepare comes into the calendar with the owner's word", async () => {
  const { asMaya, ask } = await startAsking({ calendar: "prepare" });
  const isPlanned = () =>
    service.controls
      .calendarOf(maya.email)
      .events()
      .some(({ title }) => title === "A look at the terrazzo");
  const { chat, asked } = await ask(terrazzo);
  const [{ tool_call_id, reason }] = Object(asked);
  // The reason is "circle" because `preparedCall` marks the call as a "write" and the run is a
  // member's.
  expect([reason, isPlanned()]).toEqual(["circle", false]);
  await asMaya("POST", `${chat}/approvals`, { [tool_call_id]: true });
  await expect.poll(isPlanned).toBe(true);
});

test("an answer says no more once its area is closed", async () => {
  const { asMaya, asLina, ask } = await startAsking({ mail: "view" });
  const { chat } = await ask("Unpaid invoices");
  const said = async () =>
    JSON.stringify([await asLina("GET", `${chat}/messages`), await asLina("GET", `${chat}/run`)]);
  // Without this check the last one would prove nothing, as it would also pass if the amount had
  // never been there.
  expect(await said()).toContain("4,464.50");
  const [{ id }] = Object((await asMaya("GET", "/v1/circle")).body.members);
  await asMaya("PATCH", `/v1/circle/members/${id}`, { preset: "family" });
  // The stored answer is the same as before; `openMessage` weighs its areas against the grants at
  // each reading.
  expect(await said()).toContain("isn't open to you any more");
  expect(await said()).not.toContain("4,464.50");
});

test("a refusal is an answer, the first time and every time after it", async () => {
  const { ask } = await startAsking({});
  const [first, second] = [await ask(joiners), await ask(joiners)];
  // Two empty answers would be equal too, so the first must hold some text.
  expect(first.answer).toMatch(/\S/);
  expect(second.answer).toBe(first.answer);
});
