/** Where a value lives when the browser offers no session storage. */
const inMemory = new Map<string, string>();

export function readSessionValue(key: string): string | null {
  try {
    return sessionStorage.getItem(key) ?? inMemory.get(key) ?? null;
  } catch {
    return inMemory.get(key) ?? null;
  }
}

export function writeSessionValue(key: string, value: string): void {
  try {
    sessionStorage.setItem(key, value);
    inMemory.delete(key);
  } catch {
    inMemory.set(key, value);
  }
}

export function removeSessionValue(key: string): void {
  inMemory.delete(key);
  try {
    sessionStorage.removeItem(key);
  } catch {
    // Without session storage the value lived in memory only.
  }
}

/** Whether the text is a path of this site, which a redirect may follow. "/" alone is no redirect. */
export function isSafeRedirect(path: unknown): path is string {
  return typeof path === "string" && /^\/[^/\\\s\p{Cc}]\P{Cc}*$/u.test(path);
}
