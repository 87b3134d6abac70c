/**
 * Types the browser search for TypeScript callers; undefined means that none was found.
 */
export function findBrowser(): string | undefined;
export function findHeadlessBrowser(): string | undefined;
