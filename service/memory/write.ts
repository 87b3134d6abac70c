import { type Doer, memberIn } from "~/service/circles/doer";
import type { Deed } from "~/service/circles/store";
import { idOf } from "~/service/core/ids";
import type { World } from "~/service/world";
import { guessCategory } from "./guess-category";
import type { Memory } from "./memory";

/** Tells the owner what a member did with something that is remembered. */
export const noteMemory = (
  { circles }: World,
  { account, user }: Doer,
  { content }: Pick<Memory, "content">,
  verb: Deed["verb"],
) => circles.note(account.id, user.id, { verb, area: "memory", action: `memory.${verb}`, summary: content });

/** A member who writes is named, until the owner keeps what they wrote. */
export function writeMemory(world: World, who: Doer, memory: Omit<Memory, "by">, verb: Deed["verb"]) {
  noteMemory(world, who, memory, verb);
  return world.memories.put(who.account.id, { ...memory, by: memberIn(who) });
}

/** The same thing is remembered once. */
export const remember = (world: World, who: Doer, content: string) =>
  writeMemory(
    world,
    who,
    { id: idOf("memory", content), content, category: guessCategory(content) },
    "added",
  );
