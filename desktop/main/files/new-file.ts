import { lstatSync } from "node:fs";
import { open, rm } from "node:fs/promises";
import { join } from "node:path";
import { numberedFileName } from "./file-names";
import { isLauncherFile } from "./launcher-files";

const MAX_NAME_COPIES = 100;

/** Files being written, by a name that is the same wherever a file system sees the same file. */
const pathsInUse = new Set<string>();

function nameOnDisk(path: string): string {
  return path.normalize().toLowerCase();
}

/**
 * The path of a new file: the name itself or the first numbered one that is free. Nobody else gets it until it is
 * released, so the file may appear on disk later.
 */
export function reserveNewPath(folder: string, name: string): string {
  for (let n = 1; n <= MAX_NAME_COPIES; n++) {
    const candidate = numberedFileName(name, n);
    if (isLauncherFile(candidate)) throw new Error("refusing to save an executable or launcher file");
    const path = join(folder, candidate);
    if (pathsInUse.has(nameOnDisk(path)) || lstatSync(path, { throwIfNoEntry: false })) continue;
    pathsInUse.add(nameOnDisk(path));
    return path;
  }
  throw new Error(`too many copies of ${name} in the downloads folder`);
}

export function releasePath(path: string) {
  pathsInUse.delete(nameOnDisk(path));
}

/** Writes a file that did not exist before, whole or not at all, and returns its path. */
export async function writeNewFile(folder: string, name: string, data: Uint8Array): Promise<string> {
  const path = reserveNewPath(folder, name);
  try {
    if (await createFile(path, data)) return path;
  } finally {
    releasePath(path);
  }
  return writeNewFile(folder, name, data);
}

/** False when another program took the path first. */
async function createFile(path: string, data: Uint8Array): Promise<boolean> {
  const file = await open(path, "wx").catch((error: NodeJS.ErrnoException) => {
    if (error.code === "EEXIST") return null;
    throw error;
  });
  if (!file) return false;
  try {
    await file.writeFile(data).finally(() => file.close());
    return true;
  } catch (error) {
    await rm(path, { force: true });
    throw error;
  }
}
