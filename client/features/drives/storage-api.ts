import { useInfiniteQuery } from "@tanstack/react-query";
import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";
import { fetchFile } from "~/client/api/fetch-file";
import { fileNameSchema } from "~/client/api/file-name";
import { definePages } from "~/client/api/pages";
import { withParameters } from "~/client/api/path";
import type { ScopedRequestOptions } from "~/client/api/request-options";
import { answerList, listOf } from "~/client/api/valid-items";
import { readCardLink } from "~/client/shared/card-link";
import { shouldRetryStorage, storageRetryDelay } from "./files/busy-retry";
import { STORAGE_PROVIDERS, type StorageProvider } from "./storage-params";

export const storageStatusPath = "/v1/storage/status";
export const storageFilesPath = "/v1/storage/files";

const STORAGE_PAGE_SIZE = 50;
const STORAGE_STALE_MS = 30_000;
const STORAGE_PREVIEW_STALE_MS = 5 * 60_000;

const text = z.string().nullish().catch(null);
const size = z.number().nullable().catch(null);
const provider = z.enum(STORAGE_PROVIDERS);

const driveSchema = z.object({
  provider,
  /** Any other word than "ok" tells that the drive can't be read. */
  status: z.string(),
  /** As the account's owner knows it. */
  account_label: text,
});

export const { useQuery: useStorageStatus } = defineQuery({
  path: storageStatusPath,
  answer: answerList(driveSchema),
  staleTime: STORAGE_STALE_MS,
});

const fileSchema = z.object({
  id: z.string().min(1),
  provider,
  kind: z.string().catch("file"),
  name: fileNameSchema.catch(""),
  mime: z.string().catch(""),
  size_bytes: size,
  modified_at: text,
  /** The file's page at its provider, if that is a plain one. */
  web_url: text.transform((url) => (url && readCardLink(url)?.kind === "page" ? url : null)),
});
/** A file or a folder, as the drive has it. */
export type StorageFile = z.infer<typeof fileSchema>;

/** Files of two drives may have the same identifier. */
export const storageFileKey = ({ provider, id }: StorageFile): string => `${provider} ${id}`;

const crumbSchema = z.object({ id: z.string().min(1), name: z.string().catch("") });
/** A folder on the way to the one that is open. */
export type StorageCrumb = z.infer<typeof crumbSchema>;

interface Listing {
  provider: StorageProvider;
  /** Empty for the root. */
  folder: string;
  q: string;
}

const listings = definePages({
  path: (listing: Listing) => [storageFilesPath, { ...listing, limit: STORAGE_PAGE_SIZE }],
  answer: z.object({ items: answerList(fileSchema), breadcrumbs: listOf(crumbSchema), next_cursor: text }),
  staleTime: STORAGE_STALE_MS,
});
export const useStorageFiles = listings.useList;

const noCrumbs: readonly StorageCrumb[] = [];

/** The path of the folder that is listed, as its first page tells it. */
export function useStoragePath(listing: Listing | null): readonly StorageCrumb[] {
  const { data } = useInfiniteQuery({
    ...listings.listOptions(listing),
    select: ({ pages }) => pages[0]?.breadcrumbs,
  });
  return data ?? noCrumbs;
}

const previewSchema = z.object({
  kind: z.string(),
  content: z.string().nullish(),
  language: text,
  size_bytes: size,
});
export type StoragePreview = z.infer<typeof previewSchema>;

type FilePlace = Pick<StorageFile, "provider" | "id">;

const previews = defineQuery({
  path: ({ provider, id }: FilePlace) => ["/v1/storage/preview", { provider, id }] as const,
  answer: previewSchema,
  staleTime: STORAGE_PREVIEW_STALE_MS,
});

/** What the service can show of a file. */
export const useStoragePreview = (file: FilePlace) =>
  previews.useQuery(file, {
    query: { retry: shouldRetryStorage, retryDelay: (_, error) => storageRetryDelay(error) },
  });

export const fetchStorageFile = (
  { provider, id }: FilePlace,
  options?: ScopedRequestOptions,
): Promise<Blob> => fetchFile(withParameters("/v1/storage/download", { provider, id }), options);

/** Names a file's present content, for whoever keeps it for a while. */
export const versionOf = ({ provider, id, modified_at }: StorageFile): string =>
  `${provider} ${id} of ${modified_at}`;
