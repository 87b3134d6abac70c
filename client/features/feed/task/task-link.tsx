import { Link } from "@tanstack/react-router";
import type { ReactNode } from "react";
import { useFeedRoutes, useFeedSearch } from "../feed-search";

interface TaskLinkProps {
  taskId: string;
  children: ReactNode;
}

/**
 * The title of a task. It opens the task wherever its card is pressed, and takes the feed's filters along for the way
 * back.
 */
export function TaskLink({ taskId, children }: TaskLinkProps) {
  const { detail } = useFeedRoutes();
  return (
    <Link
      to={detail}
      params={{ taskId }}
      search={useFeedSearch()}
      state={{ cameFromFeed: true }}
      className="outline-none after:absolute after:inset-0 after:rounded-[inherit] after:outline-ring-focus focus-visible:after:outline-2"
    >
      {children}
    </Link>
  );
}

declare module "@tanstack/react-router" {
  interface HistoryState {
    /** The entry before is the feed, as the user left it. */
    cameFromFeed?: boolean;
  }
}
