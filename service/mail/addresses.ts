/**
 * The addresses of a list as people write it: with names or without, separated by commas. A comma within a quoted name
 * separates nothing.
 */
export function addressesIn(list: string): string[] {
  const items = list.match(/("[^"]*"|[^,"])+/g) ?? [];
  return items.map((item) => (/<([^<>]*)>\s*$/.exec(item)?.[1] ?? item).trim()).filter(Boolean);
}
