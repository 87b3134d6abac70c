import { stopMediaTracks } from "~/client/platform/microphone";
import { floatToPcm16, pcm16ToBase64 } from "./pcm";

const MEETING_SAMPLE_RATE = 16_000;

export const MEETING_MIC_CONSTRAINTS: MediaTrackConstraints = {
  echoCancellation: true,
  noiseSuppression: true,
  autoGainControl: true,
  channelCount: 1,
  sampleRate: MEETING_SAMPLE_RATE,
};

/** How many samples come at a time: about a quarter of a second. */
const MEETING_PCM_BUFFER_SIZE = 4096;
const MEETING_PCM_FLUSH_MS = 1000;
/** A device that was pulled out brings no last samples. */
const lastSamplesMs = 2 * (MEETING_PCM_BUFFER_SIZE / MEETING_SAMPLE_RATE) * 1000;

interface PcmCapture {
  /** Resolves when the microphone is off and all that it heard was handed over. */
  stop: () => Promise<void>;
}

/** Hands over what a microphone hears, about every second, as base64 of 16-bit samples. Takes the stream for good. */
export async function startPcmCapture(
  stream: MediaStream,
  onChunk: (pcm: string) => void,
): Promise<PcmCapture> {
  let context: AudioContext | undefined;
  try {
    context = new AudioContext({ sampleRate: MEETING_SAMPLE_RATE });
    await context.resume();
    return capture(context, stream, onChunk);
  } catch (error) {
    stopMediaTracks(stream);
    await context?.close();
    throw error;
  }
}

function capture(context: AudioContext, stream: MediaStream, onChunk: (pcm: string) => void): PcmCapture {
  const source = context.createMediaStreamSource(stream);
  const processor = context.createScriptProcessor(MEETING_PCM_BUFFER_SIZE, 1, 1);
  let batches: Int16Array<ArrayBuffer>[] = [];
  processor.onaudioprocess = ({ inputBuffer }) => {
    batches.push(floatToPcm16(inputBuffer.getChannelData(0)));
  };
  source.connect(processor);
  // Without an output it would never run. It writes nothing there, so nothing is heard.
  processor.connect(context.destination);

  function flush() {
    if (batches.length > 0) onChunk(pcm16ToBase64(batches));
    batches = [];
  }
  const timer = setInterval(flush, MEETING_PCM_FLUSH_MS);

  /** The last words lie in a buffer that isn't full yet. */
  const lastSamples = () =>
    new Promise<unknown>((resolve) => {
      processor.addEventListener("audioprocess", resolve, { once: true });
      setTimeout(resolve, lastSamplesMs);
    });

  return {
    async stop() {
      clearInterval(timer);
      // What is there goes at once: the page may be about to close.
      flush();
      await lastSamples();
      processor.onaudioprocess = null;
      source.disconnect();
      processor.disconnect();
      stopMediaTracks(stream);
      flush();
      await context.close();
    },
  };
}
