/*
 * Checks through the service's routes what changes once an owner puts something off-limits: which
 * places still tell of it, what is left of cards, briefs and answers, and which targets are
 * accepted. Each test starts with a fresh service, and its requests go to Maya's space, made by
 * her or by a member of her circle. The test of answers also builds a world of its own, because it
 * calls `chooseScene` directly.
 */
import { beforeEach, expect, test } from "vitest";
import { chooseScene } from "~/service/chat/scenes";
import { cast } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import { createService, type Service } from "~/service/service";
import { enter } from "~/service/testing";
import { createWorld } from "~/service/world";

const { maya, lina, samir, salma, huda, omar } = cast;
/**
 * Given to the service and to the separate world alike, so both stand at the same moment, 06:20 in
 * UTC.
 */
const now = new Date("2026-10-14T10:20:00+04:00");

let service: Service;

beforeEach(() => {
  service = createService({ now });
});

/** Somebody who asks in Maya's space: she herself, or a member of her circle. */
async function signIn(person: { email: string }) {
  // Compares the objects themselves, so a copy of Maya's entry would sign in as a member.
  const call = await enter(service, person, { asMember: person !== maya });
  return (method: string, path: string, body?: unknown) => call(method, `/v1/${path}`, body);
}

const sender = { kind: "sender", value: samir.email, name: samir.email } as const;

test("ORVIK forgets a sender, whose mails only the owner can still open", async () => {
  const [mayas, linas] = [await signIn(maya), await signIn(lina)];
  const { body: found } = await mayas("GET", "mail/search?q=smoked+oak&limit=1");
  const { id, thread_id } = Object(found)[0];
  const traces = {
    "mail/messages?limit=200": samir.email,
    [`mail/threads/${thread_id}`]: samir.email,
    "mail/attachments?q=&limit=200": "Quote 2231.pdf",
    "mail/search?q=oak&limit=200": samir.email,
    "proposals?state=recent": "holds the oak",
    "tasks?limit=100": samir.name,
  };
  // Gives the places whose answer still holds its trace. The others give an empty list, which
  // `flat` drops.
  const placesThatTell = async () => {
    const answers = Object.entries(traces).map(async ([place, trace]) =>
      JSON.stringify((await mayas("GET", place)).body).includes(trace) ? place : [],
    );
    return (await Promise.all(answers)).flat();
  };
  // Without this the empty result after the limit would prove nothing, since a trace might never
  // have been there.
  expect(await placesThatTell()).toEqual(Object.keys(traces));
  expect((await linas("GET", `mail/messages/${id}`)).status).toBe(200);

  const { body: created } = await mayas("POST", "off-limits", sender);
  expect(await placesThatTell()).toEqual([]);
  const refusal = { status: 403, body: { code: "off_limits" } };
  // The same mail splits the two: the member gets a 403, while the owner still opens it and sees
  // it marked.
  expect(await linas("GET", `mail/messages/${id}`)).toMatchObject(refusal);
  expect((await mayas("GET", `mail/messages/${id}`)).body).toMatchObject({ id, off_limits: true });

  // Only an explicit `false` brings off-limits mails back into lists, and only for the owner.
  await mayas("PATCH", "me/preferences", { off_limits_hidden: false });
  const lists = async (ask: typeof mayas) =>
    JSON.stringify((await ask("GET", `mail/threads/${thread_id}`)).body).includes(id);
  expect([await lists(mayas), await lists(linas)]).toEqual([true, false]);

  const dialogs = "messenger/telegram/dialogs";
  // This chat is off-limits from the sample data on. The limit made above names another sender.
  expect(JSON.stringify((await mayas("GET", `${dialogs}?limit=100`)).body)).toContain(salma.chatId);
  expect((await mayas("GET", `${dialogs}/${salma.chatId}/messages?limit=1`)).status).toBe(200);
  expect(await linas("GET", `${dialogs}/${salma.chatId}/messages?limit=1`)).toMatchObject(refusal);

  // The limit kept the member out without touching the mail, so the mail opens again once the
  // limit is gone.
  await mayas("DELETE", `off-limits/${created.id}`);
  expect((await linas("GET", `mail/messages/${id}`)).status).toBe(200);
});

test("a card that quotes a chat among other things loses the quote alone", async () => {
  const mayas = await signIn(maya);
  const visit = async () =>
    Object.values((await mayas("GET", "proposals?state=recent")).body)
      .map((card) => JSON.stringify(card))
      .find((card) => card.includes('"meeting_prep"'));
  expect(await visit()).toContain("Lift is closed until noon");
  await mayas("POST", "off-limits", {
    kind: "chat",
    source: "whatsapp",
    value: omar.chatId,
    name: omar.name,
  });
  // The file name shows that the card itself is still there and lost the quote alone.
  expect(await visit()).toContain("Second stair.csv");
  expect(await visit()).not.toContain("Lift is closed until noon");
});

test("briefs and answers leave out what is off-limits", async () => {
  const mayas = await signIn(maya);
  const world = createWorld(now);
  const ask = () =>
    JSON.stringify(
      chooseScene({
        ...createDayNames(world.clock),
        world,
        ownerId: maya.id,
        grants: null,
        text: "Which joiner is ready in time?",
        files: [],
      }),
    );
  expect(ask()).toContain("48,700");
  // Put straight into the store, so nothing is forgotten here: the answer has to change because of
  // the limit itself.
  world.offLimits.put(maya.id, { ...sender, id: "1", created_at: now.toISOString() });
  expect(ask()).not.toContain("48,700");

  // The service doesn't share the world built above, so it needs the limit too.
  await mayas("POST", "off-limits", sender);
  const { body } = await mayas("POST", "briefs");
  const [task] = Object.values(Object(await mayas("GET", "tasks?limit=1")).body.items);
  expect(body.task_id).toBe(Object(task).id);
  expect(JSON.stringify(task)).not.toContain("oak");
});

// The last column is the expected error code. It is `undefined` where the limit is created, since
// a stored limit has no `code`. The folder `AQMk-3` passes for Outlook and fails for Gmail,
// because labels are looked up in the mailbox that the target names.
test.each([
  ["a sender without a domain", { ...sender, value: "samir" }, "invalid_off_limits"],
  ["somebody else's chat", { kind: "chat", source: "telegram", value: "1", name: "" }, "invalid_off_limits"],
  ["a chat", { kind: "chat", source: "whatsapp", value: huda.chatId, name: huda.name }, undefined],
  ["a folder", { kind: "label", source: "outlook", value: "AQMk-3", name: "Permits" }, undefined],
  [
    "a label in the wrong mailbox",
    { kind: "label", source: "gmail", value: "AQMk-3", name: "" },
    "invalid_off_limits",
  ],
])("%s", async (_, target, code) => {
  const mayas = await signIn(maya);
  expect((await mayas("POST", "off-limits", target)).body.code).toBe(code);
});
