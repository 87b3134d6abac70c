import { type UseQueryResult, useQueries } from "@tanstack/react-query";
import { z } from "zod";
import { defineQuery } from "./endpoint";
import { apiPath } from "./path";
import { apiMutator } from "./request";
import type { ScopedRequestOptions } from "./request-options";

export const mediaRecordSchema = z.object({
  id: z.string(),
  filename: z.string(),
  mime: z.string(),
  size_bytes: z.number(),
  /** The speech that was recognised in an audio file. */
  transcript: z.string().nullish(),
  /** Why there is no transcript. */
  status_reason: z.string().nullish(),
});
export type MediaRecord = z.infer<typeof mediaRecordSchema>;

/** A stored file keeps its name and size. */
const MEDIA_META_STALE_MS = 60 * 60_000;

export const {
  fetch: getMedia,
  queryOptions: getMediaQueryOptions,
  useQuery: useMediaRecord,
} = defineQuery({
  path: (mediaId: string) => apiPath`/v1/media/${mediaId}`,
  answer: mediaRecordSchema,
  staleTime: MEDIA_META_STALE_MS,
});

/** Several files in the order of their identifiers. One that can't be had, since it was deleted say, is left out. */
export const useMediaFiles = (mediaIds: readonly string[]) =>
  useQueries({
    queries: mediaIds.map((id) => getMediaQueryOptions(id, { query: { retry: false } })),
    combine: loadedFiles,
  });

const loadedFiles = (results: readonly UseQueryResult<MediaRecord>[]) => ({
  files: results.flatMap(({ data }) => data ?? []),
  isPending: results.some(({ isPending }) => isPending),
});

/** The user's stored files, the newest first. */
export const { useQuery: useListMedia } = defineQuery({
  path: (list: { limit: number }) => ["/v1/media", list],
  answer: z.array(mediaRecordSchema),
});

/** A large file on a slow line takes longer than any other answer. */
const downloadTimeoutMs = 10 * 60_000;

export async function fetchMediaBlob(
  { id }: Pick<MediaRecord, "id">,
  options?: ScopedRequestOptions,
): Promise<Blob> {
  const blob = await apiMutator(apiPath`/v1/media/${id}/download`, {
    timeoutMs: downloadTimeoutMs,
    ...options,
    responseType: "blob",
  });
  return blob ?? new Blob();
}
