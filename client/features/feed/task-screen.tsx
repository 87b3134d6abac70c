/*
 * Shows one task on a page of its own, with its title, badges and a refresh button in the header.
 * The task id comes from the address; the task is taken from its own query, or from the loaded
 * list until that query has data. A 404 outranks both and turns the page into a "not found"
 * message. The way back depends on how the user got here.
 */
import { useCanGoBack, useParams, useRouter, useRouterState } from "@tanstack/react-router";
import { ArrowLeft, RefreshCw } from "lucide-react";
import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { Button } from "~/client/ui/button";
import { rtlMirrorClass } from "~/client/ui/classes";
import { ContentShell } from "~/client/ui/content-shell";
import { EmptyMessage } from "~/client/ui/empty-state";
import { IconButton } from "~/client/ui/icon-button";
import { LoadError } from "~/client/ui/load-error";
import { PageHeader } from "~/client/ui/page-header";
import { Skeleton } from "~/client/ui/skeleton";
import { useFeedRoutes, useFeedSearch } from "./feed-search";
import { taskStatus } from "./task/task";
import { TaskDetailBody } from "./task/task-detail-body";
import { TaskPriorityBadge, TaskStatusBadge } from "./task/task-status-badge";
import { useRefreshTask, useTask, useTaskList } from "./tasks-api";

export function TaskScreen() {
  const { taskId = "" } = useParams({ strict: false });
  // The key remounts the page when the id changes, so state held by the page or its mutation
  // doesn't carry over from one task to the next.
  return <TaskDetailPage key={taskId} taskId={taskId} />;
}

/** Everything that the service keeps of a task. */
function TaskDetailPage({ taskId }: { taskId: string }) {
  const { t } = useTranslation("feed");
  // An entry already in the list fills the page at once, while the task's own query is still on
  // its way.
  const listed = useTaskList().items.find(({ id }) => id === taskId);
  // The default applies only while data is undefined; after that the fetched task wins over the
  // listed one.
  const { data: task = listed, error, refetch } = useTask(taskId);
  const back = useWayBack();
  const isOwner = useCircleCapability("owner");
  const refreshing = useRefreshTask({ mutation: { onError: (failure) => showFailure(failure) } });
  // Tested ahead of task everywhere below, because the list may still hold a task that the service
  // no longer finds. Other errors take the page only when there is no task to show; with a listed
  // copy at hand the body stays.
  const isGone = isApiError(error) && error.status === 404;
  return (
    <>
      <PageHeader
        title={task && !isGone ? task.title : t("title")}
        leading={
          <IconButton
            icon={ArrowLeft}
            variant="ghost"
            size="icon-sm"
            className="-ms-2 text-muted"
            iconClassName={rtlMirrorClass}
            label={t("detail.backToFeed")}
            onClick={back}
          />
        }
        menu={
          task &&
          !isGone && (
            <span className="flex gap-1.5 ps-2 max-sm:hidden">
              <TaskStatusBadge status={taskStatus(task)} />
              <TaskPriorityBadge priority={task.priority} />
            </span>
          )
        }
        actions={
          task &&
          !isGone &&
          isOwner && (
            <IconButton
              icon={RefreshCw}
              variant="ghost"
              size="icon-sm"
              className="text-muted"
              label={t("actions.refresh")}
              busy={refreshing.isPending}
              onClick={() => refreshing.mutate({ taskId })}
            />
          )
        }
      />
      <ContentShell>
        {isGone ? (
          <EmptyMessage title={t("detail.notFoundTitle")} description={t("detail.notFoundBody")}>
            <Button variant="outline" size="sm" onClick={back}>
              {t("detail.backToFeed")}
            </Button>
          </EmptyMessage>
        ) : task ? (
          <TaskDetailBody task={task} />
        ) : error ? (
          <LoadError
            title={t("loadError.title")}
            description={t("loadError.description")}
            onRetry={() => void refetch()}
          />
        ) : (
          <Skeleton className="h-80 rounded-2xl" />
        )}
      </ContentShell>
    </>
  );
}

/** Back to the feed as the user left it, or to a new one for whoever came by a link. */
function useWayBack(): () => void {
  const router = useRouter();
  const canGoBack = useCanGoBack();
  // Comparing with true makes a missing flag false, as it is when the page was opened by a link.
  const cameFromFeed = useRouterState({ select: ({ location }) => location.state.cameFromFeed === true });
  const { board } = useFeedRoutes();
  const search = useFeedSearch();
  return () => {
    // Both conditions are needed: the flag says that the previous entry is the feed, and canGoBack
    // that there is an entry to return to. Going back restores that entry with its own address,
    // whereas navigate adds a new one and carries over the search values read here.
    if (cameFromFeed && canGoBack) router.history.back();
    else void router.navigate({ to: board, search });
  };
}
