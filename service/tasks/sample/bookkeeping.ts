import type { Clock } from "~/service/core/clock";
import { idOf } from "~/service/core/ids";
import { memoryCategories } from "~/service/memory/memory";
import { sampleMemories } from "~/service/memory/sample";
import { cast } from "~/service/sample/cast";
import type { SampleTask } from "../sample";

const days = 14;
const newMemories = 40;

/** How the assistant keeps its own books: a task for each thing that it has learned of late, and some tidying every night. */
export function bookkeeping(clock: Clock): SampleTask[] {
  const task = (came: SampleTask["came"], title: string): SampleTask => ({
    id: idOf("task", title, ...came.map(String)),
    title,
    tags: ["memory"],
    priority: "low",
    came,
    inner: { areas: ["memory"] },
  });
  return [
    ...sampleMemories(clock)(cast.maya.id)
      .slice(-newMemories)
      .map(({ content }, index) => task([-(index % days), "09:40"], `Save a memory: ${content}`)),
    ...Array.from({ length: days }, (_, day) =>
      memoryCategories.map((category) => task([-day, "02:30"], `Tidy the memory category “${category}”`)),
    ).flat(),
  ];
}
