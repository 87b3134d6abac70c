import { CardRoom } from "~/client/features/proposals/card-frame";
import { FeedState } from "./board/feed-state";
import { FeedTaskBoard } from "./board/status-board";
import { useTaskFeed } from "./board/use-feed";
import { useFeedSearch, useFeedSearchWriters } from "./feed-search";

/** The assistant's tasks by how they stand, as far as the address doesn't leave them out. */
export function TaskList() {
  const { awaiting, priority, q } = useFeedSearch();
  const search = { awaiting, priority, q };
  const { onClearFilters } = useFeedSearchWriters();
  const feed = useTaskFeed(search);
  return (
    <CardRoom className="flex flex-1 flex-col">
      <FeedState feed={feed} view="list" onClearFilters={() => onClearFilters(search)}>
        <FeedTaskBoard tasks={feed.tasks} view="list" compactCards={false} />
      </FeedState>
    </CardRoom>
  );
}
