import { acquireMicrophone, MicrophoneError, stopMediaTracks } from "~/client/platform/microphone";

/** After so long a recording stops by itself. */
export const VOICE_RECORDING_LIMIT_SECONDS = 120;
/** How often one looks how long it is. */
export const VOICE_RECORDER_TICK_MS = 250;
/** The first one that the browser can record is taken. */
const VOICE_MIME_TYPES = ["audio/webm;codecs=opus", "audio/webm", "audio/mp4", "audio/ogg;codecs=opus"];

export interface VoiceClip {
  blob: Blob;
  seconds: number;
}

export interface VoiceRecording {
  elapsedSeconds: () => number;
  /** Resolves when the microphone is off, whatever the reason. */
  ended: Promise<VoiceClip | undefined>;
  end: () => VoiceRecording["ended"];
}

/**
 * Opens the microphone and records until it is told to end, the time is up or the microphone is pulled out. Given up,
 * it has recorded nothing.
 */
export async function startVoiceRecording(signal: AbortSignal): Promise<VoiceRecording> {
  const mimeType = pickVoiceMimeType();
  if (!mimeType) throw new MicrophoneError("unsupported");
  const stream = await acquireMicrophone({ signal });
  try {
    return record(stream, mimeType, signal);
  } catch (cause) {
    stopMediaTracks(stream);
    throw new MicrophoneError("unsupported", { cause });
  }
}

const pickVoiceMimeType = (): string | undefined =>
  "MediaRecorder" in globalThis
    ? VOICE_MIME_TYPES.find((type) => MediaRecorder.isTypeSupported(type))
    : undefined;

function record(stream: MediaStream, mimeType: string, signal: AbortSignal): VoiceRecording {
  const recorder = new MediaRecorder(stream, { mimeType });
  const pieces: Blob[] = [];
  recorder.addEventListener("dataavailable", ({ data }) => pieces.push(data));
  recorder.start();
  const startedAt = performance.now();
  const elapsedSeconds = () => (performance.now() - startedAt) / 1000;

  const stop = () => {
    if (recorder.state !== "inactive") recorder.stop();
  };
  signal.addEventListener("abort", stop);
  const watch = setInterval(() => {
    if (elapsedSeconds() >= VOICE_RECORDING_LIMIT_SECONDS) stop();
  }, VOICE_RECORDER_TICK_MS);
  const ended = new Promise<VoiceClip | undefined>((resolve) => {
    recorder.addEventListener("stop", () => {
      clearInterval(watch);
      stopMediaTracks(stream);
      const blob = new Blob(pieces, { type: recorder.mimeType });
      resolve(blob.size > 0 && !signal.aborted ? { blob, seconds: elapsedSeconds() } : undefined);
    });
  });
  return {
    elapsedSeconds,
    ended,
    end() {
      stop();
      return ended;
    },
  };
}
