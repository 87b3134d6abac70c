import { z } from "zod";
import { queryClient } from "~/client/base/query-cache";
import type { AuthMethod } from "~/client/base/session";
import { reportError } from "~/client/platform/report-error";
import { clearStoredDesktopSession, readStoredDesktopSession } from "~/client/platform/stored-session";
import { authWebRefresh } from "../auth";
import { type ApiError, isApiError, isRetryableStatus } from "../errors";
import { meQueryKey, profileSchema } from "../me";
import { readUnfinishedSignOut } from "./browser-marks";
import { revokeCookieSession } from "./revoke";
import { installCookieTokenResponse } from "./tokens";

export type BootResult =
  { status: "established" } | { status: "signed-out" } | { status: "unavailable"; error: ApiError };

/** Takes up the session that the browser's cookie holds. */
export async function restoreBrowserSession(): Promise<BootResult> {
  if (typeof window === "undefined") return { status: "signed-out" };
  const unfinished = readUnfinishedSignOut();
  if (unfinished) await revokeCookieSession(unfinished).catch(reportError);
  // The user has left: while their cookie outlives the sign-out, nobody is let in by it.
  if (readUnfinishedSignOut()) return { status: "signed-out" };
  const legacy = readStoredDesktopSession();
  const result = await restoreWithRefresh(legacy?.refreshToken, legacy?.method);
  // An old copy is the only way back in as long as the service can't be reached.
  if (!legacy || result.status !== "unavailable") clearStoredDesktopSession();
  return result;
}

async function restoreWithRefresh(refreshToken?: string, method?: AuthMethod): Promise<BootResult> {
  try {
    const answer = await authWebRefresh(refreshToken ? { refresh_token: refreshToken } : undefined);
    await installCookieTokenResponse(answer, method);
    seedProfile(answer);
    return { status: "established" };
  } catch (error) {
    if (!isApiError(error)) throw error;
    const isUnavailable = error.status === 0 || isRetryableStatus(error.status);
    return isUnavailable ? { status: "unavailable", error } : { status: "signed-out" };
  }
}

/** The answer names the account, which saves the first guard its question. */
function seedProfile(answer: unknown): void {
  const named = z.object({ account: profileSchema }).safeParse(answer);
  if (named.success) queryClient.setQueryData(meQueryKey(), named.data.account);
}
