import type { z } from "zod";

/** The items of a list that have the right shape. An odd one takes none of the others along. */
export function validItems<Item>(value: unknown, schema: z.ZodType<Item>): Item[] {
  return (Array.isArray(value) ? value : []).flatMap((item) => schema.safeParse(item).data ?? []);
}
