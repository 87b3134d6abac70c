/*
 * Turns a series of rates into SVG path data and the point where the latest one lies. Values are
 * placed evenly by index, gathered into runs that end at a null, and each run becomes one path.
 */
import { SPARKLINE_GEOMETRY } from "./scorecard-looks";

const { width, height, margin } = SPARKLINE_GEOMETRY;

const rounded = (value: number): number => Math.round(value * 100) / 100;

/** Draws rates from 0 to 1 as lines, with a gap where there is none, and a dot where one stands alone. */
export function sparklinePaths(values: readonly (number | null)[]) {
  // A lone value would divide by zero, so it stays at the left margin.
  const step = values.length > 1 ? (width - 2 * margin) / (values.length - 1) : 0;
  const pointOf = (value: number, index: number) => ({
    x: rounded(margin + step * index),
    y: rounded(height - margin - Math.min(1, Math.max(0, value)) * (height - 2 * margin)),
  });

  const runs: string[][] = [[]];
  for (const [index, value] of values.entries()) {
    // Nulls in a row leave empty runs, which are filtered out below.
    if (value === null) runs.push([]);
    else {
      const { x, y } = pointOf(value, index);
      const run = runs.at(-1);
      run?.push(`${run.length === 0 ? "M" : "L"}${x} ${y}`);
    }
  }
  const lastValue = values.at(-1) ?? null;
  return {
    paths: runs
      .filter((run) => run.length > 0)
      .map((run) => (run.length === 1 ? [...run, "h0"] : run).join(" ")),
    last: lastValue === null ? null : pointOf(lastValue, values.length - 1),
  };
}
