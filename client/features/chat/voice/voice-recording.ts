import { acquireMicrophone, MicrophoneError, stopMediaTracks } from "~/client/platform/microphone";

/** After so long a recording stops by itself. */
export const VOICE_RECORDING_LIMIT_SECONDS = 120;
/** How often one looks how long it is. */
export const VOICE_RECORDER_TICK_MS = 250;
/** How often one gets hold of what was said so far. */
const pieceMs = 5_000;
/**
 * The first one that the browser can record is taken. Only Firefox records Ogg, and its WebM plays nowhere as it should.
 */
const VOICE_MIME_TYPES = ["audio/ogg;codecs=opus", "audio/webm;codecs=opus", "audio/webm", "audio/mp4"];

interface RecordingRequest {
  /** Gives the recording up. */
  signal: AbortSignal;
  /** Told every few seconds, and at the end, what was said so far. */
  onClip: (clip: VoiceClip) => void;
}

export interface VoiceClip {
  blob: Blob;
  seconds: number;
}

export interface VoiceRecording {
  elapsedSeconds: () => number;
  /** Resolves when the microphone is off, whatever the reason. */
  ended: Promise<unknown>;
  end: () => VoiceRecording["ended"];
}

/** Opens the microphone and records until it is told to end, the time is up or the microphone is pulled out. */
export async function startVoiceRecording(request: RecordingRequest): Promise<VoiceRecording> {
  const mimeType = pickVoiceMimeType();
  if (!mimeType) throw new MicrophoneError("unsupported");
  const stream = await acquireMicrophone({ signal: request.signal });
  try {
    return record(stream, mimeType, request);
  } catch (cause) {
    stopMediaTracks(stream);
    throw new MicrophoneError("unsupported", { cause });
  }
}

const pickVoiceMimeType = (): string | undefined =>
  "MediaRecorder" in globalThis
    ? VOICE_MIME_TYPES.find((type) => MediaRecorder.isTypeSupported(type))
    : undefined;

function record(stream: MediaStream, mimeType: string, { signal, onClip }: RecordingRequest): VoiceRecording {
  const recorder = new MediaRecorder(stream, { mimeType });
  const pieces: Blob[] = [];
  recorder.addEventListener("dataavailable", ({ data }) => {
    if (data.size === 0 || signal.aborted) return;
    pieces.push(data);
    onClip({ blob: new Blob(pieces, { type: recorder.mimeType }), seconds: elapsedSeconds() });
  });
  recorder.start(pieceMs);
  const startedAt = performance.now();
  const elapsedSeconds = () => (performance.now() - startedAt) / 1000;

  const stop = () => {
    if (recorder.state !== "inactive") recorder.stop();
  };
  signal.addEventListener("abort", stop);
  const watch = setInterval(() => {
    if (elapsedSeconds() >= VOICE_RECORDING_LIMIT_SECONDS) stop();
  }, VOICE_RECORDER_TICK_MS);
  const ended = new Promise((resolve) => recorder.addEventListener("stop", resolve)).then(() => {
    clearInterval(watch);
    stopMediaTracks(stream);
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
