/*
 * Renders a series of rates as a small SVG: a baseline, one path per unbroken run, and a dot on
 * the latest week if it has a rate.
 */
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { SPARKLINE_GEOMETRY, SPARKLINE_TONE_CLASSES } from "./scorecard-looks";
import { sparklinePaths } from "./sparkline-paths";

const { width, height, margin } = SPARKLINE_GEOMETRY;

interface SparklineProps {
  /** Between 0 and 1, the latest last. */
  values: readonly (number | null)[];
  tone: keyof typeof SPARKLINE_TONE_CLASSES;
  label: string;
}

/** A small line that runs as one reads, from the earliest week to the latest. */
export function Sparkline({ values, tone, label }: SparklineProps) {
  // A run of a single week comes as a line of no length, which is visible only through the round
  // line cap.
  const { paths, last } = sparklinePaths(values);
  const { line, dot } = SPARKLINE_TONE_CLASSES[tone];
  // The height of a rate of 0, here 28 - 3 = 25, so the lines never fall below it.
  const baseline = height - margin;
  return (
    <svg
      role="img"
      aria-label={label}
      viewBox={`0 0 ${width} ${height}`}
      className={mergeClasses("w-full min-w-0 max-w-30", rtlMirrorClass)}
    >
      <path d={`M0 ${baseline}H${width}`} className="stroke-border-default" />
      {paths.map((path) => (
        <path
          key={path}
          d={path}
          fill="none"
          strokeWidth={1.5}
          strokeLinecap="round"
          strokeLinejoin="round"
          className={line}
        />
      ))}
      {last && <circle cx={last.x} cy={last.y} r={2.5} className={dot} />}
    </svg>
  );
}
