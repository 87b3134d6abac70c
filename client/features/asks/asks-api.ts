/*
 * Declares the requests for saved asks and the shape of their answers. The list is read by one
 * query, and each mutation names that query's path as the one to refresh. Some mutations also
 * describe a change to a single entry of the list, taken either from their arguments or from the
 * ask the server returns.
 */
import { z } from "zod";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
import { AskRepeat } from "~/client/api/value-sets";

const path = "/v1/asks";
/**
 * The list counts as fresh for one minute.
 */
const ASKS_STALE_TIME_MS = 60_000;

/**
 * A weekday outside 0 to 6, say 9, is read as missing rather than making the whole ask invalid; an
 * unknown value of every isn't forgiven in this way. Whoever reads a weekly repeat must therefore
 * cope with an absent weekday.
 */
const repeatSchema = z.object({
  every: AskRepeat,
  /** Of a weekly one; Monday is 0. */
  weekday: z.int().min(0).max(6).optional().catch(undefined),
  time: z.string(),
});
export type Repeat = z.infer<typeof repeatSchema>;

const savedAskSchema = z.object({
  id: z.string(),
  label: z.string(),
  /** What is asked. */
  text: z.string(),
  repeat: repeatSchema.nullable(),
});
/** A prompt that the user keeps for another time. */
export type SavedAsk = z.infer<typeof savedAskSchema>;

export const { useQuery: useAsks } = defineQuery({
  path,
  answer: answerList(savedAskSchema),
  staleTime: ASKS_STALE_TIME_MS,
});

/**
 * Turns an ask returned by the server into a change of its list entry, with all its fields, so
 * values the server has adjusted are taken over too.
 */
const keepAsk = (ask: SavedAsk) => ({ path, id: ask.id, change: ask });

/** Answers with status 200 when the same text had been saved before. */
export const { fetch: createAsk } = defineMutation({
  name: "createAsk",
  path,
  body: (text: string) => ({ text }),
  answer: savedAskSchema,
  refreshes: [path],
});

export const { useMutation: useRenameAsk } = defineMutation({
  name: "renameAsk",
  method: "PATCH",
  path: ({ id }: { id: string; label: string }) => apiPath`/v1/asks/${id}`,
  // The id travels in the path, so only the label goes into the body.
  body: ({ label }) => ({ label }),
  answer: savedAskSchema,
  // Built from the arguments alone and touching only the label, whereas keeps uses the complete
  // ask from the answer.
  shows: ({ id, label }) => ({ path, id, change: { label } }),
  keeps: keepAsk,
  refreshes: [path],
});

export const { useMutation: useDeleteAsk } = defineMutation({
  name: "deleteAsk",
  method: "DELETE",
  path: (id: string) => apiPath`/v1/asks/${id}`,
  answer: z.unknown(),
  // A null change stands for the entry's removal, where the rename passes new fields.
  shows: (id) => ({ path, id, change: null }),
  refreshes: [path],
});

export const { fetch: setAskRepeat } = defineMutation({
  name: "setAskRepeat",
  method: "PUT",
  path: ({ id }: { id: string; repeat: Repeat }) => apiPath`/v1/asks/${id}/repeat`,
  // The repeat itself is the body, not wrapped in an object; a weekly one carries its weekday,
  // others go without.
  body: ({ repeat }) => repeat,
  answer: savedAskSchema,
  keeps: keepAsk,
  refreshes: [path],
});

export const { fetch: clearAskRepeat } = defineMutation({
  name: "clearAskRepeat",
  method: "DELETE",
  // Deletes the repeat only. The ask remains, and the answer is the ask itself, unlike that of
  // useDeleteAsk, whose content isn't looked at.
  path: (id: string) => apiPath`/v1/asks/${id}/repeat`,
  answer: savedAskSchema,
  keeps: keepAsk,
  refreshes: [path],
});
