const WAVEFORM_BAR_COUNT = 44;
const placeholderHeight = 0.3;

/** What stands for a recording that isn't analysed yet. */
export const placeholderPeaks = (barCount = WAVEFORM_BAR_COUNT): number[] =>
  Array<number>(barCount).fill(placeholderHeight);

/** How loud each part of a recording is beside its loudest, from 0 to 1. The last part takes what is left over. */
export function waveformPeaks(samples: Float32Array, barCount = WAVEFORM_BAR_COUNT): number[] {
  if (samples.length === 0 || barCount <= 0) return [];
  const length = Math.max(1, Math.floor(samples.length / barCount));
  const loudness = Array.from({ length: barCount }, (_, bar) => {
    const isLast = bar === barCount - 1;
    return rootMeanSquare(samples.subarray(bar * length, isLast ? samples.length : (bar + 1) * length));
  });
  const loudest = Math.max(...loudness);
  return loudness.map((value) => (loudest === 0 ? 0 : value / loudest));
}

function rootMeanSquare(samples: Float32Array): number {
  let sum = 0;
  for (const sample of samples) sum += sample * sample;
  return Math.sqrt(sum / Math.max(1, samples.length));
}
