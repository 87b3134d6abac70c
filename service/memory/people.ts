import type { Contact, Fact } from "~/service/contacts/store";

const about = { category: "contact" } as const;

const personEntry = ({ id, name, note, identities, by }: Contact) => ({
  ...about,
  id,
  content: note || name,
  subject_id: null,
  by,
  contact: { name, identities },
});

const factEntry = (subject_id: string, { id, content, by }: Fact) => ({
  ...about,
  id,
  content,
  subject_id,
  by,
  contact: null,
});

/** People, and then what is known about them, as they stand among the memories. */
export const peopleEntries = (contacts: readonly Contact[]) => [
  ...contacts.map(personEntry),
  ...contacts.flatMap(({ id, facts }) => facts.map((fact) => factEntry(id, fact))),
];
