import { useEffect, useEffectEvent, useState } from "react";
import type { useTaskList } from "../tasks-api";

/** A filter looks through so many pages without being asked, and each "load more" adds as many. */
const AUTO_FETCH_PAGE_STEP = 5;

export interface TaskListCoverage {
  loadedCount: number;
  hasMore: boolean;
  isFetchingMore: boolean;
  /** A filter has seen only a part of the tasks. */
  isPartial: boolean;
  loadMoreFailed: boolean;
  loadMore: () => void;
}

export function useTaskCoverage(
  { items, pageCount, hasMore, isLoadingMore, state, loadMore }: ReturnType<typeof useTaskList>,
  isFiltered: boolean,
): TaskListCoverage {
  const [budget, setBudget] = useState(AUTO_FETCH_PAGE_STEP);
  const loadMoreFailed = state === "partial";
  const goesOn = isFiltered && hasMore && !isLoadingMore && !loadMoreFailed && pageCount < budget;
  const goOn = useEffectEvent(loadMore);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page may lead to the next
  useEffect(() => {
    if (goesOn) goOn();
  }, [goesOn, pageCount]);
  return {
    loadedCount: items.length,
    hasMore,
    isFetchingMore: isLoadingMore,
    isPartial: isFiltered && hasMore,
    loadMoreFailed,
    loadMore() {
      setBudget(budget + AUTO_FETCH_PAGE_STEP);
      loadMore();
    },
  };
}
