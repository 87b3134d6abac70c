import { isNotFound } from "~/client/api/errors";
import { useMailHiddenByOffLimits } from "~/client/features/off-limits/mail-off-limits";
import { retryUnlessOffLimits } from "~/client/features/off-limits/off-limits-refusal";
import { useMailMessage } from "../mail-api";

/**
 * The mail that is being read. One that is off-limits may have to stay hidden, also when it becomes so meanwhile, and one
 * whose account is disconnected goes with it.
 */
export function useOpenMail(id: string | undefined) {
  const { data, isError, error, refetch } = useMailMessage(id, { query: { retry: retryUnlessOffLimits } });
  const isGone = isNotFound(error);
  const mail = isGone ? undefined : data;
  return {
    mail,
    isError,
    isGone,
    isHidden: useMailHiddenByOffLimits(mail, error),
    retry: () => void refetch(),
  };
}
