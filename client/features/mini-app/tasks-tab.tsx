import { TaskList } from "~/client/features/feed/task-list";
import { useTaskList } from "~/client/features/feed/tasks-api";
import { useTranslation } from "~/client/i18n/use-translation";
import { MiniAppView, ScrollingContent } from "./shell/mini-app-view";

/** What the assistant works on, and what came of it. Only a list that was read to its end is counted. */
export function MiniAppTasksTab() {
  const { t } = useTranslation("miniApp");
  const { items, hasMore } = useTaskList();
  return (
    <MiniAppView title={t("tabs.tasks")} count={hasMore ? undefined : items.length}>
      <ScrollingContent>
        <TaskList />
      </ScrollingContent>
    </MiniAppView>
  );
}
