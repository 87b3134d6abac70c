/** What differs from what a form began with. Only that is the user's; the rest may be another by now. */
export function changedValues<Values extends object>(
  before: Values,
  values: Partial<Values>,
): Partial<Values> {
  const changes: Partial<Values> = {};
  for (const name in values) {
    if (JSON.stringify(values[name]) !== JSON.stringify(before[name])) changes[name] = values[name];
  }
  return changes;
}
