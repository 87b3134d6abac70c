import { z } from "zod";

/**
 * The addresses of a list as people write it: with names or without, separated by commas, semicolons or lines. Within a
 * quoted name these separate nothing.
 */
export function addressesIn(list: string): string[] {
  const items = list.match(/("[^"]*"|[^,;\n"])+/g) ?? [];
  return items.map((item) => (/<([^<>]*)>\s*$/.exec(item)?.[1] ?? item).trim()).filter(Boolean);
}

const areAddresses = (list: string) => addressesIn(list).every((address) => /^\S+@\S+$/.test(address));

/** Whom a mail goes to, as it is written in a request. */
export const copies = z.string().refine(areAddresses);
export const recipients = copies.refine((list) => addressesIn(list).length > 0);
