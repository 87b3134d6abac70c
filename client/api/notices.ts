import { isTelegramHost } from "~/client/base/host";
import { toast } from "~/client/base/toast";
import type { Namespace, TextKey, TextValues } from "~/client/i18n/catalogue";
import { loadTexts, translate } from "~/client/i18n/i18n";
import { reportError } from "~/client/platform/report-error";
import { errorMessageKey } from "./error-texts";
import { isAbortError, isApiError, scopeRefusalCode } from "./errors";

export const notAllowedNotice = "circle-not-allowed";

/** Shows a notice. Its text may belong to a screen that is not open. */
export async function showNotice(
  kind: "error" | "warning" | "info" | "success",
  key: TextKey,
  values?: TextValues,
  /** Of several notices with one name, the last takes the place of the others. */
  id?: string,
): Promise<void> {
  const [namespace] = key.split(":") as [Namespace];
  await loadTexts([namespace]).catch(reportError);
  toast[kind](translate(key, values), { id });
}

/**
 * Tells the user that an action failed, in the error's own words or in better ones. Nothing is said of an action
 * that was cancelled, as by signing out, or for which the mini app offers the full application.
 */
export async function showFailure(error: unknown, key: TextKey = errorMessageKey(error)): Promise<void> {
  const isOffered = isTelegramHost() && isApiError(error) && error.code === scopeRefusalCode;
  if (!isAbortError(error) && !isOffered) {
    // The screen may close for the same reason, and say so.
    const id = isApiError(error) && error.code === "circle_not_allowed" ? notAllowedNotice : undefined;
    await showNotice("error", key, undefined, id);
  }
}
