import { readSessionValue, writeSessionValue } from "./session-values";

const leftKey = "orvik.left-release";

/**
 * For whoever misses a file: where a newer release has taken the place of the page's own, the page is loaded anew, once.
 * Resolves to whether it is.
 */
export async function joinNewerRelease(): Promise<boolean> {
  const release = import.meta.url;
  if (readSessionValue(leftKey) === release || !(await isGone(release))) return false;
  writeSessionValue(leftKey, release);
  location.reload();
  return true;
}

async function isGone(file: string): Promise<boolean> {
  try {
    const { status } = await fetch(file, { method: "HEAD", cache: "no-store" });
    return status === 404;
  } catch {
    return false;
  }
}
