/*
 * Groups tasks by status and shows the groups in one of two layouts: sections that fold, with a
 * row for each task, or columns side by side with cards. The grouping is done once, before the
 * layout is chosen, so a task stands in the same group in both. Sections and columns share one
 * heading with the dot, the name and the count.
 */
import { ChevronDown } from "lucide-react";
import { memo } from "react";
import { estimateCardHeight } from "~/client/features/proposals/card-height";
import { CardList } from "~/client/features/proposals/card-list";
import { formatNumber } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { statusBadgeTones } from "~/client/ui/status-badge";
import { useDisclosure } from "~/client/ui/use-disclosure";
import { useSidebarTier } from "~/client/ui/use-sidebar-tier";
import type { FeedSearch } from "../feed-search";
import { BoardTaskCard } from "../task/board-task-card";
import { type Task, type TaskStatus, taskStatus } from "../task/task";
import { TaskRow } from "../task/task-row";
import { BoardColumn, boardClass } from "./board-column";

/** Rather too much: a row that still finds room after a leap follows at once. */
const ROW_ESTIMATE_PX = 84;

/** What was stopped stands with what is done. */
const TASK_BOARD_STATUSES = ["running", "awaiting", "done", "failed"] as const;
/**
 * Has no "stopped", so a task's status must go through columnOf before it can pick a group, a dot
 * or a status text.
 */
type BoardStatus = (typeof TASK_BOARD_STATUSES)[number];
/**
 * A status added to TaskStatus without a column would fail to type-check here, instead of letting
 * its tasks drop out of the board unseen.
 */
const columnOf = (status: TaskStatus): BoardStatus => (status === "stopped" ? "done" : status);

const dots: Record<BoardStatus, string> = {
  running: statusBadgeTones.run.dot,
  awaiting: statusBadgeTones.await.dot,
  done: statusBadgeTones.done.dot,
  failed: "bg-feed-status-failed",
};

interface StatusBoardProps {
  tasks: readonly Task[];
  /**
   * Never undefined: the caller has to settle on a view before it draws the board.
   */
  view: NonNullable<FeedSearch["view"]>;
  /**
   * Counts in the columns alone; the rows of the sections have a single size.
   */
  compactCards: boolean;
}

/** Tasks by how they stand: in columns, or in sections of one list. A phone has no room for columns. */
export const FeedTaskBoard = memo(function StatusBoard({ tasks, view, compactCards }: StatusBoardProps) {
  // Each task falls into one group and keeps its place among the others. One running, one stopped
  // and one done task give running 1, awaiting 0, done 2 and failed 0. Empty groups are kept, so
  // their headings still show a zero.
  const groups = TASK_BOARD_STATUSES.map((status) => ({
    status,
    tasks: tasks.filter((task) => columnOf(taskStatus(task)) === status),
  }));
  // Read before the branch and not inside its condition, because a hook has to run on every
  // render, whatever the view is.
  const isPhone = useSidebarTier() === "phone";
  if (view === "list" || isPhone) {
    return (
      <div className="flex flex-col gap-2">
        {groups.map((group) => (
          <StatusSection key={group.status} {...group} />
        ))}
      </div>
    );
  }
  // The first status that has tasks, in board order: with nothing running and one awaiting, it is
  // "awaiting". When all are empty it is undefined, and no column is marked.
  const first = groups.find((group) => group.tasks.length > 0)?.status;
  return (
    <div className={boardClass}>
      {groups.map((group) => (
        <StatusColumn
          key={group.status}
          {...group}
          isFirst={group.status === first}
          compactCards={compactCards}
        />
      ))}
    </div>
  );
});

interface StatusGroup {
  status: BoardStatus;
  tasks: readonly Task[];
}

function StatusSection({ status, tasks }: StatusGroup) {
  const { t } = useTranslation("feed");
  // Each section remembers for itself whether it is open. Closing it removes its rows from the
  // page, while the element with the part's props stays.
  const { isOpen, button, part } = useDisclosure({ isOpenAtFirst: true });
  return (
    <section className="rounded-2xl border border-border-subtle bg-surface-inset">
      <h2>
        <button
          {...button}
          className={mergeClasses(focusRingClass, "flex h-12 w-full items-center gap-2.5 rounded-2xl px-4")}
        >
          <ChevronDown
            aria-hidden
            className={mergeClasses(
              "size-4 text-faint transition-transform duration-fast",
              !isOpen && "-rotate-90 rtl:rotate-90",
            )}
          />
          <StatusName status={status} count={tasks.length} />
        </button>
      </h2>
      <div {...part}>
        {isOpen &&
          (tasks.length === 0 ? (
            <p className="px-4 pb-4 text-center text-faint text-subtitle">{t("board.columnEmpty")}</p>
          ) : (
            <CardList
              label={t(`status.${status}`)}
              items={tasks}
              itemKey={({ id: taskId }) => taskId}
              estimateHeight={() => ROW_ESTIMATE_PX}
              className="px-1 pb-1"
            >
              {(task) => <TaskRow task={task} />}
            </CardList>
          ))}
      </div>
    </section>
  );
}

interface StatusColumnProps extends StatusGroup {
  isFirst: boolean;
  compactCards: boolean;
}

/**
 * Every card here is a task, so the height estimate depends on the card size alone and not on the
 * item.
 */
function StatusColumn({ status, tasks, isFirst, compactCards }: StatusColumnProps) {
  const { t } = useTranslation("feed");
  return (
    <BoardColumn
      name={t(`status.${status}`)}
      heading={<StatusName status={status} count={tasks.length} />}
      items={tasks}
      itemKey={({ id }) => id}
      estimateHeight={() => estimateCardHeight("task", compactCards)}
      isFirst={isFirst}
    >
      {(task) => <BoardTaskCard task={task} compact={compactCards} isAmongTasks />}
    </BoardColumn>
  );
}

/**
 * The dot is hidden from screen readers because the name beside it says the same. It opts out of
 * forced colours, which would otherwise replace the colour that tells the statuses apart.
 */
function StatusName({ status, count }: { status: BoardStatus; count: number }) {
  const { t } = useTranslation("feed");
  return (
    <>
      <span
        aria-hidden
        className={mergeClasses("size-2 rounded-full forced-color-adjust-none", dots[status])}
      />
      <span className="font-medium text-sm">{t(`status.${status}`)}</span>
      <span className="text-faint text-xs tabular-nums">{formatNumber(count)}</span>
    </>
  );
}
