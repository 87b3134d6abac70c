import { memo } from "react";
import {
  CardAbout,
  CardActions,
  CardBox,
  CardHead,
  CardText,
  CardTitle,
  type CardWeight,
} from "~/client/features/proposals/card-frame";
import { formatPercent } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { useTaskCapabilities } from "../tasks-api";
import { isAnsweredAsk, isAskTask, type Task, type TaskStatus, taskDisplayTags, taskStatus } from "./task";
import { OpenAskInChatButton, StopWatchButton, TaskApprovalControls, TaskDeleteButton } from "./task-actions";
import { TaskLink } from "./task-link";
import { taskRingState } from "./task-ring";
import { TaskPriorityBadge } from "./task-status-badge";
import { formatAskTime, formatTaskDue } from "./task-texts";

const TASK_CARD_TAG_LIMIT = 3;

const weights = {
  awaiting: "soon",
  running: "quiet",
  failed: "quiet",
  done: "quiet",
  stopped: "quiet",
} satisfies Record<TaskStatus, CardWeight>;

interface BoardTaskCardProps {
  task: Task;
  compact: boolean;
  /** Among tasks alone, a card names its status and priority instead of what it is. */
  isAmongTasks?: boolean;
}

/** A task among the other cards of the feed. */
export const BoardTaskCard = memo(function BoardTaskCard({
  task,
  compact,
  isAmongTasks = false,
}: BoardTaskCardProps) {
  const { t } = useTranslation("feed");
  const { ownerActions, openInChat } = useTaskCapabilities();
  const status = taskStatus(task);
  const ring = taskRingState(task);
  const isAsk = isAskTask(task);
  const watchId = ownerActions ? task.watch?.id : undefined;
  const isDeciding = ownerActions && status === "awaiting";
  const summary = compact ? "" : task.summary?.trim();
  const facts = [
    isAsk && t("askCard.eyebrow", { time: formatAskTime(task.created_at) }),
    watchId && t("watch.running"),
    task.due_date && t("card.due", { date: formatTaskDue(task.due_date) }),
    ...(compact || isAsk ? [] : taskDisplayTags(task).slice(0, TASK_CARD_TAG_LIMIT)),
  ].filter(Boolean);
  return (
    <CardBox label={task.title} weight={weights[status]}>
      <CardHead
        ring={ring}
        kind={t(isAmongTasks ? `status.${status}` : "r2b.task.kind")}
        weight={weights[status]}
        after={
          isAmongTasks ? (
            <TaskPriorityBadge priority={task.priority} />
          ) : (
            <TaskState status={status} progress={ring.progress} />
          )
        }
        controls={
          <span className="relative z-10">
            <TaskDeleteButton task={task} />
          </span>
        }
      />
      <CardTitle>
        <TaskLink taskId={task.id}>{task.title}</TaskLink>
      </CardTitle>
      {summary && <CardText className="line-clamp-3">{summary}</CardText>}
      {facts.length > 0 && <CardAbout>{facts.join(" · ")}</CardAbout>}
      {task.by && (
        <CardAbout>
          <LastChangedBy kind="lastChanged" person={task.by} />
        </CardAbout>
      )}
      <CardActions className="pointer-events-none relative z-10 *:pointer-events-auto">
        {isDeciding && <TaskApprovalControls task={task} />}
        {watchId && <StopWatchButton watchId={watchId} lead={!isDeciding} />}
        {openInChat && isAnsweredAsk(task) && <OpenAskInChatButton taskId={task.id} />}
      </CardActions>
    </CardBox>
  );
});

/** How far a task is, or that something went wrong with it. */
function TaskState({ status, progress }: { status: TaskStatus; progress: number | undefined }) {
  const { t } = useTranslation("feed");
  if (status === "running" && progress !== undefined) {
    return <span className="text-feed-status-running-text">{formatPercent(progress)}</span>;
  }
  if (status === "failed") {
    return <span className="text-feed-status-failed-text">{t("status.failed")}</span>;
  }
  return status === "stopped" ? t("status.stopped") : null;
}
