/*
 * Shapes memories for the views: makes entries out of contacts, filters them, groups them and
 * looks up names, without changing what is passed in. A fact carries the id of its person's entry
 * as subject_id, and peopleNames uses that same id as its key, which is how a fact finds its name.
 */
import type { Contact } from "~/client/features/contacts/contacts-api";
import { normalizeSearchText } from "~/client/i18n/search-text";
import { MEMORY_CATEGORIES, type Memory, type MemoryCategory, memoryCategoryOf } from "../memory-api";

/** A person, and then each thing that is known about them. */
export function contactEntries({ id, name, identities, by, facts }: Contact): Memory[] {
  // A contact with two facts gives three entries, the person first. That entry's content is the
  // name itself, so personNote has nothing to add for it.
  return [
    { id, content: name, category: "contact", by, contact: { name, identities } },
    ...facts.map((fact): Memory => ({ ...fact, category: "contact", subject_id: id })),
  ];
}

export function filterMemories(
  memories: readonly Memory[],
  query: string,
  category: MemoryCategory | undefined,
): readonly Memory[] {
  // The query and the texts are normalized alike, or they would not compare. If only a category is
  // set, the empty query is found in every text and the category alone decides.
  const wanted = normalizeSearchText(query);
  // Returns the same array, so what is memoized on it stays valid.
  if (!wanted && !category) return memories;
  return memories.filter(
    (memory) =>
      (!category || memoryCategoryOf(memory) === category) &&
      textsOf(memory).some((text) => normalizeSearchText(text).includes(wanted)),
  );
}

/**
 * One matching text is enough, but a query is not matched across two of them, such as a name and
 * an identity.
 */
const textsOf = ({ content, contact }: Memory): string[] =>
  contact ? [content, contact.name, ...contact.identities.map(({ value }) => value)] : [content];

/** What is said of a person besides the name. */
export const personNote = ({ content, contact }: Memory): string | null =>
  contact && content !== contact.name ? content : null;

/**
 * Groups follow the order of MEMORY_CATEGORIES, and the memories in each keep the order they came
 * in.
 */
export interface MemoryGroup {
  category: MemoryCategory;
  memories: readonly Memory[];
}

/** Only the categories that have any. */
export const groupMemoriesByCategory = (memories: readonly Memory[]): readonly MemoryGroup[] =>
  MEMORY_CATEGORIES.map((category) => ({
    category,
    memories: memories.filter((memory) => memoryCategoryOf(memory) === category),
  })).filter((group) => group.memories.length > 0);

/** The names of the people among them, by their identifiers. */
export const peopleNames = (memories: readonly Memory[]): ReadonlyMap<string, string> =>
  new Map(memories.flatMap(({ id, contact }) => (contact ? [[id, contact.name] as const] : [])));
