import { keepPreviousData } from "@tanstack/react-query";
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import { KeepInTouchRhythm } from "~/client/api/value-sets";
import { mergedList } from "~/client/shared/changed-values";

export const contactsPath = "/v1/contacts";
/** What shows people, and what is remembered about them. Whatever changes somebody makes both old. */
export const contactChangePaths = [contactsPath, "/v1/memories"];

export const contactIdentityKinds = [
  "telegram",
  "whatsapp",
  "email",
  "phone",
  "github",
  "notion",
  "other",
] as const;
type ContactIdentityKind = (typeof contactIdentityKinds)[number];

/** A kind that this version doesn't know shows as "other". */
export const identityKindOf = (kind: string): ContactIdentityKind =>
  contactIdentityKinds.find((known) => known === kind) ?? "other";

const text = z.string().nullish().catch(null);

export const identitySchema = z.object({ kind: z.string(), value: z.string(), label: text });
/** A way to reach somebody. */
export type ContactIdentity = z.infer<typeof identitySchema>;

/** The circle's member who had the last word. */
const changedBySchema = z.object({ name: z.string() }).nullish().catch(null);

const factSchema = z.object({ id: z.string(), content: z.string(), by: changedBySchema });
export type ContactFact = z.infer<typeof factSchema>;

/** What is saved as a whole must be read as a whole: a record with odd identities counts as unreadable. */
const contactSchema = z.object({
  id: z.string(),
  name: z.string(),
  note: z
    .string()
    .nullish()
    .transform((note) => note ?? ""),
  identities: z
    .array(identitySchema)
    .nullish()
    .transform((identities) => identities ?? []),
  keep_in_touch: KeepInTouchRhythm.nullish().catch(null),
  /** Such as "1981-10-15", or "--10-15" without the year. */
  birthday: text,
  language: text,
  last_in_touch: z.object({ at: z.string(), channel: z.string() }).nullish().catch(null),
  facts: listOf(factSchema),
  vip: z.boolean().nullish().catch(null),
  by: changedBySchema,
});
export type Contact = z.infer<typeof contactSchema>;

type ContactFilter = { q?: string; limit?: number; vip?: boolean };

const contacts = defineQuery({
  path: (filter: ContactFilter) => [contactsPath, filter] as const,
  // Nobody edits what is listed, so here an odd identity takes nobody away.
  answer: z.object({ items: answerList(contactSchema.extend({ identities: listOf(identitySchema) })) }),
  staleTime: 10_000,
});

const contactSearchLimit = 8;
const contactListLimit = 100;

/** Whom a text finds; until that is known, whom the one before it found. Waits while there is none. */
export const useContactSearch = (query: string | null, limit = contactSearchLimit) =>
  contacts.useQuery(query === null ? null : { q: query, limit }, {
    query: { placeholderData: keepPreviousData },
  });

export const useContactList = (isEnabled = true) =>
  contacts.useQuery(isEnabled ? { limit: contactListLimit } : null);

export const useVipContacts = () => contacts.useQuery({ vip: true }, { query: { staleTime: 30_000 } });

export const { fetch: getContact, useQuery: useContactById } = defineQuery({
  path: (contactId: string) => apiPath`/v1/contacts/${contactId}`,
  answer: contactSchema,
  staleTime: 10_000,
});

/** What is written of somebody. What it leaves out stays as it is. */
export interface ContactBody {
  name: string;
  note: string;
  identities: { kind: string; value: string; label: string }[];
  keep_in_touch?: KeepInTouchRhythm;
  birthday?: string | null;
  language?: string | null;
}

const change = { answer: z.unknown(), refreshes: contactChangePaths };

export const { fetch: createContact } = defineMutation({
  ...change,
  name: "createContact",
  path: contactsPath,
  body: (body: ContactBody) => body,
  twins: async ({ name, note, identities }, options) =>
    (await contacts.fetch({ q: name }, options)).items
      .filter((one) => one.name === name && one.note === note && one.identities.length === identities.length)
      .map((one) => [one.id, one]),
});

interface ContactChange {
  contactId: string;
  changes: Partial<ContactBody>;
  /** The ways to reach them as they were before the user changed any. */
  identitiesBefore: ContactBody["identities"];
}

export const { fetch: amendContact } = defineMutation({
  ...change,
  name: "amendContact",
  method: "PATCH",
  path: ({ contactId }: ContactChange) => apiPath`/v1/contacts/${contactId}`,
  async wholeBody({ contactId, changes, identitiesBefore }, options): Promise<ContactBody> {
    const { name, note, identities } = await getContact(contactId, options);
    const now = identities.map(({ label, ...way }) => ({ ...way, label: label ?? "" }));
    const { identities: changed = now, ...others } = changes;
    return { name, note, identities: mergedList(identitiesBefore, changed, now), ...others };
  },
});

export const { fetch: addContactFact } = defineMutation({
  ...change,
  name: "addContactFact",
  path: ({ contactId }: { contactId: string; content: string }) => apiPath`/v1/contacts/${contactId}/facts`,
  body: ({ content }) => ({ content }),
  twins: async ({ contactId, content }, options) =>
    (await getContact(contactId, options)).facts
      .filter((fact) => fact.content === content)
      .map((fact) => [fact.id, fact]),
});

export const { useMutation: useDeleteContactFact } = defineMutation({
  ...change,
  name: "deleteContactFact",
  method: "DELETE",
  path: ({ contactId, factId }: { contactId: string; factId: string; facts: readonly ContactFact[] }) =>
    apiPath`/v1/contacts/${contactId}/facts/${factId}`,
  shows: ({ contactId, factId, facts }) => ({
    path: apiPath`/v1/contacts/${contactId}`,
    change: { facts: facts.filter(({ id }) => id !== factId) },
  }),
});

export const { useMutation: useSetContactVip, mutationKey: setContactVipKey } = defineMutation({
  ...change,
  name: "setContactVip",
  method: "PUT",
  path: ({ contactId }: { contactId: string; vip: boolean }) => apiPath`/v1/contacts/${contactId}/vip`,
  body: ({ vip }) => ({ vip }),
  shows: ({ contactId, vip }) => ({ path: contactsPath, id: contactId, change: { vip } }),
});

const importOutcomeSchema = z.object({
  /** Empty for somebody who can't be taken over. */
  name: z.string().catch(""),
  note: z.string().catch(""),
  identities: listOf(identitySchema),
  action: z.enum(["create", "merge", "skip"]),
});
export type ImportOutcome = z.infer<typeof importOutcomeSchema>;

const importReportSchema = z.object({
  total: z.number(),
  created: z.number(),
  merged: z.number(),
  skipped: z.number(),
  outcomes: answerList(importOutcomeSchema),
});
export type ImportReport = z.infer<typeof importReportSchema>;

/** Where the service finds the people: in an account that it reads itself, or in the request. */
export type ImportOrigin =
  | { source: "google" | "outlook" | "telegram" | "whatsapp" }
  | { source: "apple" | "vcard"; vcard: string }
  | { source: "people"; people: ImportedPerson[] };

interface ImportedPerson {
  name: string;
  note?: string;
  identities: { kind: string; value: string; label?: string }[];
}

/** Thousands of people take their time. */
const importTimeoutMs = 10 * 60_000;

/** A dry run only tells what would become of each. */
export const { fetch: importContacts } = defineMutation({
  name: "importContacts",
  path: "/v1/contacts/import",
  body: (request: ImportOrigin & { dry_run: boolean }) => request,
  answer: importReportSchema,
  request: { circle: "own", timeoutMs: importTimeoutMs },
  refreshes: contactChangePaths,
});
