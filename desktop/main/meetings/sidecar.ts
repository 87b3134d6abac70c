import { type ChildProcess, spawn } from "node:child_process";
import { join } from "node:path";
import { app } from "electron";
import { errorFields, log } from "~/desktop/main/observability/log";

const SIDECAR_CALL_TIMEOUT_MS = 10_000;

/** The programs that ship beside the application. */
const SIDECARS = {
  capture: ["mac-audio-capture", "orvik-audio-capture-mac"],
  whisper: ["whisper", "orvik-whisper"],
} as const;
type Sidecar = keyof typeof SIDECARS;

export function sidecarPath(sidecar: Sidecar): string {
  const root = app.isPackaged ? process.resourcesPath : join(app.getAppPath(), "sidecars", "dist");
  return join(root, ...SIDECARS[sidecar]);
}

/** Such a program may start others: they form a group, to be ended together. */
export const ownGroup = { detached: true };

/** Ends a program of a group of its own, with every program that it has started. */
export function endGroup({ pid }: ChildProcess, signal: "SIGTERM" | "SIGKILL" = "SIGKILL") {
  if (pid === undefined) return; // It never started.
  try {
    process.kill(-pid, signal);
  } catch {
    // They have ended already.
  }
}

interface SidecarResult {
  /** Null when the program was killed or did not start. */
  code: number | null;
  stdout: string;
  stderr: string;
}

/** Runs a program to its end. Never fails: the result says what happened. */
export async function runSidecar(
  sidecar: Sidecar,
  args: readonly string[],
  timeoutMs = SIDECAR_CALL_TIMEOUT_MS,
): Promise<SidecarResult> {
  let stdout = "";
  let stderr = "";
  let code: number | null = null;
  let limit: NodeJS.Timeout | undefined;
  try {
    code = await new Promise((resolve, reject) => {
      const program = spawn(sidecarPath(sidecar), args, {
        ...ownGroup,
        stdio: ["ignore", "pipe", "pipe"],
      });
      limit = setTimeout(() => {
        endGroup(program);
        resolve(null);
      }, timeoutMs);
      program.stdout.setEncoding("utf8").on("data", (piece: string) => {
        stdout += piece;
      });
      program.stderr.setEncoding("utf8").on("data", (piece: string) => {
        stderr += piece;
      });
      program.once("error", reject);
      program.once("close", resolve);
    });
  } catch (error) {
    stderr += errorFields(error).message;
  } finally {
    clearTimeout(limit);
  }
  if (stderr.trim()) log.info(`sidecar ${sidecar} ${args[0]}`, { code, stderr: stderr.trim() });
  return { code, stdout, stderr };
}

/** What the capture program is asked for: the sound of these processes until its input closes. */
export function captureArguments(pids: readonly number[]): string[] {
  return ["capture", "--pid", pids.join(",")];
}
