import { z } from "zod";

/** The items of a list that have the right shape. An odd one takes none of the others along. */
export function validItems<Item>(value: unknown, schema: z.ZodType<Item>): Item[] {
  return (Array.isArray(value) ? value : []).flatMap((item) => schema.safeParse(item).data ?? []);
}

/** The same as a schema, for a list inside a record. A missing one is empty. */
export const listOf = <Item>(schema: z.ZodType<Item>) =>
  z
    .unknown()
    .optional()
    .transform((items) => validItems(items, schema));

/**
 * The same for the list that an endpoint was asked for. Here no list, or a filled one of which nothing can be read, is
 * a failure: nobody may take it for an empty list.
 */
export const answerList = <Item>(schema: z.ZodType<Item>) =>
  z.array(z.unknown()).transform((items, { addIssue }) => {
    const valid = validItems(items, schema);
    if (items.length > 0 && valid.length === 0) addIssue("none of the items can be read");
    return valid;
  });
