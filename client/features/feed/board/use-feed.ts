/*
 * Joins proposals and tasks into one list, filters it by the search, and derives from it the
 * counts, the state and the way to reload. The state is judged by the sources first and by the
 * number of items last. useTaskFeed takes the same path with tasks alone and shares the helpers
 * below. In useFeed the merged and filtered lists are memoized, so that memoized boards can
 * compare them by identity.
 */
import { useMemo } from "react";
import { readAnew } from "~/client/base/query-cache";
import { UiPreferencesStore } from "~/client/base/ui-preferences";
import { proposalsPath, useRecentProposals } from "~/client/features/proposals/proposals-api";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { countActiveFilters, deriveFeedShow, type FeedSearch } from "../feed-search";
import { usePromiseList } from "../promises/promises-api";
import { tasksPath, useTaskList } from "../tasks-api";
import type { FeedCounts } from "../toolbar/feed-toolbar";
import { useTaskCoverage } from "../toolbar/use-task-coverage";
import { type FeedItem, type FeedStage, feedStage, filterFeedItems, mergeFeedItems } from "./feed-items";

/**
 * What the feed lists, and what there is to say where it lists nothing. The older style knows tasks alone. What has
 * been read once stays, also when it can't be read again.
 */
export function useFeed(search: FeedSearch) {
  const style = UiPreferencesStore((state) => state.feedStyle);
  const seesCards = useCircleCapability("needsYou.view");
  // All three lists are read whatever the style, since hooks may not be conditional; hasCards
  // decides afterwards whether the proposals count.
  const proposals = useRecentProposals();
  const promises = usePromiseList();
  const tasks = useTaskList();

  const hasCards = seesCards && style === "r2b";
  // Left undefined and turned into an empty list inside the memo: a new [] out here would be
  // another dependency on each render and merge everything again.
  const cards = hasCards ? proposals.data : undefined;
  const all = useMemo(() => mergeFeedItems(cards ?? [], tasks.items), [cards, tasks.items]);
  const show = deriveFeedShow(search);
  const items = useMemo(
    () => (style === "legacy" ? filterTasks(all, search) : filterFeedItems(all, show, search)),
    [style, all, show, search],
  );
  const listedTasks = useMemo(() => tasksAmong(items), [items]);
  const isFiltered = countActiveFilters(search) > 0;
  const coverage = useTaskCoverage(tasks, isFiltered);

  // A source that does not apply becomes false and is filtered out, so it can neither hold up the
  // feed nor fail it. Proposals count as failed only while there are none to show: an error after
  // an earlier success leaves the list standing.
  const sources = [
    hasCards && { isPending: proposals.isPending, failed: proposals.isError && !proposals.data },
    tasks.canSee && sourceOf(tasks),
  ].filter((source) => source !== false);

  const isPartial = sources.some(({ failed }) => failed);
  // Counts before filtering, so a search does not change the numbers. Null says that the number is
  // unknown: if the tasks failed and three proposals are waiting, the result is null and not 3.
  const countOf = (stage: FeedStage) =>
    isPartial ? null : all.filter((item) => feedStage(item) === stage).length;
  const openPromises = promises.data?.filter(({ status }) => status === "open").length ?? 0;
  // A key that is left out differs from null: the first is a count that does not apply to this
  // user or style, the second one that could not be read.
  const counts: FeedCounts = {
    awaiting: countOf("needs"),
    ...(seesCards && { promises: promises.isLoadingError ? null : openPromises }),
    ...(style === "r2b" && { done: countOf("done") }),
  };

  return {
    style,
    items,
    tasks: listedTasks,
    coverage,
    counts,
    state: listState(sources, items, isFiltered),
    refresh: () => readAnew(tasksPath, proposalsPath),
  };
}

/** The tasks alone, with nothing else asked for. */
export function useTaskFeed(search: FeedSearch) {
  const tasks = useTaskList();
  const all = useMemo(() => mergeFeedItems([], tasks.items), [tasks.items]);
  const items = filterTasks(all, search);
  const isFiltered = countActiveFilters(search) > 0;
  return {
    tasks: tasksAmong(items),
    coverage: useTaskCoverage(tasks, isFiltered),
    state: listState([sourceOf(tasks)], items, isFiltered),
    refresh: tasks.retry,
  };
}

/**
 * The empty array drops whatever is no task, and flatMap narrows the type along with it.
 */
const tasksAmong = (items: readonly FeedItem[]) =>
  items.flatMap((item) => (item.type === "task" ? item.task : []));

const sourceOf = ({ state }: ReturnType<typeof useTaskList>): Source => ({
  isPending: state === "loading",
  failed: state === "error",
});

/** Where tasks stand alone, those of every stage are listed. */
function filterTasks(items: readonly FeedItem[], search: FeedSearch): FeedItem[] {
  const show = deriveFeedShow(search);
  // "all" by itself leaves out what is done, so a second pass appends it: first needs, acting and
  // failed, then done. No stage is in both passes, so no task appears twice.
  const shows = show === "all" ? (["all", "done"] as const) : [show];
  return shows.flatMap((one) => filterFeedItems(items, one, search));
}

interface Source {
  isPending: boolean;
  failed: boolean;
}

/**
 * The order decides: one source still loading makes the whole list pending, and a failed one makes
 * it an error even if the other brought items. With no sources at all, the items and the filters
 * settle it.
 */
function listState(sources: readonly Source[], items: readonly FeedItem[], isFiltered: boolean) {
  if (sources.some(({ isPending }) => isPending)) return "pending";
  if (sources.some(({ failed }) => failed)) return "error";
  if (items.length > 0) return "ready";
  return isFiltered ? "noMatches" : "empty";
}
