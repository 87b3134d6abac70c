import { useSearch } from "@tanstack/react-router";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { STORAGE_PROVIDER_ALL, storageSearchSchema } from "../storage-params";

/** Where in the drives one is, and what is typed into the search. */
export function useStorageAddress() {
  const {
    provider = STORAGE_PROVIDER_ALL,
    folder = "",
    q = "",
  } = useSearch({ strict: false, select: storageSearchSchema.parse });
  return { provider, folder: provider === STORAGE_PROVIDER_ALL ? "" : folder, q };
}

const STORAGE_SEARCH_DEBOUNCE_MS = 350;

/** What is searched for, once nobody types any more. A search that was left is over at once. */
export function useStorageQuery(): string {
  const typed = useStorageAddress().q.trim();
  const settled = useDebouncedValue(typed, STORAGE_SEARCH_DEBOUNCE_MS);
  return typed && settled;
}
