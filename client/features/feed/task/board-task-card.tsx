/*
 * Draws a task as a card in two settings: among other kinds of cards, where it says that it is a
 * task, and among tasks alone, where it names status and priority. BoardTaskCard works out the
 * texts and which buttons apply, and TaskCard lays them out in a shared frame. A saved ask among
 * tasks alone takes a shorter path without status, facts or decision buttons. Capabilities decide
 * what the user may do, so the same task can show different buttons.
 */
import { type ComponentProps, memo, type ReactNode } from "react";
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

/**
 * The satisfies check makes a new TaskStatus without a weight a type error here. Only a task that
 * awaits a decision stands out.
 */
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
  const { ownerActions } = useTaskCapabilities();
  const isAsk = isAskTask(task);
  // This is false for other tasks and a text for an ask, so it serves as a condition below and
  // drops out of the facts when false.
  const asked = isAsk && t("askCard.eyebrow", { time: formatAskTime(task.created_at) });
  if (asked && isAmongTasks) {
    return (
      <TaskCard task={task} compact={compact} kind={asked}>
        <AskActions task={task} />
      </TaskCard>
    );
  }
  const status = taskStatus(task);
  const ring = taskRingState(task);
  // Left undefined for users without owner actions, which removes the "running" fact and the stop
  // button together.
  const watchId = ownerActions ? task.watch?.id : undefined;
  const isDeciding = ownerActions && status === "awaiting";
  // A card that asks for a decision among tasks alone leaves out the due date; in the mixed feed
  // the date stays.
  const due = isAmongTasks && isDeciding ? null : task.due_date;
  // Parts that don't apply are false, null or undefined and are filtered out before joining, so no
  // stray separators remain: [false, undefined, "Due Friday", "home"] becomes "Due Friday · home".
  // Tags come last, and at most three.
  const facts = [
    asked,
    watchId && t("watch.running"),
    due && t("card.due", { date: formatTaskDue(due) }),
    ...(compact || isAsk ? [] : taskDisplayTags(task).slice(0, TASK_CARD_TAG_LIMIT)),
  ].filter(Boolean);
  return (
    <TaskCard
      task={task}
      compact={compact}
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
      facts={facts.join(" · ")}
    >
      {isDeciding && <TaskApprovalControls task={task} />}
      {watchId && <StopWatchButton watchId={watchId} lead={!isDeciding} />}
      <AskActions task={task} />
    </TaskCard>
  );
});

/**
 * The controls are left out because TaskCard fills them itself with the delete button.
 */
interface TaskCardProps extends Omit<ComponentProps<typeof CardHead>, "controls"> {
  task: Task;
  compact: boolean;
  facts?: string;
  /** What can be done about it. */
  children: ReactNode;
}

/**
 * What isn't named here goes on to CardHead unchanged. Weight is picked out because box and head
 * must both get it. The action row lets presses through to what lies beneath, and only its direct
 * children take them, so a button wrapped in another element gives that wrapper the pressable
 * area.
 */
function TaskCard({ task, compact, weight = "quiet", facts, children, ...head }: TaskCardProps) {
  // A compact card, a missing summary and one of blanks alone all end up falsy, and no text is
  // drawn.
  const summary = compact ? "" : task.summary?.trim();
  return (
    <CardBox label={task.title} weight={weight}>
      <CardHead
        {...head}
        weight={weight}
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
      {facts && <CardAbout>{facts}</CardAbout>}
      {task.by && (
        <CardAbout>
          <LastChangedBy kind="lastChanged" person={task.by} />
        </CardAbout>
      )}
      <CardActions className="pointer-events-none relative z-10 *:pointer-events-auto">
        {children}
      </CardActions>
    </CardBox>
  );
}

function AskActions({ task }: { task: Task }) {
  const { openInChat } = useTaskCapabilities();
  return openInChat && isAnsweredAsk(task) ? <OpenAskInChatButton taskId={task.id} /> : null;
}

/** How far a task is, or that something went wrong with it. */
function TaskState({ status, progress }: { status: TaskStatus; progress: number | undefined }) {
  const { t } = useTranslation("feed");
  // The comparison with undefined matters: a progress of 0 is still shown as a percentage, while a
  // running task of unknown progress shows nothing.
  if (status === "running" && progress !== undefined) {
    return <span className="text-feed-status-running-text">{formatPercent(progress)}</span>;
  }
  if (status === "failed") {
    return <span className="text-feed-status-failed-text">{t("status.failed")}</span>;
  }
  return status === "stopped" ? t("status.stopped") : null;
}
