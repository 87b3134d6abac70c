import { isApiError, isNotFound } from "~/client/api/errors";
import type { PagedList } from "~/client/api/pages";

export type StorageSectionState = "pending" | "reauth" | "gone" | "error" | "ready";

/**
 * How a listing stands. Files that were read stay on screen, unless the drive has closed since; that there were none
 * may no longer be true.
 */
export function storageSectionState({
  state,
  error,
  items,
}: Pick<PagedList<unknown>, "state" | "error" | "items">): StorageSectionState {
  if (isApiError(error) && error.status === 409) return "reauth";
  if (isNotFound(error)) return "gone";
  if (state === "loading") return "pending";
  return error !== null && items.length === 0 ? "error" : "ready";
}
