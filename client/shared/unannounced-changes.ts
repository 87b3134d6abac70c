import { useEffect } from "react";
import { refreshQueries } from "~/client/base/query-cache";
import { unannouncedPaths } from "./changing-paths";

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
