import { useMemo } from "react";
import { WaitingDeeds } from "~/client/shared/delayed-deeds";
import { useTaskList } from "../tasks-api";
import { buildDigest, type Digest } from "./digest";

export type DigestState = { status: "pending" } | { status: "error" } | { status: "ready"; digest: Digest };

/** The name under which a task waits to be removed from the digest. */
export const removalOf = (taskId: string): string => `remove-task:${taskId}`;

/** What the assistant has to tell, without what the user has just removed. */
export function useProactivityDigest(): DigestState {
  const { state, items } = useTaskList();
  const removed = WaitingDeeds(({ names }) => names);
  const digest = useMemo(
    () =>
      buildDigest(
        items.filter(({ id }) => !removed.includes(removalOf(id))),
        new Date(),
      ),
    [items, removed],
  );
  if (state === "loading") return { status: "pending" };
  return state === "error" ? { status: "error" } : { status: "ready", digest };
}
