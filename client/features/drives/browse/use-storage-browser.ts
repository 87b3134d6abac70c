/*
 * Joins the address, the settled search text, the drives and one section per provider into the
 * single model that the drives screen renders. Both section hooks run on every render in a fixed
 * order, as React asks; a drive that isn't shown is passed as undefined, gives null and is
 * filtered out afterwards. Opening a folder only changes the address, from which the next listing
 * follows, while any other file is held here as the preview.
 */
import { useIsFetching } from "@tanstack/react-query";
import { useCallback, useState } from "react";
import { isAtOrBelow, refreshQueries } from "~/client/base/query-cache";
import { connectionsPath } from "~/client/features/connections/connections-api";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { type StorageFile, storageFilesPath, storageStatusPath } from "../storage-api";
import { STORAGE_PROVIDER_ALL, type StorageProvider } from "../storage-params";
import { useDrives } from "./use-drives";
import { useStorageAddress, useStorageQuery } from "./use-storage-address";
import { useStorageSection } from "./use-storage-section";

/** The files that the address asks for, and what can be done with them. */
export function useStorageBrowser() {
  const { provider: filter, folder } = useStorageAddress();
  const query = useStorageQuery();
  const show = useChangeAddress();
  const { drives, state, isClosed, isFetching, retry } = useDrives();
  const [previewFile, setPreviewFile] = useState<StorageFile | null>(null);
  // A file leaves the screen with its drive.
  if (previewFile && isClosed(previewFile.provider)) setPreviewFile(null);

  const place = { folder, q: query };
  // Undefined both for a drive without a place and for one that the filter leaves out: with the
  // filter at "onedrive", the Google section gets undefined and reads nothing.
  const shown = (provider: StorageProvider) =>
    drives.find(
      (drive) => drive.provider === provider && (filter === STORAGE_PROVIDER_ALL || filter === provider),
    );
  const sections = [
    useStorageSection(shown("google-drive"), place),
    useStorageSection(shown("onedrive"), place),
  ].filter((section) => section !== null);

  const readings = useIsFetching({ predicate: ({ queryKey }) => isAtOrBelow(storageFilesPath, queryKey) });
  const onOpen = useCallback(
    (file: StorageFile) => {
      // The provider has to go along, since useStorageAddress ignores a folder while all drives
      // are shown. Clearing q ends the search, so that the folder itself is listed.
      if (file.kind === "folder") show({ provider: file.provider, folder: file.id, q: undefined });
      else setPreviewFile(file);
    },
    [show],
  );
  // Only a "ready" state without drives becomes "unconnected". While loading or after an error, an
  // empty list proves nothing.
  return {
    /** Changes with what is listed. */
    place: [filter, folder, query].join(),
    state: state === "ready" && drives.length === 0 ? "unconnected" : state,
    sections,
    isSearching: query !== "",
    /** Several drives, or what was found anywhere in one: neither has a path. */
    hasHeadings: filter === STORAGE_PROVIDER_ALL || query !== "",
    isClosed,
    isRefreshing: isFetching || readings > 0,
    // The connections are read again too, because useDrives decides by them whether a lapsed drive
    // keeps its place.
    onRefresh: () => refreshQueries(storageStatusPath, storageFilesPath, connectionsPath),
    retry,
    onOpen,
    previewFile,
    onPreviewClose: () => setPreviewFile(null),
  } as const;
}
