/*
 * Lays out the body of a task's page: its text first, then a link to its meeting, who changed it
 * last, the buttons, and a list of facts. The values are derived from the one task passed in,
 * through the same helpers that the cards use, so both agree on status and ring. Sections without
 * a value are left out, while progress is always listed. The status badges appear here only on
 * narrow screens, where the page header hides its own.
 */
import type { ReactNode } from "react";
import { screenPaths } from "~/client/base/paths";
import { CardActions, CardRoom } from "~/client/features/proposals/card-frame";
import { ProgressRing } from "~/client/features/proposals/progress-ring";
import { formatRoundedNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { LastChangedBy } from "~/client/shared/circle/last-changed-by";
import { SurfaceLink } from "~/client/shared/surface-link";
import { Badge } from "~/client/ui/badge";
import { buttonVariants } from "~/client/ui/button";
import { mergeClasses } from "~/client/ui/classes";
import { TaskBrief } from "../brief/task-brief";
import { useTaskCapabilities } from "../tasks-api";
import {
  isAnsweredAsk,
  isAskTask,
  type Task,
  taskBriefId,
  taskDisplayProgress,
  taskDisplayTags,
  taskMeetingId,
  taskStatus,
} from "./task";
import { OpenAskInChatButton, StopWatchButton, TaskApprovalControls } from "./task-actions";
import { taskRingState } from "./task-ring";
import { TaskPriorityBadge, TaskStatusBadge } from "./task-status-badge";
import { formatAskTime, formatTaskDue } from "./task-texts";

export function TaskDetailBody({ task }: { task: Task }) {
  const { t } = useTranslation("feed");
  // Two separate rights: ownerActions covers deciding and stopping a watch, openInChat only the
  // way into the chat. A user may have one without the other.
  const { ownerActions, openInChat } = useTaskCapabilities();
  // Besides the badge, this settles which button leads. While the task awaits a decision, the stop
  // button gives up the lead to the approval controls; in any other status it takes it.
  const status = taskStatus(task);
  // The page shows the full set, where a card cuts it to a few.
  const tags = taskDisplayTags(task);
  const meetingId = taskMeetingId(task);
  // The rating is tested against null and undefined below, not for truth, so a rating of 0 still
  // appears. A number is rounded for display, and other values are shown as they are.
  const { due_date: due, rating } = task;
  // Some children decide for themselves to draw nothing, which this component can't know
  // beforehand. The empty:hidden and has-[footer:empty]:hidden classes therefore hide their
  // wrappers in CSS, else the flex gap would leave a hole. An element added to such a wrapper
  // would keep it visible.
  return (
    <CardRoom className="flex flex-col gap-6">
      <div className="flex flex-wrap gap-2 sm:hidden">
        <TaskStatusBadge status={status} />
        <TaskPriorityBadge priority={task.priority} />
      </div>
      <TaskContent task={task} />
      {meetingId && (
        <SurfaceLink
          to={screenPaths.meeting}
          params={{ meetingId }}
          className={buttonVariants({ variant: "outline", size: "sm", className: "self-start" })}
        >
          {t("detail.openMeeting")}
        </SurfaceLink>
      )}
      <p className="text-faint text-subtitle empty:hidden">
        <LastChangedBy kind="lastChanged" person={task.by} />
      </p>
      {/* The page is its own card: its first button is the gold one. */}
      <div data-first-card className="has-[footer:empty]:hidden">
        <CardActions className="mt-0">
          {ownerActions && status === "awaiting" && <TaskApprovalControls task={task} />}
          {ownerActions && task.watch && (
            <StopWatchButton watchId={task.watch.id} lead={status !== "awaiting"} />
          )}
          {openInChat && isAnsweredAsk(task) && <OpenAskInChatButton taskId={task.id} />}
        </CardActions>
      </div>
      <dl className="grid gap-x-8 gap-y-3 border-border-subtle border-t pt-5 text-sm sm:grid-cols-2">
        <Fact name={t("detail.progress")}>
          <span className="flex items-center gap-2">
            <ProgressRing ring={taskRingState(task)} />
            {t("card.progressLabel", { value: taskDisplayProgress(task) })}
          </span>
        </Fact>
        {due && <Fact name={t("detail.due")}>{formatTaskDue(due)}</Fact>}
        {rating !== null && rating !== undefined && (
          <Fact name={t("detail.rating")}>
            {typeof rating === "number" ? formatRoundedNumber(rating) : rating}
          </Fact>
        )}
        {tags.length > 0 && (
          <Fact name={t("detail.tags")}>
            <span className="flex flex-wrap gap-1.5">
              {tags.map((tag) => (
                <Badge key={tag} variant="secondary">
                  <bdi>{tag}</bdi>
                </Badge>
              ))}
            </span>
          </Fact>
        )}
      </dl>
    </CardRoom>
  );
}

/**
 * Pairs a name with its value; it belongs inside a dl, since it renders dt and dd.
 */
function Fact({ name, children }: { name: string; children: ReactNode }) {
  return (
    <div className="flex flex-col gap-1">
      <dt className="text-faint text-subtitle">{name}</dt>
      <dd>{children}</dd>
    </div>
  );
}

/** A brief, the answer to a saved ask, or what the task is about. */
function TaskContent({ task }: { task: Task }) {
  const { t } = useTranslation("feed");
  const briefId = taskBriefId(task);
  // Trimming turns a summary of blanks into an empty string, so it counts as missing below and the
  // "no summary" text takes its place.
  const summary = task.summary?.trim() ?? "";
  // A task with a brief ends here, so neither the ask's heading nor the "no summary" text applies
  // to it; the summary, even an empty one, is handed over as the fallback.
  if (briefId) return <TaskBrief briefId={briefId} fallbackText={summary} />;
  // An ask gets a line with its time above the text. Its summary stays muted until the ask is
  // answered, so that it doesn't read like an answer; a missing summary is muted for any task.
  const isAsk = isAskTask(task);
  return (
    <div>
      {isAsk && (
        <p className="text-faint text-subtitle">
          {t("askCard.eyebrow", { time: formatAskTime(task.created_at) })}
        </p>
      )}
      <p
        className={mergeClasses(
          "wrap-anywhere max-w-prose whitespace-pre-wrap text-base leading-relaxed",
          (!summary || (isAsk && !isAnsweredAsk(task))) && "text-muted",
        )}
      >
        <bdi>{summary || t("detail.noSummary")}</bdi>
      </p>
    </div>
  );
}
