import { type ChildProcessWithoutNullStreams, spawn } from "node:child_process";
import { log } from "~/desktop/main/observability/log";
import type { MeetingsCaptureEnded } from "~/desktop/shared/contracts/meetings";
import { captureArguments, endGroup, ownGroup, sidecarPath } from "./sidecar";
import { createWavWriter } from "./wav-writer";

/** A capture that has written nothing for so long counts as started: the other side may be silent. */
const CAPTURE_STARTUP_MS = 4_000;
const CAPTURE_KILL_AFTER_MS = 1_000;
const STOP_WATCHDOG_MS = 8_000;
const keptMessageLength = 2_000;

/** The running capture of the other side's sound. */
export interface SystemAudioCapture {
  /** Ends the program and closes the track; after 8 s at the latest. */
  stop(): Promise<void>;
}

type CaptureEnd = Pick<MeetingsCaptureEnded, "reason" | "message">;

interface CaptureListeners {
  /** The program ended without being asked to. */
  onEnd(end: CaptureEnd): void;
  /** The track can't be written any more. */
  onTrackLost(cause: unknown): void;
}

/** Captures what the given processes play into a track. Fails when the program does not start. */
export async function startSystemAudioCapture(
  pids: readonly number[],
  path: string,
  listeners: CaptureListeners,
): Promise<SystemAudioCapture> {
  const track = createWavWriter(path);
  let program: ChildProcessWithoutNullStreams;
  try {
    program = spawn(sidecarPath("capture"), captureArguments(pids), ownGroup);
  } catch (error) {
    track.close();
    throw error;
  }

  // Nobody else listens once the application has ended, whatever the program does when its input closes.
  const endWithApplication = () => endGroup(program);
  process.once("exit", endWithApplication);

  let messages = "";
  const keepMessage = (text: string) => {
    messages = (messages + text).slice(-keptMessageLength);
  };
  program.stderr.setEncoding("utf8").on("data", keepMessage);
  program.on("error", (error) => keepMessage(error.message));
  // Writing to a program that has just ended is no failure of its own.
  program.stdin.on("error", () => {});
  program.stdout.on("data", (samples: Buffer) => {
    try {
      track.append(samples);
    } catch (error) {
      listeners.onTrackLost(error);
    }
  });

  let isRunning = false;
  const ended = new Promise<number | null>((resolve) => program.once("close", resolve)).then((code) => {
    process.off("exit", endWithApplication);
    track.close();
    const message = messages.trim() || null;
    if (isRunning) {
      log.warn("meeting capture ended unexpectedly", { code, message });
      listeners.onEnd({ reason: code === 0 ? "process-exited" : "error", message });
    }
    return message ?? `capture exited (${code ?? "killed"})`;
  });

  await new Promise<void>((resolve, reject) => {
    program.stdout.once("data", () => resolve());
    setTimeout(resolve, CAPTURE_STARTUP_MS);
    void ended.then((message) => reject(new Error(message)));
  });
  isRunning = true;

  async function requestStop() {
    isRunning = false;
    program.stdin.end();
    const terminate = setTimeout(() => endGroup(program, "SIGTERM"), CAPTURE_KILL_AFTER_MS);
    await new Promise<void>((resolve) => {
      const watchdog = setTimeout(() => {
        endGroup(program);
        resolve();
      }, STOP_WATCHDOG_MS);
      void ended.then(() => {
        clearTimeout(terminate);
        clearTimeout(watchdog);
        resolve();
      });
    });
    track.close();
  }

  let stopped: Promise<void> | undefined;
  return {
    stop() {
      stopped ??= requestStop();
      return stopped;
    },
  };
}
