import { realpath } from "node:fs/promises";
import { app } from "electron";
import { isInsideRoot } from "~/desktop/main/protocol/paths";

/** Real paths of the files that this run has saved. */
const savedDownloads = new Set<string>();

export function downloadsFolder(): string {
  return app.getPath("downloads");
}

/** Lets pages name a file that was saved for them, until the application quits. */
export async function rememberDownload(path: string) {
  savedDownloads.add(await realpath(path));
}

/** The real path of a file that this run has saved, else null. */
export async function savedDownloadPath(candidate: string): Promise<string | null> {
  const path = await realPath(candidate);
  return path !== null && savedDownloads.has(path) ? path : null;
}

/** The real path of what lies inside one of the folders, links followed; else null. */
export async function realPathInside(roots: readonly string[], candidate: string): Promise<string | null> {
  const path = await realPath(candidate);
  if (path === null) return null;
  for (const root of roots) {
    const realRoot = await realPath(root);
    if (realRoot !== null && isInsideRoot(realRoot, path)) return path;
  }
  return null;
}

/** Null for a path that leads nowhere. */
function realPath(path: string): Promise<string | null> {
  return realpath(path).catch(() => null);
}
