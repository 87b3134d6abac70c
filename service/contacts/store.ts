import { createRecords } from "~/service/core/records";

/** How somebody can be reached. Clients know all but the last, which came after them. */
export const contactKinds = [
  "telegram",
  "whatsapp",
  "email",
  "phone",
  "github",
  "notion",
  "other",
  "website",
] as const;

export const rhythms = ["off", "two_weeks", "monthly", "quarterly"] as const;

type ContactKind = (typeof contactKinds)[number];

export type Identity = { kind: ContactKind; value: string; label?: string | undefined };

/** The circle's member who changed something last, until the owner keeps it. */
type ChangedBy = { name: string } | null;

export type Fact = { id: string; content: string; by: ChangedBy };

/** Somebody whom an account's owner knows, with all that is remembered about them. */
export type Contact = {
  id: string;
  name: string;
  /** Who it is, in a few words. */
  note: string;
  identities: Identity[];
  keep_in_touch: (typeof rhythms)[number] | null;
  /** Such as "1981-10-15", or "--10-15" without the year. */
  birthday: string | null;
  language: string | null;
  last_in_touch: { at: string; channel: ContactKind } | null;
  facts: Fact[];
  vip: boolean;
  by: ChangedBy;
};

/** What somebody is of whom no more than the name is known. */
export const plainContact: Omit<Contact, "id" | "name"> = {
  note: "",
  identities: [],
  keep_in_touch: null,
  birthday: null,
  language: null,
  last_in_touch: null,
  facts: [],
  vip: false,
  by: null,
};

/** The one record of people and of the facts about them. */
export function createContacts(sample: (accountId: string) => Contact[]) {
  const records = createRecords({ sample });
  return {
    ...records,
    /** Changes a fact about somebody, or takes it away. Tells whether there was one. */
    changeFact(accountId: string, factId: string, change: Partial<Fact> | null): boolean {
      const contact = records.all(accountId).find(({ facts }) => facts.some(({ id }) => id === factId));
      if (!contact) return false;
      const facts = contact.facts.flatMap((fact) =>
        fact.id === factId ? (change ? { ...fact, ...change } : []) : fact,
      );
      records.put(accountId, { ...contact, facts });
      return true;
    },
    /** Forgets all facts. The people stay. */
    forgetFacts(accountId: string) {
      for (const contact of records.all(accountId)) records.put(accountId, { ...contact, facts: [] });
    },
  };
}
