import { isApiError } from "~/client/api/errors";
import { retryUnlessGone } from "~/client/base/query-cache";

/** Whether the service kept something back because its owner has made it off-limits. */
export const isOffLimitsRefusal = (error: unknown): boolean =>
  isApiError(error) && error.status === 403 && error.code === "off_limits";

/** For queries of what may be off-limits: asking again wouldn't help there. */
export const retryUnlessOffLimits = (failures: number, error: Error): boolean =>
  retryUnlessGone(failures, error) && !isOffLimitsRefusal(error);
