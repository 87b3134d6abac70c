import { cast, type Person, vips } from "~/service/sample/cast";
import type { Contact } from "./routes";

const strangers: Person[] = [cast.maya, cast.amina, cast.jonas];

const contactOf = (person: Person): Contact => ({
  id: person.id,
  name: person.name,
  note: person.role,
  identities: [
    ...(person.chats ? [{ kind: person.chats, value: person.phone }] : []),
    { kind: "email", value: person.email },
  ],
  vip: vips.includes(person),
});

/** Everybody whom Maya knows; first those whom she answers first. */
export function sampleContacts(accountId: string): Contact[] {
  if (accountId !== cast.maya.id) return [];
  const known = Object.values(cast).filter((person) => !strangers.includes(person));
  return [...new Set([...vips, ...known])].map(contactOf);
}
