import { z } from "zod";

/** The items of a list that have the right shape. An odd one takes none of the others along. */
export function validItems<Item>(value: unknown, schema: z.ZodType<Item>): Item[] {
  return (Array.isArray(value) ? value : []).flatMap((item) => schema.safeParse(item).data ?? []);
}

/** The same as a schema, for a list within something else. A missing one is empty. */
export const listOf = <Item>(schema: z.ZodType<Item>) =>
  z
    .unknown()
    .optional()
    .transform((items) => validItems(items, schema));
