import { useNavigate, useSearch } from "@tanstack/react-router";
import { useCallback } from "react";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { STORAGE_PROVIDER_ALL, type StorageSearch, storageSearchSchema } from "../storage-params";

/** Where in the drives one is, and what is typed into the search. */
export function useStorageAddress() {
  const {
    provider = STORAGE_PROVIDER_ALL,
    folder = "",
    q = "",
  } = useSearch({ strict: false, select: storageSearchSchema.parse });
  return { provider, folder: provider === STORAGE_PROVIDER_ALL ? "" : folder, q };
}

/** Goes elsewhere in the drives. That adds nothing to the history: the path above the files leads back. */
export function useShowStorage() {
  const navigate = useNavigate();
  return useCallback(
    (change: StorageSearch) =>
      void navigate({ to: ".", search: (now) => ({ ...now, ...change }), replace: true }),
    [navigate],
  );
}

const STORAGE_SEARCH_DEBOUNCE_MS = 350;

/** What is searched for, once nobody types any more. A search that was left is over at once. */
export function useStorageQuery(): string {
  const typed = useStorageAddress().q.trim();
  const settled = useDebouncedValue(typed, STORAGE_SEARCH_DEBOUNCE_MS);
  return typed && settled;
}
