/*
 * Runs the proposal routes against a complete service with sample data, signed in as the owner of
 * a space or as a member of it. The tests follow cards through accepting, fixing, snoozing,
 * undoing, clearing, holiday approval and drafting, and look for the effects in the answers as
 * well as in the mails, contacts and calendar that the service controls expose. The service is
 * shared through one variable that is renewed before each test, so nobody can be signed in before
 * that. Cards are found by a piece of their sample title.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { presetGrants } from "~/service/circles/rights";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { enter } from "~/service/testing";
import type { Proposal } from "./store";

const { maya, lina, elena, aigul, omar, huda, stone } = cast;

let service: Service;

beforeEach(() => {
  // Times in the tests are reckoned from this moment: 06:20 UTC on the sample day. A fresh service
  // keeps the changes of one test out of the next.
  service = createService({ now: new Date("2026-10-14T06:20:00Z") });
});

type Card = Proposal & { completed: boolean; undoable: boolean };

/** Signs somebody in, who then acts in their own space or, as a member, in the one that they were let into. */
async function signIn(person: { email: string }, space?: { asMember: boolean }) {
  const call = await enter(service, person, space);
  const ask = (method: string, path: string, body?: unknown) => call(method, `/v1/proposals${path}`, body);
  // Object.values turns the answer's body into a list of cards, since it is typed as a plain
  // object.
  const cards = async (query = "?state=recent") =>
    Object.values((await ask("GET", query)).body) as unknown as Card[];
  // Fetches the cards anew on each call, so it shows the state after the latest request. It throws
  // when nothing matches, which spares the tests a check for undefined.
  const card = async (find: (card: Card) => boolean) => {
    const found = (await cards()).find(find);
    if (!found) throw new Error("There is no such card.");
    return found;
  };
  // Reads one page of at most 100 contacts, which the comparisons before and after a change rely
  // on.
  const contacts = async () =>
    Object.values(Object((await call("GET", "/v1/contacts?limit=100")).body.items));
  return { ask, cards, card, contacts };
}

const titled = (text: string) => (card: Card) => card.title.includes(text);

test("each action of each sample card can be carried out, once", async () => {
  const { ask, cards } = await signIn(maya);
  // The list is taken once, before anything is accepted, so cards that change on the way don't
  // disturb the loop.
  const waiting = (await cards()).filter(({ state }) => state === "new");
  for (const { id, title, actions, evidence } of waiting) {
    const [action] = actions;
    const at = evidence.expires_on;
    // These two kinds are left out; holiday plans are approved through a route of their own, which
    // has its test below.
    if (action?.kind === "open" || action?.kind === "holiday_plan") continue;
    // A function, because the same request is made twice: the first must succeed and the second
    // must find the card closed. The missing-file id is always added, since that finding is worked
    // out on sending and needn't be stored with the action.
    const accept = () =>
      ask("POST", `/${id}/accept`, {
        action: 0,
        ...(action?.kind === "renewal_renewed" && { edits: { at } }),
        findings_seen: [...(action?.findings ?? []).map((finding) => finding.id), "missing-file"],
      });
    // The title stands in both arrays so that a failure tells which card it was.
    expect([title, (await accept()).status]).toEqual([title, 200]);
    expect([title, (await accept()).body.code]).toEqual([title, "proposal_closed"]);
  }
});

test.each([
  ["ru", "Отправить"],
  ["ar", "إرسال"],
])("the buttons speak the language of whoever looks: %s", async (language, send) => {
  const call = await enter(service, lina, { asMember: true });
  const labelsOf = async (ask: typeof call) => {
    const { body } = await ask("GET", "/v1/proposals?state=recent");
    return (Object.values(body) as Card[]).flatMap(({ actions }) => actions.map(({ label }) => label));
  };
  // The member changes their own language only, so the owner must still read "Send" further down.
  await call("PATCH", "/v1/me", { language });
  expect(await labelsOf(call)).toContain(send);

  const ownersCall = await enter(service, maya);
  expect(await labelsOf(ownersCall)).toContain("Send");
  await ownersCall("PATCH", "/v1/me", { language });
  // Any lower-case Latin letter counts as left in English. One name is cut out first, because its
  // label keeps it in Latin letters in both translations.
  const english = (await labelsOf(ownersCall)).filter((label) => /[a-z]/.test(label.replace("Omar", "")));
  expect(english).toEqual([]);
});

