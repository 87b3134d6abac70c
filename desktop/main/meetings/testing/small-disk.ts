import { execFileSync } from "node:child_process";
import { mkdirSync } from "node:fs";

/** Makes a folder a disk of one megabyte; returns what removes it, or null where the user may not mount one. */
export function mountSmallDisk(folder: string): (() => void) | null {
  mkdirSync(folder, { recursive: true });
  try {
    execFileSync("mount", ["-t", "tmpfs", "-o", "size=1m", "tmpfs", folder], { stdio: "ignore" });
  } catch {
    return null;
  }
  return () => execFileSync("umount", ["--lazy", folder]);
}
