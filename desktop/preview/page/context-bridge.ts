/**
 * Copies a value as it crosses between the bridge script's world and the page's: records are copied, functions stay
 * callable, and neither side gets hold of the other's objects.
 */
function copyAcross(value: unknown): unknown {
  if (typeof value === "function") return (...args: unknown[]) => copyAcross(value(...args.map(copyAcross)));
  if (typeof value !== "object" || value === null) return value;
  if (value instanceof Promise) {
    return value.then(copyAcross, (error: unknown) => {
      throw copyAcross(error);
    });
  }
  if (value instanceof Error) return new Error(value.message);
  if (Array.isArray(value)) return value.map(copyAcross);
  if (Object.getPrototypeOf(value) !== Object.prototype) return structuredClone(value);
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, copyAcross(member)]));
}

function freezeDeep(value: unknown) {
  if (typeof value !== "object" || value === null) return;
  for (const member of Object.values(value)) freezeDeep(member);
  Object.freeze(value);
}

export const contextBridge = {
  exposeInMainWorld(name: string, api: unknown) {
    const copy = copyAcross(api);
    freezeDeep(copy);
    Object.defineProperty(window, name, { value: copy, enumerable: true });
  },
};
