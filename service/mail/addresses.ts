import { z } from "zod";

/**
 * The addresses of a list as people write it: with names or without, separated by commas. A comma within a quoted name
 * separates nothing.
 */
export function addressesIn(list: string): string[] {
  const items = list.match(/("[^"]*"|[^,"])+/g) ?? [];
  return items.map((item) => (/<([^<>]*)>\s*$/.exec(item)?.[1] ?? item).trim()).filter(Boolean);
}

const areAddresses = (list: string) => addressesIn(list).every((address) => /^\S+@\S+$/.test(address));

/** Whom a mail goes to, as it is written in a request. */
export const copies = z.string().max(2000).refine(areAddresses);
export const recipients = copies.refine((list) => addressesIn(list).length > 0);
