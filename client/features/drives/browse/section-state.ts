import { isApiError } from "~/client/api/errors";
import type { PagedList } from "~/client/api/pages";

export type StorageSectionState = "pending" | "reauth" | "error" | "ready";

/** How a listing stands. What was read stays on screen, unless the drive has closed since. */
export function storageSectionState({
  state,
  error,
}: Pick<PagedList<unknown>, "state" | "error">): StorageSectionState {
  if (isApiError(error) && error.status === 409) return "reauth";
  if (state === "loading") return "pending";
  return state === "error" ? "error" : "ready";
}
