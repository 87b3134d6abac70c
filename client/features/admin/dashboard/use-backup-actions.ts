/*
 * Wraps the mutations that create and delete a snapshot into plain callbacks with pending flags.
 */
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCreateBackupMutation, useDeleteBackupMutation } from "../endpoints/dashboard";

/** What can be done about snapshots. Each tells of its failure by itself. */
export function useBackupActions() {
  const { t } = useTranslation("admin");
  const onError = (error: unknown) => void showFailure(error);
  // The toast takes the name from the answer, because the request carries none.
  const create = useCreateBackupMutation({
    mutation: { onSuccess: ({ name }) => toast.success(t("dashboard.backups.created", { name })), onError },
  });
  // A deletion has no toast of its own: success shows in the refreshed list.
  const remove = useDeleteBackupMutation({ mutation: { onError } });
  return {
    create: () => create.mutate(),
    isCreating: create.isPending,
    remove: (name: string) => remove.mutate({ name }),
    isRemoving: remove.isPending,
  };
}
