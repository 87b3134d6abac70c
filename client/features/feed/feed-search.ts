import { useSearch } from "@tanstack/react-router";
import { createContext, useContext } from "react";
import { z } from "zod";
import { Priority } from "~/client/api/value-sets";
import { screenPaths } from "~/client/base/paths";
import { feedViews, UiPreferencesStore } from "~/client/base/ui-preferences";
import { normalizeSearchText } from "~/client/i18n/search-text";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useChangeAddress } from "~/client/shared/use-change-address";

const flag = z.literal(true).optional().catch(undefined);

/** What the address says of the feed. Whatever is as usual stays out of it. */
export const feedSearchSchema = z.object({
  view: z.enum(feedViews).optional().catch(undefined),
  awaiting: flag,
  promises: flag,
  done: flag,
  priority: Priority.optional().catch(undefined),
  q: z.string().min(1).optional().catch(undefined),
});
export type FeedSearch = z.infer<typeof feedSearchSchema>;

/** What part of the feed is listed. */
export const FEED_SHOW = ["all", "awaiting", "promises", "done"] as const;
export type FeedShow = (typeof FEED_SHOW)[number];

export function deriveFeedShow({ promises, done, awaiting }: FeedSearch): FeedShow {
  if (promises) return "promises";
  if (done) return "done";
  return awaiting ? "awaiting" : "all";
}

/** Promises have no priority. */
export function countActiveFilters(search: FeedSearch): number {
  const show = deriveFeedShow(search);
  const filters = [
    show !== "all",
    normalizeSearchText(search.q ?? "") !== "",
    show !== "promises" && search.priority,
  ];
  return filters.filter(Boolean).length;
}

interface FeedRoutes {
  board: string;
  detail: string;
}

/** Where the list of tasks and each task live: the mini app has addresses of its own. */
export const FeedRoutesContext = createContext<FeedRoutes>({
  board: screenPaths.feed,
  detail: screenPaths.task,
});
export const useFeedRoutes = () => useContext(FeedRoutesContext);

/** By what the cards around are listed, which comes after what is typed: typing never waits for thousands of cards. */
export const ListedSearchContext = createContext<FeedSearch | null>(null);

/** The address's part that is the feed's; a task's page carries it for the way back. */
export function useFeedSearch(): FeedSearch {
  const listed = useContext(ListedSearchContext);
  return useSearch({
    strict: false,
    select: (address) => listed ?? feedSearchSchema.parse(address),
    structuralSharing: true,
  });
}

/** The same as far as there is a place for it: what this user may not see, or this style doesn't tell apart, is left out. */
export function useOfferedFeedSearch(): FeedSearch {
  const hasPromises = useCircleCapability("needsYou.view");
  const hasDone = UiPreferencesStore(({ feedStyle }) => feedStyle === "r2b");
  return useSearch({
    strict: false,
    select(address) {
      const { promises, done, ...search } = feedSearchSchema.parse(address);
      return { ...search, ...(hasPromises && { promises }), ...(hasDone && { done }) };
    },
    structuralSharing: true,
  });
}

const usual: FeedSearch = {
  awaiting: undefined,
  promises: undefined,
  done: undefined,
  priority: undefined,
  q: undefined,
};

/** Changes the address, which holds the whole state of the feed. Typing adds nothing to the history. */
export function useFeedSearchWriters() {
  const write = useChangeAddress();
  return {
    onViewChange: (view: FeedSearch["view"]) => write({ view }),
    onPriorityChange: (priority: FeedSearch["priority"]) => write({ priority }),
    onQueryChange: (text: string) => write({ q: text || undefined }),
    onShowChange(show: FeedShow) {
      const shown = { awaiting: undefined, promises: undefined, done: undefined };
      if (show === "promises") return write({ ...shown, promises: true, priority: undefined });
      write(show === "all" ? shown : { ...shown, [show]: true });
    },
    /** The list of promises stays open. */
    onClearFilters({ promises }: FeedSearch) {
      write({ ...usual, promises });
    },
  };
}
