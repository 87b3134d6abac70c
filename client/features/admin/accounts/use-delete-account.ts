/*
 * Wraps the delete mutation with its messages and tells the caller through onDeleted when an
 * account is gone. That callback gets the id that was sent with the request, not whatever is
 * selected by the time the answer comes.
 */
import { isApiError } from "~/client/api/errors";
import { showFailure } from "~/client/api/notices";
import { toast } from "~/client/base/toast";
import { formatSeries } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useAdminDeleteAccountMutation } from "../endpoints/accounts";

/** Deletes somebody's account, and says what was banned with it. */
export function useDeleteAccount(onDeleted: (id: string) => void) {
  const { t } = useTranslation("admin");
  const { mutate: remove, isPending: isDeleting } = useAdminDeleteAccountMutation({
    mutation: {
      onSuccess({ email, banned, spared_ips }, { id }) {
        onDeleted(id);
        // The message counts banned IPs only, while the email decides on the wording: one email
        // and two IPs banned give the "banned" text with a count of 2.
        const count = banned.filter(({ kind }) => kind === "ip").length;
        const isBanned = banned.some(({ kind }) => kind === "email");
        toast.success(
          isBanned ? t("accounts.deletedBanned", { email, count }) : t("accounts.deleted", { email }),
          {
            description: spared_ips.length > 0 && t("accounts.spared", { ips: formatSeries(spared_ips) }),
          },
        );
      },
      onError(error, { id }) {
        // Gone already: an earlier answer was lost, or a colleague was quicker.
        if (isApiError(error) && error.status === 404) onDeleted(id);
        else void showFailure(error);
      },
    },
  });
  return { remove, isDeleting };
}
