import { spawn } from "node:child_process";
import { captureArguments, endGroup, ownGroup, sidecarPath } from "./sidecar";

const PROBE_MS = 1_500;
const probeKillMs = 1_800;
/** Of the 48,000 or so that a probe hears, these must not be silence. */
const PROBE_NONZERO_BYTES = 5_000;

/** Listens for a moment whether the processes play anything. */
export function probeLive(pids: readonly number[]): Promise<boolean> {
  return new Promise((resolve) => {
    const program = spawn(sidecarPath("capture"), captureArguments(pids), {
      ...ownGroup,
      stdio: ["pipe", "pipe", "ignore"],
    });
    let nonzeroBytes = 0;
    program.stdout.on("data", (samples: Buffer) => {
      for (const byte of samples) if (byte !== 0) nonzeroBytes++;
    });
    const askToEnd = setTimeout(() => program.stdin.end(), PROBE_MS);
    const kill = setTimeout(() => {
      endGroup(program);
      finishProbe();
    }, probeKillMs);
    program.stdin.on("error", () => {}); // It may have ended already.
    program.on("error", () => {}); // It did not start: nothing was heard.
    program.once("close", finishProbe);

    function finishProbe() {
      clearTimeout(askToEnd);
      clearTimeout(kill);
      resolve(nonzeroBytes >= PROBE_NONZERO_BYTES);
    }
  });
}
