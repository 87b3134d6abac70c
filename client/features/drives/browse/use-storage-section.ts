import { isApiError } from "~/client/api/errors";
import { type StorageCrumb, type StorageFile, useStorageFiles, useStoragePath } from "../storage-api";
import { type StorageSectionState, storageSectionState } from "./section-state";
import type { Drive } from "./use-drives";

/** One drive's part of the screen. */
export interface StorageSectionModel extends Omit<Drive, "isLapsed"> {
  state: StorageSectionState;
  /** Its provider has switched off what the service reads it by. */
  isSwitchedOff: boolean;
  items: readonly StorageFile[];
  breadcrumbs: readonly StorageCrumb[];
  hasMore: boolean;
  isLoadingMore: boolean;
  /** There are files, but the latest or the further ones couldn't be read. */
  isIncomplete: boolean;
  onLoadMore: () => void;
  onRetry: () => void;
}

/** Null for a drive that isn't shown, which then isn't read either. */
export function useStorageSection(
  drive: Drive | undefined,
  place: { folder: string; q: string },
): StorageSectionModel | null {
  const listing = drive && !drive.isLapsed ? { provider: drive.provider, ...place } : null;
  const list = useStorageFiles(listing);
  const breadcrumbs = useStoragePath(listing);
  if (!drive) return null;
  const { error, items, hasMore, isLoadingMore, loadMore, retry } = list;
  const { provider, accountLabel, isLapsed } = drive;
  const state = isLapsed ? "reauth" : storageSectionState(list);
  return {
    provider,
    accountLabel,
    state,
    isSwitchedOff: isApiError(error) && error.status === 502 && error.code === "storage_api_disabled",
    items,
    breadcrumbs,
    hasMore,
    isLoadingMore,
    isIncomplete: state === "ready" && error !== null,
    onLoadMore: loadMore,
    onRetry: retry,
  };
}
