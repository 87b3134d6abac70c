/*
 * Holds the buttons that act on a task: approve or reject, stop a watch, open an answer in the
 * chat, and delete. Each one runs its own mutation and reports a failure as a notice, so a parent
 * needs only to place it. Deciding and stopping call whenRead for the tasks path once settled,
 * whether they succeeded or not. The parents check the rights for most of these; the delete button
 * checks its own.
 */
import { useMutation } from "@tanstack/react-query";
import { useNavigate } from "@tanstack/react-router";
import { Trash2 } from "lucide-react";
import { useState } from "react";
import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { screenPaths } from "~/client/base/paths";
import { whenRead } from "~/client/base/query-cache";
import { useParkedChat } from "~/client/features/chat/parked-chats";
import { CardButton, CardControl } from "~/client/features/proposals/card-frame";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useSurface } from "~/client/shared/surface";
import { SurfaceLink } from "~/client/shared/surface-link";
import { buttonVariants } from "~/client/ui/button";
import { ConfirmDialog } from "~/client/ui/confirm-dialog";
import { useReadable } from "~/client/ui/stray-presses";
import {
  decideTaskCall,
  tasksPath,
  useDeleteTask,
  useOpenTaskChat,
  useStopWatchRequest,
  useTaskCapabilities,
} from "../tasks-api";
import type { Task, TaskApproval } from "./task";

/** Decides what a task waits for, here where its own call is known, else in the chat that asks. */
export function TaskApprovalControls({ task }: { task: Task }) {
  const { t } = useTranslation("feed");
  const chat = useParkedChat(task.run_id);
  // An approval on the task is decided in place. Without one, the parked chat of the same run is
  // the only way left, and if that is unknown too, nothing is drawn.
  if (task.approval) return <TaskDecision task={task} approval={task.approval} />;
  if (!chat) return null;
  return (
    <SurfaceLink
      to={screenPaths.chatSession}
      params={{ sessionId: chat }}
      className={buttonVariants({ variant: "secondary", size: "sm" })}
    >
      {t("approval.decideInChat")}
    </SurfaceLink>
  );
}

interface TaskDecisionProps {
  task: Task;
  approval: TaskApproval;
}

function TaskDecision({ task: { id: taskId, title }, approval }: TaskDecisionProps) {
  const { t } = useTranslation("feed");
  const isReadable = useReadable(approval, { atFirst: true });
  // With networkMode "always" the request starts at once even when the browser counts as offline.
  // The default would pause it and send the decision later, when the user no longer expects it.
  const { mutate, isPending, variables } = useMutation({
    mutationFn: (isAllowed: boolean) => decideTaskCall({ taskId, approval, isAllowed }),
    networkMode: "always",
    // A stale approval is reported without the general text that other failures get here.
    onError: (error) =>
      isApiError(error) && error.code === "approval_stale"
        ? showFailure(error)
        : showFailure(error, "feed:approval.failed"),
    // The result is returned, so if it is a promise, isPending stays true until it resolves.
    onSettled: () => whenRead(tasksPath),
  });
  // Builds the props of both buttons. While a decision is under way both are disabled, but only
  // the pressed one is busy: after a press on reject, variables is false and matches button(false)
  // alone.
  const button = (isAllowed: boolean) => ({
    busy: isPending && variables === isAllowed,
    "aria-disabled": isPending || !isReadable,
    "aria-label": t(isAllowed ? "approval.approve" : "approval.reject", { title }),
    onClick: () => mutate(isAllowed),
  });
  return (
    <>
      <CardButton lead {...button(true)}>
        {t("r2b.task.approve")}
      </CardButton>
      <CardButton {...button(false)}>{t("r2b.task.reject")}</CardButton>
    </>
  );
}

export function StopWatchButton({ watchId, lead }: { watchId: string; lead: boolean }) {
  const { t } = useTranslation("feed");
  const { mutate, isPending } = useStopWatchRequest({
    mutation: {
      onError: (error) => showFailure(error, "feed:watch.failed"),
      onSettled: () => whenRead(tasksPath),
    },
  });
  return (
    <CardButton lead={lead} busy={isPending} onClick={() => mutate({ watchId })}>
      {t(isPending ? "watch.stopping" : "watch.stop")}
    </CardButton>
  );
}

/** Goes on with the answer to a saved ask. The mini app leads to the full one. */
export function OpenAskInChatButton({ taskId }: { taskId: string }) {
  const { t } = useTranslation("feed");
  const navigate = useNavigate();
  const { fullApp } = useSurface();
  const { mutate, isPending } = useOpenTaskChat({
    mutation: { onError: (error) => showFailure(error, "feed:askCard.openFailed") },
  });
  function open() {
    // A surface that has a fullApp leaves for the task's page there, and no chat is opened from
    // here. Encoding keeps the id a single path segment: "a/b" becomes "a%2Fb".
    if (fullApp) return fullApp.open(`${screenPaths.feed}/${encodeURIComponent(taskId)}`);
    mutate(
      { taskId },
      {
        // Callbacks given to mutate run only while the component is mounted, so a user who has
        // left the card by then isn't pulled into the chat.
        onSuccess: ({ conversation_id: sessionId }) =>
          navigate({ to: screenPaths.chatSession, params: { sessionId } }),
      },
    );
  }
  return (
    <CardButton lead busy={isPending} onClick={open}>
      {t("askCard.open")}
    </CardButton>
  );
}

export function TaskDeleteButton({ task }: { task: Task }) {
  const { t } = useTranslation("feed");
  const { editTasks } = useTaskCapabilities();
  const [isAsking, setAsking] = useState(false);
  const deleting = useDeleteTask({ mutation: { onError: (error) => showFailure(error) } });
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!editTasks) return null;
  return (
    <>
      <CardControl
        icon={Trash2}
        label={t("actions.deleteLabel", { title: task.title })}
        busy={deleting.isPending}
        onClick={() => setAsking(true)}
      />
      <ConfirmDialog
        open={isAsking}
        title={t("confirmDelete.title")}
        cancelLabel={t("confirmDelete.cancel")}
        confirmLabel={t("confirmDelete.confirm")}
        busy={false}
        onClose={() => setAsking(false)}
        onConfirm={() => {
          // The dialog closes before the request starts, so it is never busy itself; the delete
          // button behind it shows the progress.
          setAsking(false);
          deleting.mutate({ taskId: task.id });
        }}
      >
        {t("confirmDelete.body", { title: isolated(task.title) })}
      </ConfirmDialog>
    </>
  );
}
