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
  onSeek: (fraction: number) => void;
}

/** The loudness of a recording, by which one also moves in it. */
export function Waveform({ peaks = placeholderPeaks(), progress, onSeek }: WaveformProps) {
  const { t } = useTranslation("voice");

  function seekTo({ currentTarget, clientX }: MouseEvent) {
    const { left, width } = currentTarget.getBoundingClientRect();
    if (width > 0) onSeek((clientX - left) / width);
  }
  function seekBy(event: KeyboardEvent) {
    const step = steps[event.key];
    if (step === undefined) return;
    event.preventDefault();
    onSeek(progress + step);
  }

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
      className={mergeClasses(
        focusRingClass,
        "flex h-7 w-full min-w-0 cursor-pointer items-center justify-between rounded-xs",
      )}
    >
      {peaks.map((peak, bar) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: a bar is its place in the recording.
          key={bar}
          className={mergeClasses(
            "w-[1.4%] max-w-[3px] rounded-full bg-current forced-color-adjust-none",
            bar >= playedBars && "opacity-35",
          )}
          style={{ height: `${Math.max(peak, WAVEFORM_MIN_BAR_HEIGHT) * 100}%` }}
        />
      ))}
    </div>
  );
}
