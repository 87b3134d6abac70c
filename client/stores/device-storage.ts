import { createJSONStorage } from "zustand/middleware";

/** Local storage for persisted stores: a failing read counts as absent and a failing write is ignored. */
export const deviceStorage = createJSONStorage(() => ({
  getItem: (key) => {
    const text = attempt(() => localStorage.getItem(key)) ?? null;
    return text !== null && attempt(() => JSON.parse(text)) ? text : null;
  },
  setItem: (key, value) => attempt(() => localStorage.setItem(key, value)),
  removeItem: (key) => attempt(() => localStorage.removeItem(key)),
}));

function attempt<T>(read: () => T): T | undefined {
  try {
    return read();
  } catch {
    return undefined;
  }
}
