import { useMailHiddenByOffLimits } from "~/client/features/off-limits/mail-off-limits";
import { retryUnlessOffLimits } from "~/client/features/off-limits/off-limits-refusal";
import { useMail } from "./mail-api";

/** The mail that is being read. One that is off-limits may have to stay hidden, also when it becomes so meanwhile. */
export function useOpenMail(id: string | undefined) {
  const { data: mail, isError, error } = useMail(id, { query: { retry: retryUnlessOffLimits } });
  return { mail, isError, isHidden: useMailHiddenByOffLimits(mail, error) };
}
