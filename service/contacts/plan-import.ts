import type { Contact, Identity } from "./store";
import type { Newcomer } from "./vcard";

type Outcome = Newcomer & { action: "create" | "merge" | "skip" };

/** Whom the import leaves changed or new. Nobody is changed where there is nothing to add. */
type Plan = { outcome: Outcome; contact: Contact | undefined };

/**
 * What would become of each: somebody new, more ways to reach somebody who is known, or nothing. Whoever comes twice is
 * one person.
 */
export function planImport(
  known: readonly Contact[],
  newcomers: readonly Newcomer[],
  create: (newcomer: Newcomer) => Contact,
): Plan[] {
  const people = new Map<string, Contact>();
  const idBySign = new Map<string, string>();
  function keep(contact: Contact): Contact {
    people.set(contact.id, contact);
    for (const sign of [nameSign(contact), ...contact.identities.map(identitySign)]) {
      if (!idBySign.has(sign)) idBySign.set(sign, contact.id);
    }
    return contact;
  }
  known.forEach(keep);

  return newcomers.map((newcomer) => {
    const { identities } = newcomer;
    const signs = [...identities.map(identitySign), nameSign(newcomer)];
    const [id = ""] = signs.flatMap((sign) => idBySign.get(sign) ?? []);
    const found = people.get(id);
    const more = identities.filter((identity) => !idBySign.has(identitySign(identity)));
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

const nameSign = ({ name }: { name: string }) => `name ${plain(name)}`;

/** One number is the same by phone and by WhatsApp, however it is written. */
const identitySign = ({ kind, value }: Identity) =>
  kind === "phone" || kind === "whatsapp" ? value.replaceAll(/\D/g, "").replace(/^00/, "") : plain(value);
