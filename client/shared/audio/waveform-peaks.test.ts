/*
 * Checks how waveformPeaks divides samples into bars and scales them to the loudest, including
 * short, silent and empty recordings.
 */
import { expect, test } from "vitest";
import { waveformPeaks } from "./waveform-peaks";

const samples = (...runs: [count: number, value: number][]) =>
  Float32Array.from(runs.flatMap(([count, value]) => Array<number>(count).fill(value)));

// First case: 7 samples in 3 bars make 2, 2 and 3 samples, with loudness 0.5, 0.5 and 0.25,
// divided by 0.5.
test.each([
  ["the last bar takes what is left over", samples([4, 0.5], [3, 0.25]), 3, [1, 1, 0.5]],
  ["a recording shorter than its bars ends in silence", samples([2, -0.3]), 4, [1, 1, 0, 0]],
  ["silence is no noise", samples([8, 0]), 2, [0, 0]],
  ["nothing has no bars", samples(), 44, []],
])("%s", (_, recording, bars, peaks) => {
  expect(waveformPeaks(recording, bars)).toEqual(peaks);
});
