/*
 * Gives the buttons for sending a brief or a wrap-up at once their action, as a pair of send and
 * isSending that SendNowRow takes. The outcome is told in notices from here, so the rows handle
 * neither success nor failure.
 */
import { useNavigate } from "@tanstack/react-router";
import { isApiError } from "~/client/api/errors";
import { showFailure, showNotice } from "~/client/api/notices";
import { screenPaths } from "~/client/base/paths";
import { toast } from "~/client/base/toast";
import {
  BRIEF_SEND_LIMITED_STATUS,
  useSendBriefNow,
  useSendWrapupNow,
} from "~/client/features/feed/feed-api";
import { useTranslation } from "~/client/i18n/use-translation";

/** Has the brief of the day or of the week built at once. It is told of also when the settings are closed by then. */
export function useSendDigestNow(kind: "daily" | "weekly") {
  const { t } = useTranslation("settings");
  const navigate = useNavigate();
  // Setting circle to undefined opens the task without a circle in its address.
  const openTask = (taskId: string) =>
    void navigate({ to: screenPaths.task, params: { taskId }, search: { circle: undefined } });
  // The handlers belong to the hook's options and not to the call of mutate, whose own handlers
  // wouldn't run once the component is gone.
  const { mutate, isPending } = useSendBriefNow({
    mutation: {
      // Without a task_id the spread adds nothing, and the notice comes without its button.
      onSuccess: ({ task_id }) =>
        toast.success(t("digest.sent"), {
          ...(task_id && { action: { label: t("digest.open"), onClick: () => openTask(task_id) } }),
        }),
      onError: (error) => {
        // A limited request gets a text of its own; other failures share the general one.
        const isLimited = isApiError(error) && error.status === BRIEF_SEND_LIMITED_STATUS;
        void showFailure(error, isLimited ? "settings:digest.sendLimited" : "settings:digest.sendFailed");
      },
    },
  });
  return { send: () => mutate({ kind }), isSending: isPending };
}

/**
 * The same for the wrap-up, which has no kind to choose and no task to open.
 */
export function useWrapupSendAction() {
  const { mutate, isPending } = useSendWrapupNow({
    mutation: {
      onSuccess: () => showNotice("success", "settings:wrapup.sent"),
      onError: (error) => void showFailure(error),
    },
  });
  return { send: () => mutate(), isSending: isPending };
}
