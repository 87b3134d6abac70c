import { idOf } from "~/service/core/ids";
import { say, use } from "../beats";
import type { Scene } from "../scenes";

const wish = /^note that (\S+) (.+?)\.?$/i;

export const peopleScenes: Scene[] = [
  {
    example: "Note that Omar brings his own coffee",
    hears: wish,
    title: "Something about somebody",
    needs: { contacts: "prepare" },
    script({ world, ownerId, text }) {
      const [, name = "", said = ""] = wish.exec(text) ?? [];
      const known = world.contacts
        .all(ownerId)
        .find((contact) => contact.name.toLowerCase().startsWith(name.toLowerCase()));
      if (!known) return [say(`I know nobody called ${name}.`)];
      const content = said.charAt(0).toUpperCase() + said.slice(1);
      return [
        use("add_contact_fact", { contact: known.name, fact: content }, "Saved", () => {
          const contact = world.contacts.get(ownerId, known.id);
          const fact = { id: idOf("memory", known.id, content), content, by: null };
          const others = contact.facts.filter(({ id }) => id !== fact.id);
          world.contacts.put(ownerId, { ...contact, facts: [...others, fact] });
        }),
        say(`Noted on ${known.name}'s card.`),
      ];
    },
  },
];
