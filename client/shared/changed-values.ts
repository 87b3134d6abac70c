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

/** A list as the user has changed it, with what was changed of it elsewhere since they began. */
export function mergedList<Item>(
  before: readonly Item[],
  changed: readonly Item[],
  now: readonly Item[],
): Item[] {
  const isIn = (list: readonly Item[], item: Item) =>
    list.some((other) => JSON.stringify(other) === JSON.stringify(item));
  const elsewhere = now.filter((item) => !isIn(before, item) && !isIn(changed, item));
  return [...changed.filter((item) => !isIn(before, item) || isIn(now, item)), ...elsewhere];
}
