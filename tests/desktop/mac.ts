import { mkdirSync, readFileSync, truncateSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { MODEL_FILES } from "~/desktop/main/meetings/model-files";
import { installPrograms } from "~/desktop/main/meetings/testing/programs";
import type { Desk } from "./desk";

/** The stand-in for the capture program behaves by the process that it listens to. */
export const talking = 100;
export const talkingFast = 101;
export const silent = 102;
export const dying = 203;

/** The desk of a Mac that has the programs of an installed application. A call goes on in the process that is named. */
export function macOf(desk: Desk): Desk {
  installPrograms(join(desk.home, "data", "preview-resources"));
  return {
    ...desk,
    start: (env) =>
      desk.start({
        ORVIK_PREVIEW_PLATFORM: "darwin",
        ORVIK_PREVIEW_PACKAGED: "1",
        ORVIK_TEST_PROCESSES: JSON.stringify([{ pid: talking, name: "zoom.us" }]),
        NODE_OPTIONS: `--import=${join(import.meta.dirname, "fixtures/model-host.mjs")}`,
        ...env,
      }),
  };
}

/** Files of the right size pass for the speech models. */
export function installModels(home: string) {
  const folder = join(home, "data", "whisper");
  mkdirSync(folder, { recursive: true });
  for (const { file, sizeBytes } of MODEL_FILES) {
    writeFileSync(join(folder, file), "");
    truncateSync(join(folder, file), sizeBytes);
  }
}

export const trackOf = (home: string, recordingId: string, track: "me" | "them") =>
  readFileSync(join(home, "data", "meetings", recordingId, `${track}.wav`));

/** Seconds of sound in a track, by its header. */
export const secondsOf = (...track: Parameters<typeof trackOf>) =>
  trackOf(...track).readUInt32LE(40) / 32_000;
