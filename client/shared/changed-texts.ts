/** The texts that differ, apart from the space around them. */
export function changedTexts<Name extends string>(
  before: Record<Name, string>,
  after: Record<Name, string>,
  names: readonly Name[],
): Partial<Record<Name, string>> {
  const changes: Partial<Record<Name, string>> = {};
  for (const name of names)
    if (after[name].trim() !== before[name].trim()) changes[name] = after[name].trim();
  return changes;
}
