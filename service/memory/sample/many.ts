/*
 * Brings an account to a wanted number of memory entries, counting people and their facts along
 * with the memories. It first removes contacts that would take too large a share, then keeps the
 * newest memories that still fit, and fills what is missing with generated ones. The store is
 * emptied and refilled so that the generated ones stand before the kept ones.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast, projects } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import type { World } from "~/service/world";
import { type Memory, memoryCategories } from "../memory";

type Subject = { person: string; project: string; day: string };

const notes: ((subject: Subject) => string)[] = [
  ({ person, project, day }) => `On ${day} ${person} said yes to ${project}`,
  ({ person, day }) => `Owes ${person} a drawing since ${day}`,
  ({ project, day }) => `${project} was measured again on ${day}, and nothing had moved`,
  ({ person, project, day }) => `${person} first asked about ${project} on ${day}, in passing`,
  ({ person, day }) => `في ${day} طلب ${person} لونًا أهدأ`,
];

const categories = memoryCategories.filter((category) => category !== "contact");

/** Leaves an account so many memories, or gives it older ones. Up to a quarter of them are about people. */
export function setMemories({ clock, contacts, memories }: World, ownerId: string, count: number) {
  let aboutPeople = 0;
  for (const { id, facts } of contacts.all(ownerId)) {
    // A person costs one entry plus one for each fact. With a count of 40 the limit is 10: at 8 so
    // far, somebody with two facts would make 11 and is removed, though a later one with a single
    // fact still fits.
    if (aboutPeople + 1 + facts.length > count / 4) contacts.remove(ownerId, id);
    else aboutPeople += 1 + facts.length;
  }
  const all = memories.all(ownerId);
  // With 100 memories, 10 entries about people and a count of 40, the slice starts at 70 and keeps
  // the last 30. A negative start is raised to 0, as slice would otherwise count from the end.
  const own = all.slice(Math.max(0, all.length + aboutPeople - count));
  const older = manyMemories(count - aboutPeople - own.length, clock);
  memories.forget(ownerId);
  for (const memory of [...older, ...own]) memories.put(ownerId, memory);
}

/** More than anybody's life needs, to measure with, and nothing twice. */
function manyMemories(length: number, clock: Clock): Memory[] {
  const { date } = createDayNames(clock);
  const memories: Memory[] = [];
  for (let day = -14; ; day -= 1) {
    for (const { name: person } of Object.values(cast)) {
      for (const { name: project } of Object.values(projects)) {
        // The only way out of the endless loop over days; a length of 0 returns an empty list at
        // once.
        if (memories.length >= length) return memories;
        const place = memories.length;
        const content = notes[place % notes.length]?.({ person, project, day: `${date(day)}` }) ?? "";
        const category = categories[place % categories.length] ?? "general";
        memories.push({ id: idOf("memory", `${place}`), content, category, by: null });
      }
    }
  }
}
