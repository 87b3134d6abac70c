/*
 * Builds the sample memories once and returns a function that hands them to Maya's account and an
 * empty list to others.
 */
import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { cast } from "~/service/sample/cast";
import { createDayNames } from "~/service/sample/day-names";
import { type Memory, memoryCategories } from "./memory";
import { factsOf } from "./sample/facts";

/** All kinds turn by turn, the oldest first. */
export function sampleMemories(clock: Clock) {
  const facts = factsOf(createDayNames(clock));
  const dated = memoryCategories.flatMap((category) =>
    category === "contact"
      ? []
      : facts[category].map((fact, place) => ({ category, fact, age: place / facts[category].length })),
  );
  // A fact's age is its place within its own category, so lists of different length interleave
  // evenly: in a list of four the ages are 0, 0.25, 0.5 and 0.75, and the last one comes first.
  const memories = dated
    .sort((one, other) => other.age - one.age)
    .map(({ category, fact }): Memory => {
      const { content, by } = typeof fact === "string" ? { content: fact, by: null } : fact;
      return { id: idOf("memory", content), content, category, by: by && { name: by.name } };
    });
  return (accountId: string) => (accountId === cast.maya.id ? memories.map((memory) => ({ ...memory })) : []);
}
