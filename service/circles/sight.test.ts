/*
 * Checks that nothing a member reads gives away a name or a number from an area closed to them.
 * The sample data of each area is reduced to such facts, and those found in closed areas alone
 * must be missing from the answers. The first test reads the mixed addresses, the chats about
 * tasks and the answers to example questions, once for each kind of member. The second keeps the
 * list of addresses in step with the routes that the service really has.
 */
import { expect, test } from "vitest";
import { sampleEvents } from "~/service/calendar/sample";
import { topics } from "~/service/chat/scenes";
import { sampleContacts } from "~/service/contacts/sample";
import { createClock } from "~/service/core/clock";
import { sampleMails } from "~/service/mail/sample";
import { sampleMemories } from "~/service/memory/sample";
import { sampleChats } from "~/service/messenger/sample";
import { sampleRenewals } from "~/service/renewals/sample";
import { cast, projects } from "~/service/sample/cast";
import { createService } from "~/service/service";
import { enter } from "~/service/testing";
import { checkCircleRight, type Grants, presetGrants } from "./rights";

const { maya, lina, khalid, omar, huda, stone } = cast;
/**
 * Goes to the clock here and to the service in the first test, so the facts are drawn from the
 * same moment as the answers.
 */
const now = new Date("2026-10-14T10:20:00+04:00");

const clock = createClock(now);
const events = sampleEvents(clock)(maya.id);
/**
 * Reminders come along with the calendar's events but count as tasks, so they are taken out of the
 * one and put into the other below.
 */
const reminders = events.filter(({ orvik_item }) => orvik_item === "reminder");

/**
 * Leaves out bytes and fields such as "id", "message_id" or "created_at", whose digits would
 * otherwise pass for facts. A field like "chat" stays, because "at" has to be the whole name or
 * follow an underscore.
 */
const textOf = (value: unknown): string =>
  JSON.stringify(value, (field, part) =>
    part instanceof Uint8Array || /(^|_)(id|url|at)$|^reply_to$/.test(field) ? undefined : part,
  );

/** What an area tells: its records, who takes part in a meeting, and what the owner's own tasks are about. */
const known = {
  calendar: textOf([
    events.filter((event) => !reminders.includes(event)),
    khalid,
    omar,
    huda.name,
    stone.name,
  ]),
  tasks: textOf([reminders, sampleRenewals(clock)(maya.id), omar.name, projects.kitchen.name, 2000, 2240]),
  mail: textOf(sampleMails(clock)(maya.id)),
  messengers: textOf(sampleChats(clock)(maya.id)),
  contacts: textOf(sampleContacts(clock)(maya.id)),
  memory: textOf(sampleMemories(clock)(maya.id)),
};
const telling = Object.keys(known) as (keyof typeof known)[];

/**
 * Words of at least three characters that start with a capital. The owner's and the member's own
 * names are no secret and would turn up nearly anywhere.
 */
const names = Object.values(cast)
  .flatMap(({ name }) => name.split(" "))
  .filter((word) => /^[A-Z]\w\w/.test(word) && !`${maya.name} ${lina.name}`.includes(word));

/** The names and the numbers in a text. */
const factsIn = (text: string): string[] => [
  ...names.filter((name) => text.includes(name)),
  ...(text.replace(/(\d),(?=\d{3}\b)/g, "$1").match(/\b\d{4,}\b/g) ?? []),
];

/**
 * Chat stays open because the test itself starts conversations, and needs_you because it reads the
 * proposals. Neither has an entry in `known`, so they add no facts.
 */
const off: Grants = {
  calendar: "off",
  tasks: "off",
  mail: "off",
  messengers: "off",
  contacts: "off",
  memory: "off",
  needs_you: "view",
  chat: "prepare",
};
const members: [string, Grants][] = [
  ["the family", presetGrants.family],
  ...telling.map((area): [string, Grants] => [`who is let into ${area} alone`, { ...off, [area]: "view" }]),
];

type Made = Record<"tasks" | "briefs", string[]>;

/** Where a member gets more than the records of one area. Their own chats begin with a question. */
const addresses: Record<string, (made: Made) => string[]> = {
  "/v1/briefs/:id": ({ briefs }) => briefs,
  "/v1/calendar/events": () => ["?from=2026-10-01T00:00:00Z&to=2026-11-01T00:00:00Z"],
  "/v1/connections": () => [""],
  "/v1/proposals": () => ["?state=recent"],
  "/v1/proposals/promises": () => [""],
  "/v1/renewals": () => [""],
  "/v1/tasks": () => ["?limit=100"],
  "/v1/tasks/:id": ({ tasks }) => tasks,
};

