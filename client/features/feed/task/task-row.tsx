/*
 * Lays a task out as one pressable row, with its title, summary and last editor on one side and
 * its times, badges and delete button on the other. Status and times are worked out from the task
 * while rendering, by taskStatus and the formatters. Because of memo, a parent that renders again
 * with the same task object leaves the row alone, so a changed task has to arrive as a new object.
 */
import { memo } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { ForeignText } from "~/client/ui/foreign-text";
import { isAskTask, type Task, taskStatus } from "./task";
import { TaskDeleteButton } from "./task-actions";
import { TaskLink } from "./task-link";
import { TaskPriorityBadge, TaskStatusBadge } from "./task-status-badge";
import { formatAskTime, formatTaskDue } from "./task-texts";

/** A task on one line. What can be decided about it stands on its own page. */
export const TaskRow = memo(function TaskRow({ task }: { task: Task }) {
  const { t } = useTranslation("feed");
  // The article has to stay `relative`: the link in the title stretches its ::after over the
  // nearest positioned ancestor, which makes the whole row pressable. The delete button is lifted
  // above that layer by `relative z-10`, or a press on it would open the task.
  return (
    <article
      data-card
      data-focus-next
      tabIndex={-1}
      aria-label={task.title}
      className="relative flex min-h-15 flex-col gap-x-3 gap-y-1 rounded-xl px-4 py-2 outline-ring-focus hover:bg-surface-hover focus-visible:outline-2 md:flex-row md:items-center"
    >
      <div className="min-w-0 flex-1">
        <h3 className="font-medium text-sm">
          <TaskLink taskId={task.id}>
            <ForeignText>{task.title}</ForeignText>
          </TaskLink>
        </h3>
        {task.summary && (
          <p className="text-muted text-subtitle">
            <ForeignText>{task.summary}</ForeignText>
          </p>
        )}
        <p className="text-faint text-xs empty:hidden">
          <LastChangedBy kind="lastChanged" person={task.by} />
        </p>
      </div>
      <div className="flex shrink-0 items-center gap-2 text-faint text-xs">
        {isAskTask(task) && <span>{t("askCard.eyebrow", { time: formatAskTime(task.created_at) })}</span>}
        {task.due_date && (
          <span className="max-sm:hidden">{t("card.due", { date: formatTaskDue(task.due_date) })}</span>
        )}
        <TaskStatusBadge status={taskStatus(task)} />
        <TaskPriorityBadge priority={task.priority} />
        <span className="relative z-10 ms-auto">
          <TaskDeleteButton task={task} />
        </span>
      </div>
    </article>
  );
});
