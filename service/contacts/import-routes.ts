/*
 * Takes people from an address book, a vCard text or a ready list and adds them to an account's
 * contacts. Whatever the source, they become the same kind of list, which is planned against the
 * existing contacts before anything is stored. A dry run goes through the same steps and leaves
 * out only the storing, so its answer has the same form.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import { z } from "zod";
import type { SignedInEnv } from "~/service/auth/signed-in";
import { Refusal } from "~/service/core/refusal";
import { readBody } from "~/service/core/request";
import type { World } from "~/service/world";
import { addressBookOf } from "./address-books";
import { planImport } from "./plan-import";
import { type Contact, plainContact } from "./store";
import { type Newcomer, readVcards } from "./vcard";
import { writtenIdentity } from "./written";

/** Who comes without a name is only told of. */
const person = z.strictObject({
  name: z.string().trim(),
  note: z.string().trim().default(""),
  identities: z.array(writtenIdentity),
});

/**
 * Has no default, so a caller must say whether the import is meant to be stored.
 */
const dry_run = z.boolean();
const importBody = z.discriminatedUnion("source", [
  z.strictObject({ source: z.enum(["google", "outlook", "telegram", "whatsapp"]), dry_run }),
  z.strictObject({ source: z.enum(["apple", "vcard"]), vcard: z.string(), dry_run }),
  z.strictObject({ source: z.literal("people"), people: z.array(person), dry_run }),
]);

/** Brings people in from elsewhere, or only tells what would become of each. */
export function importRoutes({ connections, contacts }: World) {
  const routes = new Hono<SignedInEnv>();

  // The first two checks leave only the four address books, whose names are also provider ids, so
  // `body.source` can be looked up as a connection.
  function peopleOf(ownerId: string, body: z.infer<typeof importBody>): Newcomer[] {
    if (body.source === "people") return body.people;
    if ("vcard" in body) return readVcards(body.vcard);
    const connection = connections.find(ownerId, body.source);
    if (!connection) throw new Refusal(409, { code: "not_connected" });
    // A lapsed connection still exists, so it needs its own check; the code tells the caller to
    // sign in again instead of connecting for the first time.
    if (connection.lapsed) throw new Refusal(409, { code: "reauth_required" });
    return addressBookOf(ownerId, body.source);
  }

  routes.post("/", async (c) => {
    const { id: ownerId } = c.var.account;
    const body = await readBody(c, importBody);
    const plans = planImport(contacts.all(ownerId), peopleOf(ownerId, body), newContact);
    // Plans without a contact have nothing to store. New and merged contacts are both written with
    // `put`.
    if (!body.dry_run) for (const { contact } of plans) if (contact) contacts.put(ownerId, contact);
    const outcomes = plans.map(({ outcome }) => outcome);
    const count = (wanted: string) => outcomes.filter(({ action }) => action === wanted).length;
    return c.json({
      total: outcomes.length,
      created: count("create"),
      merged: count("merge"),
      skipped: count("skip"),
      outcomes,
    });
  });

  return routes;
}

/**
 * The plain contact comes first so that the newcomer's own fields replace its defaults. Each call
 * makes a new id.
 */
const newContact = ({ name, note, identities }: Newcomer): Contact => ({
  ...plainContact,
  id: randomUUID(),
  name,
  note,
  identities,
});
