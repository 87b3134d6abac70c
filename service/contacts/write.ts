import { type Doer, memberIn } from "~/service/circles/doer";
import type { Deed } from "~/service/circles/store";
import { idOf } from "~/service/core/ids";
import type { World } from "~/service/world";
import type { Contact, Fact } from "./store";

/** Stores somebody as they are from now on, and tells the owner if a member did it. */
export function writeContact(
  { circles, contacts }: World,
  who: Doer,
  contact: Contact,
  verb: Deed["verb"] = "changed",
): Contact {
  const { account, user } = who;
  circles.note(account.id, user.id, {
    verb,
    area: "contacts",
    action: `contacts.${verb}`,
    summary: contact.name,
  });
  return contacts.put(account.id, { ...contact, by: memberIn(who) });
}

/** The same thing is known about somebody once. */
export function addFact(world: World, who: Doer, contact: Contact, content: string): Fact {
  const fact = { id: idOf("memory", contact.id, content), content, by: memberIn(who) };
  const others = contact.facts.filter(({ id }) => id !== fact.id);
  writeContact(world, who, { ...contact, facts: [...others, fact] });
  return fact;
}
