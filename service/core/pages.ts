import { z } from "zod";

/** What a list that comes page by page takes besides its own filters. */
export const pageQuery = {
  cursor: z.coerce.number().int().positive().optional(),
  limit: z.coerce.number().int().positive().default(20),
};

/**
 * One page of a list that has the newest first. The cursor counts what is still to come, so that nothing is left out
 * or sent twice when the list grows or a record that was sent has gone.
 */
export function pageOf<Item>(
  items: Item[],
  { cursor = items.length, limit }: { cursor?: number; limit: number },
) {
  const start = Math.max(0, items.length - cursor);
  const left = items.length - start - limit;
  return { items: items.slice(start, start + limit), next_cursor: left > 0 ? String(left) : null };
}
