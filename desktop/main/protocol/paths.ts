import { realpathSync, statSync } from "node:fs";
import { isAbsolute, join, relative, resolve, sep } from "node:path";

const INDEX_FILE = "index.html";
const HTML_EXTENSION = ".html";

/** Whether a path lies strictly below a folder. */
export function isInsideRoot(root: string, candidate: string): boolean {
  const path = relative(root, candidate);
  return path !== "" && path !== ".." && !path.startsWith(`..${sep}`) && !isAbsolute(path);
}

/** Joins a path below a folder; throws when it would leave it. */
export function resolveInside(root: string, ...segments: string[]): string {
  const resolvedRoot = resolve(root);
  const candidate = resolve(resolvedRoot, ...segments);
  if (!isInsideRoot(resolvedRoot, candidate)) {
    throw new Error(`path is not inside ${resolvedRoot}: ${candidate}`);
  }
  return candidate;
}

type ResolvedFile = { blocked: true } | { blocked: false; path: string };

/**
 * The file that answers a request for a still percent-encoded path. What names no file is a route of the client and
 * gets the entry document; what leads out of the folder is blocked.
 */
export function resolveFile(clientRoot: string, encodedPath: string): ResolvedFile {
  const fallback = { blocked: false, path: join(clientRoot, INDEX_FILE) } as const;
  const path = decodePath(encodedPath);
  if (!path) return fallback;

  for (const candidate of [path, join(path, INDEX_FILE), path + HTML_EXTENSION]) {
    const file = resolve(clientRoot, candidate);
    if (!isInsideRoot(clientRoot, file)) return { blocked: true };
    if (isFileInside(clientRoot, file)) return { blocked: false, path: file };
  }
  return fallback;
}

/** The relative path that a request names; empty when there is none or it can't be read. */
function decodePath(encodedPath: string): string {
  try {
    // A backslash separates folders on Windows; treating it so everywhere keeps the answer the same.
    return decodeURIComponent(encodedPath).replaceAll("\\", "/").replace(/^\/+/, "");
  } catch {
    return "";
  }
}

/** Whether a path names a file that lies below a folder, links followed. */
function isFileInside(root: string, path: string): boolean {
  try {
    return statSync(path).isFile() && isInsideRoot(realpathSync(root), realpathSync(path));
  } catch {
    // Unreadable, or no possible file name.
    return false;
  }
}
