/** Tells an account's open change streams that something they show has changed. */
export function createChanges() {
  const listeners = new Map<string, Set<() => void>>();
  return {
    announce(accountId: string) {
      for (const listener of listeners.get(accountId) ?? []) listener();
    },
    subscribe(accountId: string, listener: () => void) {
      const own = listeners.get(accountId) ?? new Set();
      listeners.set(accountId, own.add(listener));
      return () => own.delete(listener);
    },
  };
}
