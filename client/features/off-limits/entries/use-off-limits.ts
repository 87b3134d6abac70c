import { useUserPreferences } from "~/client/api/preferences";
import { useCircleCapability } from "~/client/shared/circle/active-circle";
import { useOffLimitsList } from "../off-limits-api";

/** The list, which belongs to the owner of a space alone. */
export function useOwnOffLimits() {
  const own = useCircleCapability("owner");
  const query = useOffLimitsList({ query: { enabled: own } });
  return { own, entries: own ? query.data : undefined, query };
}

/** Whether what is off-limits stays out of the app; "known" once the owner's own choice has been read. */
export function useOffLimitsHidden(): { hidden: boolean; known: boolean } {
  const own = useCircleCapability("owner");
  const { data } = useUserPreferences();
  return own && data ? { hidden: data.off_limits_hidden, known: true } : { hidden: true, known: false };
}