test("a reply goes out as it was edited; what is found holds it until it is mended or seen", async () => {
  const { ask, card } = await signIn(maya);
  const { id } = await card(titled("handover list"));
  // The word "attached" is what matters here: the draft has no file yet, so this body brings up
  // the missing-file finding.
  const edits = { subject: "Four", body: "The list is attached." };
  const held = await ask("POST", `/${id}/accept`, { action: 0, edits });
  expect(held).toMatchObject({ status: 409, body: { code: "pre_send_findings" } });
  // Three findings are stored with the draft, "list", "copy" and "code"; the fourth is the missing
  // file.
  expect(held.body.findings).toHaveLength(4);
  // Being held must mean that no mail has left.
  expect(service.controls.mails(elena.email)).toEqual([]);

  // Awaited one after the other, as each fix starts from the draft that the one before it left.
  for (const finding of ["list", "copy"]) await ask("POST", `/${id}/fix`, { action: 0, finding });
  expect(await ask("POST", `/${id}/fix`, { action: 0, finding: "copy" })).toMatchObject({
    body: { code: "finding_gone" },
  });
  // Only "code" has to be named as seen: two findings were mended, and the missing-file one fell
  // away when a fix attached the list.
  const sent = await ask("POST", `/${id}/accept`, { action: 0, edits, findings_seen: ["code"] });
  expect(sent.body).toEqual({ outcome: "reply_sent" });
  expect(service.controls.mails(elena.email)).toMatchObject([
    { subject: "Four", text: "The list is attached.", files: ["Handover list.md"] },
  ]);
  expect(service.controls.mails(aigul.email)).toEqual([]);
  expect(await card(titled("handover list"))).toMatchObject({ completed: true, undoable: false });
});

test("what is put off comes back at its time, and what was done can be undone for a while", async () => {
  const { ask, cards, card } = await signIn(maya);
  const isListed = async (text: string) => (await cards()).some(titled(text));

  const { id } = await card(titled("parking ended"));
  // 06:00 lies twenty minutes before the service's clock, so it can't be a time to come back.
  expect(await ask("POST", `/${id}/snooze`, { until: "2026-10-14T06:00:00Z" })).toMatchObject({
    body: { code: "invalid_snooze_time" },
  });
  await ask("POST", `/${id}/snooze`, { until: "2026-10-14T06:22:00Z" });
  expect(await isListed("parking ended")).toBe(false);
  // Two minutes lead from 06:20 to 06:22 exactly, so the card must be back at the very moment it
  // was put off to.
  service.controls.advanceClock(2 * 60);
  expect(await card(titled("parking ended"))).toMatchObject({ state: "new", completed: false });

  await ask("POST", `/${id}/accept`, { action: 1 });
  await ask("POST", `/${id}/undo`);
  expect(await card(titled("parking ended"))).toMatchObject({ state: "new", completed: false });
  // Accepting again after the undo shows that the card was truly reopened.
  await ask("POST", `/${id}/accept`, { action: 1 });
  // Eleven minutes after the second accept, the time for undoing has run out.
  service.controls.advanceClock(11 * 60);
  expect((await ask("POST", `/${id}/undo`)).body.code).toBe("proposal_not_undoable");
});

test("taking back what was saved leaves the contact as it was", async () => {
  const { ask, card, contacts } = await signIn(maya);
  const before = await contacts();
  const { id } = await card(titled("new number"));
  await ask("POST", `/${id}/accept`, { action: 0 });
  // Proves that accepting changed something; without it, the comparison after the undo would also
  // pass if nothing had ever been saved.
  expect(await contacts()).not.toEqual(before);
  await ask("POST", `/${id}/undo`);
  expect(await contacts()).toEqual(before);
  // This card was already carried out in the sample data, so it can be undone without being
  // accepted first. The contact that it had created goes with it.
  await ask("POST", `/${(await card(titled("Al Noor Joinery"))).id}/undo`);
  expect(await contacts()).toHaveLength(before.length - 1);
});

