import { useMemo } from "react";
import { z } from "zod";
import { currentCircleScope } from "~/client/api/circle-header";
import { defineMutation, defineQuery } from "~/client/api/endpoint";
import { isUnanswered } from "~/client/api/errors";
import { definePages } from "~/client/api/pages";
import { apiPath } from "~/client/api/path";
import { answerList } from "~/client/api/valid-items";
import { queryClient } from "~/client/base/query-cache";
import { useCircleCapability, useCircleScreenAllowed } from "~/client/shared/circle/active-circle";
import { isHiddenTask, isUnfinished, type Task, type TaskApproval, taskSchema } from "./task/task";

/** Every list of tasks lies here, and each task below. */
export const tasksPath = "/v1/tasks";

const TASK_PAGE_LIMIT = 100;
const TASK_STALE_MS = 4000;

const taskPages = definePages({
  path: () => [tasksPath, { limit: TASK_PAGE_LIMIT }] as const,
  answer: z.object({ items: answerList(taskSchema), next_cursor: z.string().nullish() }),
  staleTime: TASK_STALE_MS,
});

const busyRefetchMs = 5000;
const idleRefetchMs = 15_000;
const longestRefetchMs = 60_000;

/** A refetch reads every loaded page again, so that long lists are read less often. */
function taskRefetchInterval(pages: readonly { items: readonly Task[] }[] | undefined): number {
  const isBusy = pages?.some(({ items }) => items.some(isUnfinished));
  return Math.min(
    (isBusy ? busyRefetchMs : idleRefetchMs) * Math.max(1, pages?.length ?? 0),
    longestRefetchMs,
  );
}

/** The tasks of the space that the page is in, without those that only keep the assistant's books. */
export function useTaskList() {
  const canSee = useCircleCapability("tasks.view");
  const list = taskPages.useList(canSee ? undefined : null, {
    refetchInterval: ({ state }) => taskRefetchInterval(state.data?.pages),
  });
  const items = useMemo(() => list.items.filter((task) => !isHiddenTask(task)), [list.items]);
  return { ...list, items, canSee, pageCount: Math.ceil(list.items.length / TASK_PAGE_LIMIT) };
}

/** The same tasks for whoever needs them once, as far as the first page goes. */
export async function readTasks(): Promise<Task[]> {
  const { pages } = await queryClient.fetchInfiniteQuery(taskPages.listOptions(undefined));
  return pages.flatMap(({ items }) => items).filter((task) => !isHiddenTask(task));
}

const singleTask = defineQuery({
  path: (id: string) => apiPath`/v1/tasks/${id}`,
  answer: taskSchema,
  staleTime: TASK_STALE_MS,
});
export const { useQuery: useTask } = singleTask;

const refreshesTasks = { refreshes: [tasksPath] };

export const { fetch: amendTask } = defineMutation({
  name: "amendTask",
  method: "PATCH",
  path: ({ taskId }: { taskId: string; data: { due_date?: string } }) => apiPath`/v1/tasks/${taskId}`,
  body: ({ data }) => data,
  answer: z.unknown(),
  ...refreshesTasks,
});

export const { fetch: deleteTask, useMutation: useDeleteTask } = defineMutation({
  name: "deleteTask",
  method: "DELETE",
  path: ({ taskId }: { taskId: string }) => apiPath`/v1/tasks/${taskId}`,
  answer: z.unknown(),
  shows: ({ taskId }) => ({ path: tasksPath, id: taskId, change: null }),
  ...refreshesTasks,
});

export const { useMutation: useDeleteAllTasks } = defineMutation({
  name: "deleteAllTasks",
  method: "DELETE",
  path: tasksPath,
  answer: z.unknown(),
  ...refreshesTasks,
});

/** Has the service look anew how a task stands. */
export const { useMutation: useRefreshTask } = defineMutation({
  name: "refreshTask",
  path: ({ taskId }: { taskId: string }) => `${apiPath`/v1/tasks/${taskId}`}:refresh`,
  answer: taskSchema,
  keeps: (task) => ({ path: tasksPath, id: task.id, change: task }),
});

export const { useMutation: useOpenTaskChat } = defineMutation({
  name: "openTaskChat",
  path: ({ taskId }: { taskId: string }) => apiPath`/v1/tasks/${taskId}/chat`,
  answer: z.object({ conversation_id: z.string() }),
  refreshes: ["/v1/conversations"],
});

export const { useMutation: useStopWatchRequest } = defineMutation({
  name: "stopWatch",
  path: ({ watchId }: { watchId: string }) => apiPath`/v1/watches/${watchId}/stop`,
  answer: z.unknown(),
  ...refreshesTasks,
});

interface TaskDecision {
  taskId: string;
  approval: TaskApproval;
  isAllowed: boolean;
}

const { fetch: sendTaskDecision } = defineMutation({
  name: "decideTaskCall",
  path: ({ approval }: TaskDecision) => apiPath`/v1/agent/runs/${approval.run_id}/approvals`,
  body: ({ approval, isAllowed }) => ({ [approval.tool_call_id]: isAllowed }),
  answer: z.unknown(),
  refreshes: [tasksPath, "/v1/conversations"],
});

/** Decides the one call that a task waits for. The same decision counts once, however often and from where it comes. */
export async function decideTaskCall(decision: TaskDecision): Promise<void> {
  const { run_id, tool_call_id } = decision.approval;
  const key = `feed:${run_id}:${tool_call_id}:${decision.isAllowed ? "yes" : "no"}`;
  const circle = currentCircleScope();
  try {
    await sendTaskDecision(decision, { circle, headers: { "Idempotency-Key": key } });
  } catch (error) {
    // It may have arrived, and only its answer was lost.
    const task =
      isUnanswered(error) && (await singleTask.fetch(decision.taskId, { circle }).catch(() => null));
    if (!task || task.approval?.tool_call_id === tool_call_id) throw error;
  }
}

/** What the user may do with tasks in the space that the page is in. */
export function useTaskCapabilities() {
  return {
    editTasks: useCircleCapability("tasks.write"),
    /** Deciding and stopping stay with the owner. */
    ownerActions: useCircleCapability("owner"),
    openInChat: useCircleScreenAllowed("chat"),
    seeTasks: useCircleCapability("tasks.view"),
    seeCards: useCircleCapability("needsYou.view"),
  };
}
