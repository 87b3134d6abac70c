import { type UseQueryResult, useQueries } from "@tanstack/react-query";
import { z } from "zod";
import { defineQuery } from "./endpoint";
import { fetchFile } from "./fetch-file";
import { fileNameSchema } from "./file-name";
import { apiPath } from "./path";
import type { ScopedRequestOptions } from "./request-options";
import { answerList } from "./valid-items";

export const mediaRecordSchema = z.object({
  id: z.string(),
  filename: fileNameSchema,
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

const media = defineQuery({
  path: (mediaId: string) => apiPath`/v1/media/${mediaId}`,
  answer: mediaRecordSchema,
  staleTime: MEDIA_META_STALE_MS,
});
export const { fetch: getMedia, useQuery: useMediaRecord } = media;

/** Several files in the order of their identifiers. One that can't be had, since it was deleted say, is left out. */
export const useMediaFiles = (mediaIds: readonly string[]) =>
  useQueries({
    queries: mediaIds.map((id) => media.queryOptions(id, { query: { retry: false } })),
    combine: loadedFiles,
  });

const loadedFiles = (results: readonly UseQueryResult<MediaRecord>[]) => ({
  files: results.flatMap(({ data }) => data ?? []),
  isPending: results.some(({ isPending }) => isPending),
});

/** The user's stored files, the newest first. */
export const { useQuery: useListMedia } = defineQuery({
  path: (list: { limit: number }) => ["/v1/media", list],
  answer: answerList(mediaRecordSchema),
});

export const fetchMediaBlob = ({ id }: Pick<MediaRecord, "id">, options?: ScopedRequestOptions) =>
  fetchFile(apiPath`/v1/media/${id}/download`, options);
