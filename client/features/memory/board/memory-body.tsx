/*
 * Chooses what stands in the memory page from the state of the list and the chosen view. An error,
 * an empty list and a search without matches each get a message; a ready map fills the area behind
 * its button; the list, the board and the placeholder share one scrolling box. Where memories are
 * shown, a button for further pages goes with them.
 */
import { Library, SearchX } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { FormAlert } from "~/client/ui/alert";
import { Button } from "~/client/ui/button";
import { EmptyMessage } from "~/client/ui/empty-state";
import { LoadError } from "~/client/ui/load-error";
import { Skeleton } from "~/client/ui/skeleton";
import type { useMemoryListState } from "../entries/use-memories";
import { MemoryMap } from "../map/memory-map";
import type { MemoryView } from "../memory-params";
import { MemoryBoardView } from "./memory-board";
import { MemoryListView } from "./memory-list";

type Found = ReturnType<typeof useMemoryListState>;

interface MemoryBodyProps {
  view: MemoryView;
  found: Found;
  /**
   * Undefined when nothing can be added here; the message for an empty list then has no button.
   */
  onAdd: (() => void) | undefined;
  onClearFilters: () => void;
}

export function MemoryBody({ view, found, onAdd, onClearFilters }: MemoryBodyProps) {
  const { list, pages, retry } = found;
  // Once ready and pending are ruled out, the state is one of the three that `NoMemories` takes,
  // so the compiler accepts it without a cast.
  if (list.state !== "ready" && list.state !== "pending") {
    return (
      <div tabIndex={-1} className="flex min-h-0 flex-1 flex-col outline-none">
        <NoMemories state={list.state} onRetry={retry} onAdd={onAdd} onClearFilters={onClearFilters} />
      </div>
    );
  }
  // A map that is still pending goes on to the placeholder below. The strip over the map lets the
  // pointer through to it, and only what stands in the strip takes presses.
  if (list.state === "ready" && view === "map") {
    return (
      <div tabIndex={-1} className="-z-1 absolute inset-0 outline-none">
        <MemoryMap memories={list.memories} />
        <div className="pointer-events-none absolute inset-x-0 bottom-3 flex justify-center *:pointer-events-auto max-md:bottom-18">
          <MorePages pages={pages} />
        </div>
      </div>
    );
  }
  // All three returns have a `div` at their root, so React keeps the same element when the state
  // changes, and focus that was put on it stays. With a `tabIndex` of -1 it takes focus from code
  // but is no stop for the Tab key.
  return (
    <div
      tabIndex={-1}
      className="min-h-0 flex-1 overflow-y-auto overscroll-contain px-4 pt-2 pb-16 outline-none md:ps-6"
    >
      {list.state === "ready" ? (
        <>
          {view === "list" ? (
            <MemoryListView memories={list.memories} />
          ) : (
            <MemoryBoardView memories={list.memories} />
          )}
          <MorePages pages={pages} />
        </>
      ) : (
        <MemoryPlaceholder />
      )}
    </div>
  );
}

interface NoMemoriesProps extends Pick<MemoryBodyProps, "onAdd" | "onClearFilters"> {
  state: "error" | "empty" | "noMatches";
  onRetry: () => void;
}

function NoMemories({ state, onRetry, onAdd, onClearFilters }: NoMemoriesProps) {
  const { t } = useTranslation("memory");
  if (state === "error") {
    return (
      <LoadError title={t("loadError.title")} description={t("loadError.description")} onRetry={onRetry} />
    );
  }
  if (state === "empty") {
    return (
      <EmptyMessage icon={Library} title={t("empty.title")} description={t("empty.body")}>
        {onAdd && (
          <Button variant="outline" size="sm" onClick={onAdd}>
            {t("actions.add")}
          </Button>
        )}
      </EmptyMessage>
    );
  }
  // Only `noMatches` gets this far, and the way out of it is to clear the filters.
  return (
    <EmptyMessage icon={SearchX} title={t("empty.noMatchesTitle")} description={t("empty.noMatchesBody")}>
      <Button variant="outline" size="sm" onClick={onClearFilters}>
        {t("empty.clearFilters")}
      </Button>
    </EmptyMessage>
  );
}

/** Leads to what hasn't been read yet. */
function MorePages({ pages }: Pick<Found, "pages">) {
  // Called before the early return, because React needs the same hooks in the same order at each
  // render.
  const { t } = useTranslation("memory");
  // In the `partial` state the alert joins the button instead of replacing it, so the user can
  // press again.
  const { state, hasMore, isLoadingMore, loadMore } = pages;
  if (!hasMore) return null;
  return (
    <div className="flex flex-col items-center gap-3">
      {state === "partial" && <FormAlert message={t("loadError.title")} />}
      <Button variant="secondary" size="sm" busy={isLoadingMore} onClick={loadMore}>
        {t(isLoadingMore ? "loadingMore" : "loadMore")}
      </Button>
    </div>
  );
}

/**
 * The 260 pixels are those of `cardMinPx` on the board, but here CSS fits the columns, so nothing
 * has to be measured first. The inner `min` with 100% keeps a card from being wider than a narrow
 * screen.
 */
function MemoryPlaceholder() {
  return (
    <div
      aria-busy="true"
      className="grid grid-cols-[repeat(auto-fill,minmax(min(260px,100%),1fr))] gap-3 pt-9"
    >
      {["first", "second", "third", "fourth", "fifth", "sixth"].map((place) => (
        <Skeleton key={place} className="h-24 rounded-2xl" />
      ))}
    </div>
  );
}
