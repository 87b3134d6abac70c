import { createJSONStorage } from "zustand/middleware";

/* Local storage. A browser that offers none, or refuses it, remembers nothing. */

export function readDeviceValue(key: string): string | null {
  return attempt(() => localStorage.getItem(key)) ?? null;
}

export function writeDeviceValue(key: string, value: string): void {
  attempt(() => localStorage.setItem(key, value));
}

export function removeDeviceValue(key: string): void {
  attempt(() => localStorage.removeItem(key));
}

/** The same for persisted stores; a broken record counts as absent. */
export const deviceStorage = createJSONStorage(() => ({
  getItem: (key) => {
    const text = readDeviceValue(key);
    return text !== null && attempt(() => JSON.parse(text)) ? text : null;
  },
  setItem: writeDeviceValue,
  removeItem: removeDeviceValue,
}));

function attempt<T>(work: () => T): T | undefined {
  try {
    return work();
  } catch {
    return undefined;
  }
}
