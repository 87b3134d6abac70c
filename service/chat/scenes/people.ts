/*
 * Adds a fact to a contact's card, or says that nobody has that name. The same pattern picks the
 * scene and takes the text apart.
 */
import { addFact } from "~/service/contacts/write";
import { say, use } from "../beats";
import type { Scene } from "../scenes";

const wish = /^note that (\S+) (.+?)\.?$/i;

export const peopleScenes: Scene[] = [
  {
    example: "Note that Omar brings his own coffee",
    hears: wish,
    title: "Something about somebody",
    script({ world, ownerId, text }) {
      // "Note that Omar brings his own coffee." gives "Omar" and "brings his own coffee". The
      // script relies on text that fits `wish`: an empty name would be the start of any contact's
      // name.
      const [, name = "", said = ""] = wish.exec(text) ?? [];
      const known = world.contacts
        .all(ownerId)
        .find((contact) => contact.name.toLowerCase().startsWith(name.toLowerCase()));
      const search = use("find_contact", { name }, known?.name ?? "Nobody");
      if (!known) return [search, say(`I know nobody called ${name}.`)];
      const content = said.charAt(0).toUpperCase() + said.slice(1);
      return [
        search,
        use("add_contact_fact", { contact: known.name, fact: content }, "Saved", (_, who) =>
          addFact(world, who, world.contacts.get(ownerId, known.id), content),
        ),
        say(`Noted on ${known.name}'s card.`),
      ];
    },
  },
];
