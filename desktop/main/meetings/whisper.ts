import { type ChildProcess, spawn } from "node:child_process";
import { readFile, rm } from "node:fs/promises";
import { availableParallelism } from "node:os";
import { z } from "zod";
import { log } from "~/desktop/main/observability/log";
import type { RawSegment } from "./merge";
import { VAD_MODEL, WHISPER_MODEL } from "./model-files";
import { endGroup, ownGroup, sidecarPath } from "./sidecar";
import { modelPath } from "./whisper-model";

const WHISPER_MAX_THREADS = 4;
const keptMessageLength = 4_000;
const loggedMessageLength = 800;

const running = new Set<ChildProcess>();

interface TrackTranscript {
  segments: RawSegment[];
  /** The language that was spoken; empty when the transcriber does not say. */
  language: string;
}

/** Transcribes one track. Without a language, the transcriber detects it. */
export async function transcribeWav(
  path: string,
  language: string,
  onPercent: (percent: number) => void,
): Promise<TrackTranscript> {
  const output = `${path}.whisper`;
  const outputFile = `${output}.json`;
  try {
    const { code, messages } = await runWhisper(
      [
        ["-m", modelPath(WHISPER_MODEL)],
        ["-f", path],
        ["-l", language || "auto"],
        ["-t", String(whisperThreads(availableParallelism()))],
        ["--vad", "-vm", modelPath(VAD_MODEL)],
        ["-oj", "-of", output],
        ["-pp", "-np"],
      ].flat(),
      onPercent,
    );
    const text = code === 0 ? await readFile(outputFile, "utf8").catch(() => null) : null;
    if (text === null) {
      log.warn("whisper failed", { code, stderr: messages.trim().slice(-loggedMessageLength) });
      throw new Error(`transcription failed (exit ${code ?? "killed"})`);
    }
    return parseWhisperJson(text);
  } finally {
    await rm(outputFile, { force: true });
  }
}

/** Leaves two processors to the rest of the system. */
export function whisperThreads(processors: number): number {
  return Math.min(Math.max(processors - 2, 1), WHISPER_MAX_THREADS);
}

export function stopAllWhisper() {
  for (const program of running) endGroup(program);
  running.clear();
}

async function runWhisper(args: readonly string[], onPercent: (percent: number) => void) {
  const program = spawn(sidecarPath("whisper"), args, {
    ...ownGroup,
    stdio: ["ignore", "ignore", "pipe"],
  });
  running.add(program);
  let messages = "";
  program.stderr.setEncoding("utf8").on("data", (piece: string) => {
    messages = (messages + piece).slice(-keptMessageLength);
    for (const [, percent] of piece.matchAll(/progress\s*=\s*(\d+)%/g)) onPercent(Number(percent));
  });
  try {
    const code = await new Promise<number | null>((resolve, reject) => {
      program.once("error", reject);
      program.once("close", resolve);
    });
    return { code, messages };
  } finally {
    running.delete(program);
  }
}

const milliseconds = z.number().nonnegative().default(0);
const whisperOutputSchema = z.object({
  transcription: z
    .array(
      z.object({
        offsets: z.object({ from: milliseconds, to: milliseconds }).prefault({}),
        text: z.string().default(""),
      }),
    )
    .default([]),
  result: z.object({ language: z.string().default("") }).prefault({}),
});

/** A tag for what is no speech, such as [MUSIC] or (laughs). */
const nonSpeech = /^[[(].*[\])]$/;

export function parseWhisperJson(text: string): TrackTranscript {
  const { transcription, result } = whisperOutputSchema.parse(JSON.parse(text));
  const segments = transcription
    .map(({ offsets, text }) => ({ start: offsets.from / 1000, end: offsets.to / 1000, text: text.trim() }))
    .filter(({ text }) => text !== "" && !nonSpeech.test(text));
  return { segments, language: result.language };
}
