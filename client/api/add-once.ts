import { onUserLeft } from "~/client/base/session";
import { isUnanswered } from "./errors";

/** Things by their identifiers, each as the answer to its addition would tell of it. */
export type Twins<Answer> = readonly (readonly [id: string, answer: Answer])[];

interface Addition<Answer> {
  /** What is added and where, the same whenever the same is asked for. */
  name: string;
  add: () => Promise<Answer>;
  /** All that is there and looks like it. */
  findTwins: () => Promise<Twins<Answer>>;
}

/** What may have been added without an answer, with its twins from before. */
const inDoubt = new Map<string, ReadonlySet<string>>();
onUserLeft(() => inDoubt.clear());

/**
 * Adds something once. Its answer may be lost after the service has acted: a twin that wasn't there before is then what
 * was added. It is looked for before anybody is asked to press again, and once more when they do.
 */
export async function addOnce<Answer>({ name, add, findTwins }: Addition<Answer>): Promise<Answer> {
  const twins = await findTwins();
  const before = inDoubt.get(name) ?? new Set(twins.map(([id]) => id));
  const newOf = (found: Twins<Answer>) => found.find(([id]) => !before.has(id));

  inDoubt.delete(name);
  const known = newOf(twins);
  if (known) return known[1];
  try {
    return await add();
  } catch (error) {
    if (!isUnanswered(error)) throw error;
    const added = newOf(await findTwins().catch(() => []));
    if (added) return added[1];
    inDoubt.set(name, before);
    throw error;
  }
}
