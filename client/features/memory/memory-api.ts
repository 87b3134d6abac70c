import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { definePages } from "~/client/api/pages";
import { apiPath } from "~/client/api/path";
import { answerList, listOf } from "~/client/api/valid-items";
import { MemoryKind } from "~/client/api/value-sets";
import { contactChangePaths, contactsPath, identitySchema } from "~/client/features/contacts/contacts-api";

const memoriesPath = "/v1/memories";

/** In the order in which every view groups them. */
export const MEMORY_CATEGORIES = MemoryKind.options;
export type MemoryCategory = z.infer<typeof MemoryKind>;

/** A category that this version doesn't know shows as "general". */
export const memoryCategoryOf = ({ category }: Pick<Memory, "category">): MemoryCategory =>
  MEMORY_CATEGORIES.find((known) => known === category) ?? "general";

const memorySchema = z.object({
  /** Of a person, the contact's. */
  id: z.string(),
  content: z.string(),
  /** See `memoryCategoryOf`. It is written back as it came. */
  category: z.string().catch("general"),
  /** The contact whom it is about. */
  subject_id: z.string().nullish().catch(null),
  /** The circle's member who changed it last, until the owner keeps it. */
  by: z.object({ name: z.string() }).nullish().catch(null),
  /** A person, and not something about one. */
  contact: z
    .object({ name: z.string(), identities: listOf(identitySchema) })
    .nullish()
    .catch(null),
});
export type Memory = z.infer<typeof memorySchema>;

/** What it is called where one line has to do. */
export const memoryTitle = ({ content, contact }: Memory): string => contact?.name ?? content;

const answer = z.object({ items: answerList(memorySchema), next_cursor: z.string().nullish() });

export const { useQuery: useListMemories } = defineQuery({
  path: (list: { limit: number }) => [memoriesPath, list],
  answer,
});

const MEMORIES_PAGE_SIZE = 100;

const memoryPages = definePages({
  path: () => [memoriesPath, { limit: MEMORIES_PAGE_SIZE }],
  answer,
});
export const { useList: useMemoryPages } = memoryPages;

/** People and what is known about them stand among the memories. */
const changesMemories = { answer: z.unknown(), refreshes: contactChangePaths };

/** The service finds the category by itself. */
export const { useMutation: useCreateMemory } = defineMutation({
  name: "createMemory",
  path: memoriesPath,
  body: ({ content }: { content: string }) => ({ content }),
  ...changesMemories,
});

/** What is written of a memory. */
export type MemoryBody = Pick<Memory, "content" | "category">;

export const { useMutation: useAmendMemory } = defineMutation({
  name: "amendMemory",
  method: "PATCH",
  path: ({ id }: { id: string; changes: Partial<MemoryBody> }) => apiPath`/v1/memories/${id}`,
  async wholeBody({ id, changes }, options): Promise<MemoryBody> {
    const { content, category } = await memoryPages.find(undefined, id, options);
    return { content, category, ...changes };
  },
  shows: ({ id, changes }) => ({ path: memoriesPath, id, change: changes }),
  ...changesMemories,
});

export const { useMutation: useKeepMemory } = defineMutation({
  name: "keepMemory",
  path: (id: string) => apiPath`/v1/memories/${id}/keep`,
  shows: (id) => ({ path: memoriesPath, id, change: { by: null } }),
  ...changesMemories,
});

/** With a person goes all that is known about them. */
export const { useMutation: useDeleteMemory } = defineMutation({
  name: "deleteMemory",
  method: "DELETE",
  path: (id: string) => apiPath`/v1/memories/${id}`,
  shows: (id) => [
    { path: memoriesPath, id, change: null },
    { path: memoriesPath, where: { subject_id: id }, change: null },
    { path: contactsPath, id, change: null },
  ],
  ...changesMemories,
});

export const { useMutation: useDeleteAllMemories } = defineMutation({
  name: "deleteAllMemories",
  method: "DELETE",
  path: memoriesPath,
  ...changesMemories,
});
