import { useEffect } from "react";
import { refreshQueries } from "~/client/base/query-cache";

/** What the service changes without a word. */
const unannouncedPaths = [
  "/v1/me",
  "/v1/circle",
  "/v1/circles",
  "/v1/calendar",
  "/v1/memories",
  "/v1/contacts",
  "/v1/connections",
  "/v1/mcp",
  "/v1/renewals",
  "/v1/storage/status",
  "/v1/storage/files",
  "/v1/admin/dashboard",
  "/v1/admin/card-feedback",
];

/** For whoever has reason to think that something has changed: a run of the assistant that has ended is one. */
export const refreshUnannounced = () => refreshQueries(...unannouncedPaths);

/** Somebody who comes back to the window finds it up to date. */
export function useRefreshWhenShown(): void {
  useEffect(() => {
    const refresh = () => document.hidden || refreshUnannounced();
    addEventListener("visibilitychange", refresh);
    return () => removeEventListener("visibilitychange", refresh);
  }, []);
}
