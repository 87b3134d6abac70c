/** What another tab writes takes a moment to arrive. */
export const settleMs = 200;

/** Does something with a chat while no other tab does. `isHeld` is false if one does and nobody waits. */
export async function inOneTab<Result>(
  name: string,
  options: LockOptions,
  work: (isHeld: boolean) => Promise<Result>,
): Promise<Result> {
  if (!("locks" in navigator)) return work(true);
  return navigator.locks.request(`orvik.chat.${name}`, options, (lock) => work(lock !== null));
}