test.each(members)("%s: no name and no number from a closed area", async (_, grants) => {
  const service = createService({ now });
  service.controls.assistant.setPace(0);
  service.controls.storeAccess(lina.email, { preset: "custom", grants });
  const ask = await enter(service, lina, { asMember: true });
  const read = async (path: string) => (await ask("GET", path)).body;

  const open = telling.filter((area) => grants[area] !== "off");
  const told = new Set(open.flatMap((area) => factsIn(known[area])));
  // A fact that an open area tells too is no secret. With tasks alone open, omar's name may appear
  // although the calendar also holds it.
  const secrets = new Set(telling.flatMap((area) => factsIn(known[area])).filter((fact) => !told.has(fact)));
  // A fact that is already in the question isn't a leak when the chat repeats it.
  const leaks = (value: unknown, question = "") =>
    factsIn(textOf(value)).filter((fact) => secrets.has(fact) && !question.includes(fact));

  // Read as the owner, so that the ids include tasks which the member's own list would hold back.
  const { items } = Object((await (await enter(service, maya))("GET", "/v1/tasks?limit=100")).body);
  // Briefs are found through the tags of tasks: "brief:abc" gives "abc", and a tag without that
  // prefix gives nothing.
  const made: Made = {
    tasks: items.map(({ id }: { id: string }) => id),
    briefs: items.flatMap(({ tags }: { tags: string[] }) =>
      tags.flatMap((tag) => tag.split("brief:")[1] ?? []),
    ),
  };
  for (const [path, places] of Object.entries(addresses)) {
    for (const place of places(made)) {
      const address = path.replace(":id", "") + place;
      // The address is compared along with the leaks so that a failure shows where it happened.
      expect([address, leaks(await read(address))]).toEqual([address, []]);
    }
  }

  // The address of such a chat is known only once the POST has answered, so it can't stand in the
  // table above.
  for (const task of made.tasks) {
    const { body } = await ask("POST", `/v1/tasks/${task}/chat`);
    expect(leaks(await read(`/v1/conversations/${body.conversation_id}/messages`))).toEqual([]);
  }

  for (const { example } of topics.filter(({ of }) => of !== omar).flatMap(({ scenes }) => scenes)) {
    // A conversation for each example, so that a leak can be traced to its question.
    const chat = `/v1/conversations/${(await ask("POST", "/v1/conversations", {})).body.id}`;
    await ask("POST", `${chat}/messages`, { text: example });
    // An answer still being written could look free of leaks, so the run has to finish or stop for
    // a decision before it is read.
    await expect.poll(async () => (await read(`${chat}/run`)).status).toMatch(/done|failed|awaiting/);
    const answer = [await read(chat), await read(`${chat}/messages`), await read(`${chat}/run`)];
    // An empty answer would pass without proving anything, hence the check that there is some
    // output.
    expect([example, Object(answer[2]).last_output !== "", leaks(answer, example)]).toEqual([
      example,
      true,
      [],
    ]);
  }
});

test("whatever members may ask for is looked at above", () => {
  // The assistant preset has every area but memory at prepare. With memory at view, the GET rows
  // left closed are the owner's.
  const all: Grants = { ...presetGrants.assistant, memory: "view" };
  const isOpen = (path: string) => {
    try {
      checkCircleRight(all, "GET", path);
      return true;
    } catch {
      return false;
    }
  };
  // Addresses that are left out of the comparison. The slash after "connections" keeps
  // "/v1/connections" itself in, since that one draws on several areas.
  const records = /^\/v1\/(connections\/|contacts|conversations|events|mail|media|memories|messenger)/;
  const paths = createService().app.routes.flatMap(({ method, path }) =>
    method === "GET" && path.startsWith("/v1/") && !records.test(path) && isOpen(path) ? path : [],
  );
  // Fails both ways: for an open route that nobody listed and for a listed one that is gone. The
  // set is there because a path can be registered more than once.
  expect([...new Set(paths)].sort()).toEqual(Object.keys(addresses).sort());
});
