/*
 * Draws the badges for a task's status and its priority, with texts from the feed's translations.
 */
import type { Priority } from "~/client/api/value-sets";
import { useTranslation } from "~/client/i18n/use-translation";
import { StatusBadge, type StatusBadgeTone } from "~/client/ui/status-badge";
import type { TaskStatus } from "./task";

const tones = {
  running: "run",
  awaiting: "await",
  done: "done",
  failed: "fail",
  stopped: "soft",
} satisfies Record<TaskStatus, StatusBadgeTone>;

export function TaskStatusBadge({ status }: { status: TaskStatus }) {
  const { t } = useTranslation("feed");
  return (
    <StatusBadge dot tone={tones[status]}>
      {t(`status.${status}`)}
    </StatusBadge>
  );
}

export function TaskPriorityBadge({ priority }: { priority: Priority }) {
  const { t } = useTranslation("feed");
  // High priority borrows the tone of a failed status; any other priority gets the soft tone that
  // a stopped task has.
  return <StatusBadge tone={priority === "high" ? "fail" : "soft"}>{t(`priority.${priority}`)}</StatusBadge>;
}
