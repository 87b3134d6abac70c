const listeners = new Set<() => Promise<void>>();

/** Runs a listener whenever the signed-in account leaves this device: by signing out, or for another one. */
export function onAccountLeft(listener: () => Promise<void>) {
  listeners.add(listener);
}

export async function announceAccountLeft() {
  await Promise.all([...listeners].map((listener) => listener()));
}
