import type { Contact, Identity } from "./store";
import type { Newcomer } from "./vcard";

type Outcome = Newcomer & { action: "create" | "merge" | "skip" };

/** Whom the import leaves changed or new. Nobody is changed where there is nothing to add. */
type Plan = { outcome: Outcome; contact: Contact | undefined };

/**
 * What would become of each: somebody new, more ways to reach somebody who is known, or nothing. Who shares an address is
 * one person; a name alone says so only where one of the two has no address.
 */
export function planImport(
  known: readonly Contact[],
  newcomers: readonly Newcomer[],
  create: (newcomer: Newcomer) => Contact,
): Plan[] {
  const people = new Map<string, Contact>();
  const idByAddress = new Map<string, string>();
  const idsByName = new Map<string, Set<string>>();
  function keep(contact: Contact): Contact {
    const { id, name, identities } = contact;
    people.set(id, contact);
    for (const address of identities.map(plainAddress)) {
      if (!idByAddress.has(address)) idByAddress.set(address, id);
    }
    idsByName.set(plain(name), (idsByName.get(plain(name)) ?? new Set()).add(id));
    return contact;
  }
  known.forEach(keep);

  function find({ name, identities }: Newcomer): Contact | undefined {
    const [id] = identities.flatMap((identity) => idByAddress.get(plainAddress(identity)) ?? []);
    if (id !== undefined) return people.get(id);
    const namesakes = [...(idsByName.get(plain(name)) ?? [])].flatMap(
      (namesake) => people.get(namesake) ?? [],
    );
    return namesakes.find((namesake) => identities.length === 0 || namesake.identities.length === 0);
  }

  return newcomers.map((newcomer) => {
    const { identities } = newcomer;
    const found = find(newcomer);
    const more = identities.filter((identity) => !idByAddress.has(plainAddress(identity)));
    if (newcomer.name === "" || (found && more.length === 0)) {
      return { outcome: { ...newcomer, action: "skip" }, contact: undefined };
    }
    return {
      outcome: { ...newcomer, action: found ? "merge" : "create" },
      contact: keep(found ? { ...found, identities: [...found.identities, ...more] } : create(newcomer)),
    };
  });
}

const plain = (text: string) => text.trim().toLowerCase();

/** One number is the same by phone and by WhatsApp, however it is written. */
const plainAddress = ({ kind, value }: Identity) =>
  kind === "phone" || kind === "whatsapp" ? value.replaceAll(/\D/g, "").replace(/^00/, "") : plain(value);
