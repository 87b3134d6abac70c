import { isApiError, staffRefusalCodes } from "~/client/api/errors";
import { defaultQueryRetries } from "~/client/base/query-cache";

/** What the service says of somebody who would like to see the console. */
export type AdminAccess =
  "checking" | "admin" | "not-admin" | "signed-out" | "needs-two-factor" | "unavailable";

/** A refusal without a word of its own says the same. */
const ADMIN_REQUIRED_CODES: readonly string[] = ["http_403", staffRefusalCodes.notStaff];

export function adminAccessDecision(status: "pending" | "success" | "error", error: unknown): AdminAccess {
  if (status === "pending") return "checking";
  if (status === "success") return "admin";
  if (!isApiError(error)) return "unavailable";
  if (error.status === 401) return "signed-out";
  if (error.status !== 403) return "unavailable";
  if (ADMIN_REQUIRED_CODES.includes(error.code)) return "not-admin";
  return error.code === staffRefusalCodes.noSecondFactor ? "needs-two-factor" : "unavailable";
}

/** Whoever was refused is refused again; only a service out of order is asked once more. */
export function adminMeRetry(failures: number, error: unknown): boolean {
  const isRefusal = isApiError(error) && [401, 403].includes(error.status);
  return !isRefusal && failures < defaultQueryRetries;
}
