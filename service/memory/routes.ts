/*
 * Serves one list made from two stores: the account's own memories, and the people and facts kept
 * with its contacts. A request for a single id looks among the memories first, then among the
 * facts, and, for deleting and keeping, last among the people. Whatever touches a fact or a person
 * passes a check of the asker's grants, while changes to memories go through the shared writing
 * functions, which also note the deed.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { expectLevel } from "~/service/circles/rights";
import type { Fact } from "~/service/contacts/store";
import { pageOf, pageQuery } from "~/service/core/pages";
import { Refusal } from "~/service/core/refusal";
import { expectNoBody, readBody, readQuery } from "~/service/core/request";
import type { World } from "~/service/world";
import { memoryCategories } from "./memory";
import { peopleEntries } from "./people";
import { noteMemory, remember, writeMemory } from "./write";

const content = z.string().trim().min(1).max(500);

/**
 * What is remembered. Its owner finds the people here, too, and what is known about them. A member has those from the
 * contacts, as far as they may see them, and changes nothing about them here.
 */
export function memoryRoutes(world: World) {
  const { contacts, memories } = world;
  const routes = new Hono<SignedInEnv>();

  const findOwn = ({ req, var: { account } }: Context<SignedInEnv>) =>
    memories.all(account.id).find(({ id }) => id === req.param("id"));

  /** Something that is known about somebody. Only the owner changes that here. */
  function changeFact({ req, var: { account, grants } }: Context<SignedInEnv>, change: Partial<Fact> | null) {
    const id = req.param("id") ?? "";
    // Facts carry no owner of their own here, so the id is searched through every contact of the
    // account.
    const isFact = contacts.all(account.id).some(({ facts }) => facts.some((fact) => fact.id === id));
    // False means "not a fact" and lets the caller go on to people or answer 404. It has to come
    // before the check of rights, or a member would be refused for ids that aren't facts at all.
    if (!isFact) return false;
    expectLevel(grants, {});
    return contacts.changeFact(account.id, id, change);
  }

  /** A person. */
  function findPerson({ req, var: { account, grants } }: Context<SignedInEnv>) {
    const person = contacts.get(account.id, req.param("id") ?? "");
    expectLevel(grants, {});
    return person;
  }

  routes.get("/v1/memories", (c) => {
    const { account, grants } = c.var;
    const page = readQuery(c, z.strictObject(pageQuery));
    // Stored oldest first, shown newest first. The two null fields give memories the same shape as
    // the entries for people.
    const own = memories
      .all(account.id)
      .reverse()
      .map((memory) => ({ ...memory, subject_id: null, contact: null }));
    // A request with grants comes from a member and gets the memories alone; without grants it is
    // the owner's.
    return c.json(pageOf(grants ? own : mix(own, peopleEntries(contacts.all(account.id))), page));
  });

  routes.post("/v1/memories", async (c) => {
    const written = await readBody(c, z.strictObject({ content }));
    return c.json(remember(world, c.var, written.content), 201);
  });

  routes.delete("/v1/memories", async (c) => {
    await expectNoBody(c);
    const { id } = c.var.account;
    // Facts are kept with the contacts, so they need a call of their own; the people themselves
    // stay.
    memories.forget(id);
    contacts.forgetFacts(id);
    return c.body(null, 204);
  });

  routes.patch("/v1/memories/:id", async (c) => {
    const written = await readBody(c, z.strictObject({ content, category: z.enum(memoryCategories) }));
    const own = findOwn(c);
    // The id stays the same even though the content changes, because the new values are laid over
    // the stored memory.
    if (own) return c.json(writeMemory(world, c.var, { ...own, ...written }, "changed"));
    const id = c.req.param("id");
    if (written.category === "contact") {
      if (!changeFact(c, { content: written.content, by: null })) throw new Refusal(404);
    } else {
      // In another category it is about nobody any more.
      if (!changeFact(c, null)) throw new Refusal(404);
      // The fact was removed just above, and the memory takes over its id, so whoever holds the id
      // still finds the entry.
      writeMemory(world, c.var, { id, ...written }, "changed");
    }
    return c.json({ id, ...written });
  });

  routes.delete("/v1/memories/:id", async (c) => {
    await expectNoBody(c);
    const { id } = c.var.account;
    const own = findOwn(c);
    if (own) {
      memories.remove(id, own.id);
      noteMemory(world, c.var, own, "deleted");
      return c.body(null, 204);
    }
    // What is neither a memory nor a fact is taken for a person, and the whole contact goes.
    if (!changeFact(c, null)) contacts.remove(id, findPerson(c).id);
    return c.body(null, 204);
  });

  routes.post("/v1/memories/:id/keep", async (c) => {
    await expectNoBody(c);
    const { id } = c.var.account;
    const own = findOwn(c);
    // Keeping only clears the name of whoever wrote it; the content is untouched.
    if (own) return c.json(memories.put(id, { ...own, by: null }));
    if (!changeFact(c, { by: null })) contacts.put(id, { ...findPerson(c), by: null });
    return c.body(null, 204);
  });

  return routes;
}

/** Two of the first, one of the second and so on: whoever reads the first page finds something of both. */
function mix<One, Other>(first: One[], second: Other[]): (One | Other)[] {
  // Enough turns for the longer side: with five of the first and two of the second, max(3, 2)
  // gives 3 turns, namely 2+1, 2+1 and 1. Slices past the end are empty, so nothing is lost or
  // padded.
  const turns = Math.max(Math.ceil(first.length / 2), second.length);
  return Array.from({ length: turns }, (_, turn) => [
    ...first.slice(2 * turn, 2 * turn + 2),
    ...second.slice(turn, turn + 1),
  ]).flat();
}
