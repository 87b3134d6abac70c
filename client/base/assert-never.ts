/** Closes a choice over a closed set of kinds: forgetting one of them doesn't compile. */
export function assertNever(_value: never, what: string): never {
  throw new Error(`Unhandled ${what}`);
}
