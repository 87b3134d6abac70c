import { useDeferredValue, useEffect, useEffectEvent, useMemo } from "react";
import { useContactList } from "~/client/features/contacts/contacts-api";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { type Memory, useMemoryPages } from "../memory-api";
import type { MemorySearch } from "../memory-params";
import { contactEntries, filterMemories } from "./memory-entries";

type MemoryListState =
  { state: "pending" | "error" | "empty" | "noMatches" } | { state: "ready"; memories: readonly Memory[] };

/** What is remembered here, as far as it has been read and the user may see it, and what of it the filters leave. */
export function useMemoryListState(address: MemorySearch) {
  // Typing goes on while thousands are searched.
  const { q = "", category } = useDeferredValue(address);
  const { items, isPending, isError, pages, retry } = useMemoryItems();
  const isFiltered = q.trim() !== "" || category !== undefined;
  const found = useMemo(() => filterMemories(items, q, category), [items, q, category]);

  // What is looked for may stand on any page.
  const { state, hasMore, isLoadingMore, loadMore } = pages;
  const readsOn = isFiltered && hasMore && state === "ready";
  const readOn = useEffectEvent(loadMore);
  useEffect(() => {
    if (readsOn && !isLoadingMore) readOn();
  }, [readsOn, isLoadingMore]);

  const list = ((): MemoryListState => {
    if (isPending) return { state: "pending" };
    if (isError) return { state: "error" };
    if (items.length === 0) return { state: "empty" };
    if (found.length > 0) return { state: "ready", memories: found };
    if (hasMore) return { state: readsOn ? "pending" : "error" };
    return { state: "noMatches" };
  })();
  return { list, pages, retry };
}

/** In a circle the owner's people come with their own list, as far as the member may see them. */
function useMemoryItems() {
  const isOwner = useCircleCapability("owner");
  const maySeeMemories = useCircleCapability("memory.view");
  const maySeePeople = useCircleCapability("contacts.view");
  const hasPeople = maySeePeople && !isOwner;
  const pages = useMemoryPages(maySeeMemories ? undefined : null);
  const contacts = useContactList(hasPeople);
  const { data: people } = contacts;
  const items = useMemo(
    () => [...(people?.items ?? []).flatMap(contactEntries), ...pages.items],
    [people, pages.items],
  );
  return {
    items,
    isPending: (maySeeMemories && pages.state === "loading") || (hasPeople && contacts.isPending),
    isError: pages.state === "error" || contacts.isLoadingError,
    pages,
    retry() {
      if (maySeeMemories) pages.retry();
      if (hasPeople) void contacts.refetch();
    },
  };
}
