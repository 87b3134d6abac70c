/** What a recording sounds like, on one channel. */
export async function decodeRecording(recording: Blob, sampleRate: number): Promise<Float32Array> {
  const decoder = new OfflineAudioContext(1, 1, sampleRate);
  const audio = await decoder.decodeAudioData(await recording.arrayBuffer());
  return audio.getChannelData(0);
}

const sampleRate = 48_000;
const loudest = 2 ** 15 - 1;

/** The same recording as a WAVE file, which every browser can play and find its way in. */
export async function unpackRecording(recording: Blob): Promise<Blob> {
  const heard = await decodeRecording(recording, sampleRate);
  const samples = Int16Array.from(heard, (sample) => Math.max(-1, Math.min(sample, 1)) * loudest);
  const sampleBytes = samples.BYTES_PER_ELEMENT;
  const content = new Blob([
    "WAVEfmt ",
    Uint32Array.of(16),
    // Plain samples, one channel.
    Uint16Array.of(1, 1),
    Uint32Array.of(sampleRate, sampleRate * sampleBytes),
    Uint16Array.of(sampleBytes, 8 * sampleBytes),
    "data",
    Uint32Array.of(samples.byteLength),
    samples,
  ]);
  return new Blob(["RIFF", Uint32Array.of(content.size), content], { type: "audio/wav" });
}