test("what a member saves with a card bears their name, until the owner changes it", async () => {
  service.controls.storeAccess(lina.email, { preset: "assistant", grants: presetGrants.assistant });
  const owner = await signIn(maya);
  const member = await signIn(lina, { asMember: true });
  // Keeps the contacts that name somebody in by. Object() is there because the entries are typed
  // as unknown.
  const changed = async () => (await owner.contacts()).filter((contact) => Object(contact).by);
  // The sample starts without such contacts, so the one found after the accept stems from the
  // member's action.
  expect(await changed()).toEqual([]);
  const { id } = await member.card(titled("new number"));
  await member.ask("POST", `/${id}/accept`, { action: 0 });
  expect(await changed()).toMatchObject([{ by: { name: lina.name } }]);
  await owner.ask("POST", `/${id}/undo`);
  expect(await changed()).toEqual([]);
});

test("clearing takes the named cards away, but never what a member prepared", async () => {
  const { ask, card, cards } = await signIn(maya);
  const before = await cards();
  const prepared = await card(titled("two boards"));
  const { id } = await card(titled("parking ended"));
  // Of three ids only one is cleared: the prepared card stays, and the unknown id is passed over
  // without an error.
  const { body } = await ask("POST", "/clear", { ids: [id, prepared.id, "unknown"] });
  expect(body).toEqual({ cleared: [id] });
  expect(await cards()).toHaveLength(before.length - 1);
});

test("a meeting that the calendar fails to move can be tried again", async () => {
  const { ask, card } = await signIn(maya);
  const isClash = ({ kind }: Card) => kind === "holiday_clash";
  const { id, evidence } = await card(isClash);
  // Relies on the order of the meetings in the sample plan.
  const [photographs, weekly, fair] = Object(evidence.holiday).meetings;
  const approve = (...changes: object[]) => ask("POST", `/${id}/holiday`, { changes });
  // The suggested time also carries free, a key that the strict schema of a change would refuse.
  // Set to undefined, it is left out of the JSON.
  const move = {
    meeting: photographs.id,
    action: "move",
    ...photographs.move_to,
    free: undefined,
    note: false,
  };
  const decline = { meeting: fair.id, action: "decline", note: true, body: "Not that day." };

  // The old time lies on the holiday itself. This is refused while the changes are checked, before
  // the calendar is tried at all.
  expect((await approve({ ...move, start: photographs.start, end: photographs.end })).body.code).toBe(
    "holiday_time_on_holiday",
  );
  // The failed move doesn't hold up the decline beside it, whose note is mailed at once.
  expect((await approve(move, decline)).body.results).toMatchObject([
    { outcome: "failed", error: "calendar_failed" },
    { outcome: "declined" },
  ]);
  expect(service.controls.mails(stone.email)).toMatchObject([{ text: "Not that day." }]);
  // The same move is sent again and now succeeds. With the last meeting kept, none is pending and
  // the card is complete.
  expect((await approve(move, { meeting: weekly.id, action: "keep" })).body.results).toMatchObject([
    { outcome: "moved" },
    { outcome: "kept" },
  ]);
  expect(await card(isClash)).toMatchObject({ completed: true, feedback: "accepted:holiday_plan" });
  const starts = new Map(
    service.controls
      .calendarOf(maya.email)
      .events()
      .map((event) => [event.id, event.start]),
  );
  // Looks into the calendar itself: the moved meeting has its new start and the declined one is
  // gone.
  expect(starts.get(photographs.id)).toBe(photographs.move_to.start);
  expect(starts.has(fair.id)).toBe(false);
});

/**
 * The quoted name contains a comma, so splitting the recipients at commas would go wrong. The
 * first of the two addresses is the one that names the card.
 */
const mail = {
  kind: "mail",
  source: "gmail",
  to: `"Nasser, Huda" <${huda.email}>, ${omar.email}`,
  cc: "",
  bcc: "",
  subject: "Grout",
  body: "One shade darker.",
  reply_to: null,
};
/**
 * An all-day event ends on the day after its last one: from the 16th to the 17th is a single day.
 * A row below sets both to the same date and is refused.
 */
