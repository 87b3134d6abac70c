import { isMailOffLimits, type MailOfSender } from "./entries/find";
import { useOffLimitsHidden, useOwnOffLimits } from "./entries/use-off-limits";
import { isOffLimitsRefusal } from "./off-limits-refusal";

/** How an owner keeps a mail from ORVIK. Members of a circle never get one that is off-limits. */
function useMailOffLimitsState(mail: MailOfSender | undefined) {
  const { own, entries } = useOwnOffLimits();
  const { hidden, known } = useOffLimitsHidden();
  const offLimits = own && mail !== undefined && isMailOffLimits(entries, mail);
  return { available: own, offLimits, hidden: offLimits && known && hidden };
}

/** Whether the open mail must not be shown: the service refused it, or its owner doesn't want to see it here. */
export function useMailHiddenByOffLimits(mail: MailOfSender | undefined, error: unknown): boolean {
  const { hidden } = useMailOffLimitsState(mail);
  return hidden || isOffLimitsRefusal(error);
}
