/*
 * Runs the memory routes against a real service, signed in as the owner or as a member of the
 * owner's space. Each sign-in yields a client that sends requests below the memories path, gathers
 * the whole list and finds one entry by part of its text. Tests change something through one
 * client and then read the list again, so they check what was stored and not only what was
 * answered.
 */
import { beforeEach, expect, test } from "vitest";
import { presetGrants } from "~/service/circles/rights";
import { cast } from "~/service/sample/cast";
import { createService, type Service } from "~/service/service";
import { enter } from "~/service/testing";

const { maya, lina, huda } = cast;

type Entry = { id: string; content: string; category: string; subject_id: string | null; by: unknown };

let service: Service;
// A fresh service for each test, since several of them delete or rewrite entries that others look
// up.
beforeEach(() => {
  service = createService();
});

async function signIn(person: { email: string } = maya, space?: { asMember: boolean }) {
  const call = await enter(service, person, space);
  const ask = (method: string, path: string, body?: object) => call(method, `/v1/memories${path}`, body);
  // Follows the cursor by calling itself until a page comes without one, so the order of the pages
  // is kept and the tests see the entire list.
  async function all(cursor = ""): Promise<Entry[]> {
    const { items, next_cursor: next } = Object((await ask("GET", `?limit=100${cursor}`)).body);
    return next ? [...items, ...(await all(`&cursor=${next}`))] : items;
  }
  const find = async (content: string) => (await all()).find((entry) => entry.content.includes(content));
  return { ask, all, find };
}

test("some 300 memories are there, each once, people and what is known about them among the first", async () => {
  const { all } = await signIn();
  const entries = await all();
  expect(entries.length).toBeGreaterThan(280);
  expect(new Set(entries.map(({ id }) => id)).size).toBe(entries.length);
  // The first page alone must hold all five categories, which works only because the route mixes
  // contacts in among the memories.
  const kinds = new Set(entries.slice(0, 100).map(({ category }) => category));
  expect(kinds.size).toBe(5);
});

test("something that is known about somebody can become a memory of its own", async () => {
  const { ask, find } = await signIn();
  const fact = await find("stone before it is cut");
  expect(fact?.subject_id).toBe(huda.id);
  await ask("PATCH", `/${fact?.id}`, {
    content: "Stones are shown before they are cut",
    category: "project",
  });
  expect(await find("Stones are shown")).toMatchObject({
    id: fact?.id,
    category: "project",
    subject_id: null,
  });
  expect(await find("stone before it is cut")).toBeUndefined();
});

test("clearing the memory leaves the people", async () => {
  const { ask, all } = await signIn();
  expect((await ask("DELETE", "")).status).toBe(204);
  // The facts are gone as well: every entry that is left carries a contact, which a fact never
  // does.
  const left = await all();
  expect(left.length).toBeGreaterThan(20);
  expect(left.every((entry) => Object(entry).contact)).toBe(true);
});

test("a member writes under their own name, and leaves people to the owner", async () => {
  // The grants must be stored before Lina signs in as a member below, as her access rests on them.
  service.controls.storeAccess(lina.email, {
    preset: "custom",
    grants: { ...presetGrants.family, memory: "prepare", contacts: "prepare" },
  });
  const member = await signIn(lina, { asMember: true });
  const owner = await signIn();
  expect((await member.all()).some(({ category }) => category === "contact")).toBe(false);
  const fact = await owner.find("stone before it is cut");
  const memory = await member.find("Allergic to shellfish");
  const change = { content: "Allergic to prawns", category: "personal" };
  // The first three aim at a fact and a person, the fourth at a memory, the last at everything.
  // Method and path are part of the comparison so that a failure shows which request it was.
  for (const [method, path, json] of [
    ["PATCH", `/${fact?.id}`, change],
    ["DELETE", `/${fact?.id}`],
    ["DELETE", `/${huda.id}`],
    ["POST", `/${memory?.id}/keep`],
    ["DELETE", ""],
  ] as const) {
    expect([method, path, (await member.ask(method, path, json)).status]).toEqual([method, path, 403]);
  }
  await member.ask("PATCH", `/${memory?.id}`, change);
  expect(await owner.find("prawns")).toMatchObject({ by: { name: lina.name } });
  await owner.ask("POST", `/${memory?.id}/keep`);
  expect(await owner.find("prawns")).toMatchObject({ by: null });
});
