import { type Query, queryOptions, useQuery } from "@tanstack/react-query";
import { queryClient } from "~/client/base/query-cache";
import { useFileUrl } from "./file-url";

/** How much memory the files take that are not on screen. What was shown longest ago goes first. */
const mostBytes = 64 * 1024 * 1024;

/** In milliseconds. A file that is on screen for less, as while one scrolls quickly, isn't asked for. */
const passingMs = 60;

/** No key that begins so names a path, so that a change elsewhere makes no file old. */
const keyStart = "file ";
const keyOf = (name: string) => [keyStart + name];

interface FileSettings {
  /** For a file that many don't have: once it couldn't be had, it isn't asked for again. */
  asksOnce?: boolean;
}

type LoadFile = (signal: AbortSignal) => Promise<Blob>;

/** A file that is scrolled away and comes back isn't loaded again. The name must tell it from every other one. */
export const recentFile = (name: string, load: LoadFile, { asksOnce = false }: FileSettings = {}) =>
  queryOptions({
    queryKey: keyOf(name),
    async queryFn({ signal }) {
      await new Promise((resolve) => setTimeout(resolve, passingMs));
      signal.throwIfAborted();
      return load(signal);
    },
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
    ...(asksOnce && { retryOnMount: false, gcTime: Number.POSITIVE_INFINITY }),
  });

/** Takes in a file that is already here. */
export const keepRecentFile = (name: string, file: Blob) => queryClient.setQueryData(keyOf(name), file);

export type LoadedFile =
  { status: "loading" } | { status: "ready"; url: string; file: Blob } | { status: "error"; error: unknown };

/** Loads a file and gives it an address that lives as long as it is shown. */
export function useRecentFile(name: string, load: LoadFile, settings?: FileSettings): LoadedFile {
  const { data: file, error } = useQuery(recentFile(name, load, settings));
  const url = useFileUrl(file);
  if (file && url) return { status: "ready", url, file };
  return error ? { status: "error", error } : { status: "loading" };
}

const files = queryClient.getQueryCache();

/** Those that have left the screen, the first to leave first. */
const left = new Set<Query>();

files.subscribe(({ type, query }) => {
  if (!String(query.queryKey[0]).startsWith(keyStart)) return;
  left.delete(query);
  if (type === "removed" || query.getObserversCount() > 0) return;
  left.add(query);
  forgetOldest();
});

function forgetOldest(): void {
  let bytes = 0;
  for (const query of [...left].reverse()) {
    const { data: file } = query.state;
    if (!(file instanceof Blob)) continue;
    bytes += file.size;
    if (bytes > mostBytes) files.remove(query);
  }
}
