import { acquireMicrophone, MicrophoneError, stopMediaTracks } from "~/client/platform/microphone";

/** After so long a recording stops by itself. */
export const VOICE_RECORDING_LIMIT_SECONDS = 120;
/** How often one looks how long it is. */
export const VOICE_RECORDER_TICK_MS = 250;
/**
 * The first one that the browser can record is taken. Only Firefox records Ogg, and its WebM plays nowhere as it should.
 */
const VOICE_MIME_TYPES = ["audio/ogg;codecs=opus", "audio/webm;codecs=opus", "audio/webm", "audio/mp4"];

export interface VoiceRecording {
  elapsedSeconds: () => number;
  /** Resolves to what was said once the microphone is off, whatever the reason. */
  ended: Promise<Blob>;
  end: () => VoiceRecording["ended"];
}

/** Opens the microphone and records until it is told to end, the time is up or the microphone is pulled out. */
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
  let endedAt: number | undefined;
  const elapsedSeconds = () => ((endedAt ?? performance.now()) - startedAt) / 1000;

  const stop = () => {
    if (recorder.state !== "inactive") recorder.stop();
  };
  signal.addEventListener("abort", stop);
  const watch = setInterval(() => {
    if (elapsedSeconds() >= VOICE_RECORDING_LIMIT_SECONDS) stop();
  }, VOICE_RECORDER_TICK_MS);
  const ended = new Promise((resolve) => recorder.addEventListener("stop", resolve)).then(() => {
    endedAt = performance.now();
    clearInterval(watch);
    stopMediaTracks(stream);
    return new Blob(pieces, { type: recorder.mimeType });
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
