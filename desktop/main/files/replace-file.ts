import { mkdirSync, renameSync, rmSync } from "node:fs";
import { mkdir, rename, rm } from "node:fs/promises";
import { dirname } from "node:path";

/**
 * Where the next version of a file lies until it is whole. The name is always the same: what a crash has left there is
 * replaced by the next version, and whoever removes the file finds it.
 */
export const draftOf = (path: string) => `${path}.part`;

/** Has a file written beside its place and moves it there: whatever fails, what was there before stays whole. */
export async function replaceFile(path: string, write: (draft: string) => Promise<void>) {
  const draft = draftOf(path);
  await mkdir(dirname(path), { recursive: true });
  try {
    await write(draft);
    await rename(draft, path);
  } catch (error) {
    await rm(draft, { force: true }).catch(() => {}); // The first failure says more.
    throw error;
  }
}

/** The same in one go, for small files that are read, changed and written again. */
export function replaceFileSync(path: string, write: (draft: string) => void) {
  const draft = draftOf(path);
  mkdirSync(dirname(path), { recursive: true });
  try {
    write(draft);
    renameSync(draft, path);
  } catch (error) {
    rmSync(draft, { force: true });
    throw error;
  }
}
