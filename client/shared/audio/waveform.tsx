/*
 * Draws the peaks of a recording as bars in an SVG and acts as a slider over them. Clicks and
 * arrow keys become fractions of the length for onSeek, and the new place shows only once the
 * parent passes a new progress.
 */
import type { KeyboardEvent, MouseEvent } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { placeholderPeaks } from "./waveform-peaks";

const WAVEFORM_MIN_BAR_HEIGHT = 0.12;

/** Time runs to the right here, in every language. */
const steps: Partial<Record<string, number>> = { ArrowLeft: -0.05, ArrowRight: 0.05 };

interface WaveformProps {
  peaks: readonly number[] | undefined;
  /** From 0 to 1. */
  progress: number;
  /**
   * An arrow key near an end can give a fraction outside 0 to 1, as 0.98 + 0.05 = 1.03.
   */
  onSeek: (fraction: number) => void;
}

/** The loudness of a recording, by which one also moves in it. */
export function Waveform({ peaks = placeholderPeaks(), progress, onSeek }: WaveformProps) {
  const { t } = useTranslation("voice");

  function seekTo({ currentTarget, clientX }: MouseEvent) {
    const { left, width } = currentTarget.getBoundingClientRect();
    // An element without a width would make this a division by zero.
    if (width > 0) onSeek((clientX - left) / width);
  }
  function seekBy(event: KeyboardEvent) {
    const step = steps[event.key];
    if (step === undefined) return;
    // Keeps the arrow keys from scrolling as well; other keys keep their usual effect.
    event.preventDefault();
    onSeek(progress + step);
  }

  // The bars are split here into a full and a faint path: at 0.5, 22 of 44 are full.
  const playedBars = Math.round(progress * peaks.length);
  return (
    <div
      role="slider"
      tabIndex={0}
      aria-label={t("progress")}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(progress * 100)}
      dir="ltr"
      onClick={seekTo}
      onKeyDown={seekBy}
      className={mergeClasses(focusRingClass, "h-7 w-full min-w-0 cursor-pointer rounded-xs")}
    >
      <svg
        aria-hidden
        viewBox={`0 0 ${peaks.length * barDistance} ${fullHeight}`}
        preserveAspectRatio="none"
        stroke="currentColor"
        strokeWidth={barWidth}
        strokeLinecap="round"
        className="size-full"
      >
        <path d={drawBars(peaks, 0, playedBars)} />
        <path d={drawBars(peaks, playedBars)} strokeOpacity={0.35} />
      </svg>
    </div>
  );
}

const barWidth = 3;
const barDistance = 5;
const fullHeight = 28;

/** Two lines for all bars: a list may show many recordings, and each bar of its own would slow it down. */
function drawBars(peaks: readonly number[], from: number, to = peaks.length): string {
  const bars = peaks.slice(from, to).map((peak, index) => {
    // The round caps add half a bar width at each end, so that much is taken off first: a peak of
    // 1 gives 25, drawn 28 high. The minimum height keeps the length above 0.
    const length = Math.max(peak, WAVEFORM_MIN_BAR_HEIGHT) * fullHeight - barWidth;
    // The index starts anew in each slice, so from moves the second path behind the first.
    return `M${(from + index + 0.5) * barDistance} ${(fullHeight - length) / 2}v${length}`;
  });
  return bars.join("");
}