const event = {
  kind: "event_create",
  provider: "google",
  title: "Grout",
  start: "2026-10-16",
  end: "2026-10-17",
  all_day: true,
  location: "",
};

describe("a draft for the owner", () => {
  test("is changed by its member, seen and sent by the owner, and gone for the member", async () => {
    const member = await signIn(lina, { asMember: true });
    const owner = await signIn(maya);
    const { body } = await member.ask("POST", "/prepare", mail);
    await member.ask("PATCH", `/${body.id}/draft`, { action: 0, body: "Two shades darker." });
    // The name comes from the owner's contacts, found by the address of the first recipient.
    expect(await owner.card(titled("Grout"))).toMatchObject({
      kind: "circle_draft",
      prepared_by: { name: lina.name },
      draft_edited_by: { name: lina.name },
      evidence: { draft: "mail", to: huda.name, address: huda.email },
    });
    // Writing a draft needs only the right to prepare, but carrying out a draft_reply asks for
    // "send".
    expect((await member.ask("POST", `/${body.id}/accept`, { action: 0 })).body.code).toBe(
      "circle_not_allowed",
    );
    await owner.ask("POST", `/${body.id}/accept`, { action: 0 });
    // Both recipients get the text as last changed, not as first prepared.
    for (const { email } of [huda, omar]) {
      expect(service.controls.mails(email)).toMatchObject([{ text: "Two shades darker." }]);
    }
    expect((await member.cards("?prepared_by=me")).some(titled("Grout"))).toBe(false);
    // Once the owner has sent it, the member can no longer change the draft.
    expect(await member.ask("PATCH", `/${body.id}/draft`, { action: 0, body: "Late" })).toMatchObject({
      status: 409,
      body: { code: "proposal_closed" },
    });
  });

  // Each row holds a draft, the expected status and the expected code, with undefined where the
  // answer carries none. The two rows that reply in the same chat differ only in the message id: 1
  // exists there and 99 doesn't.
  test.each([
    [{ ...mail, to: "Huda" }, 422, undefined],
    [{ ...mail, extra: true }, 422, undefined],
    [{ ...mail, reply_to: "unknown" }, 404, undefined],
    [{ ...mail, attachments: ["unknown"] }, 404, undefined],
    [{ kind: "message", chat: huda.chatId, text: "Hello", reply_to: null }, 409, "telegram_only"],
    [{ kind: "message", chat: elena.chatId, text: "Hello", reply_to: 99 }, 404, undefined],
    [{ kind: "message", chat: elena.chatId, text: "Hello", reply_to: 1 }, 201, undefined],
    [event, 201, undefined],
    [{ ...event, end: event.start }, 422, "invalid_event_time"],
    [{ kind: "event_update", provider: "google", event_id: "unknown", title: "New" }, 404, undefined],
  ])("is checked: %j", async (draft, status, code) => {
    const member = await signIn(lina, { asMember: true });
    const answer = await member.ask("POST", "/prepare", draft);
    expect([answer.status, answer.body.code]).toEqual([status, code]);
  });

  test("stands in the owner's log", async () => {
    const member = await signIn(lina, { asMember: true });
    const { body } = await member.ask("POST", "/prepare", mail);
    await member.ask("PATCH", `/${body.id}/draft`, { action: 0, subject: "Grey" });
    await member.ask("POST", `/${body.id}/dismiss`, {});
    // The newest entry comes first, so the three steps are listed in reverse. The summary bears
    // the subject as edited, and dismissing counts under needs_you rather than mail.
    const log = await (await enter(service, maya))("GET", "/v1/circle/activity?limit=3");
    expect(log.body.items).toMatchObject([
      { verb: "deleted", area: "needs_you", summary: "Grey" },
      { verb: "edited", area: "mail" },
      { verb: "prepared", area: "mail", member_name: lina.name },
    ]);
  });

  test("is refused in one's own space", async () => {
    const { ask } = await signIn(maya);
    // The owner is not a member of their own space, so there is nobody to prepare a draft for.
    expect((await ask("POST", "/prepare", mail)).body.code).toBe("not_in_circle");
  });
});
