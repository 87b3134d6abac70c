/*
 * Draws the controls of one recording from a playback state that the caller owns: a play button, a
 * waveform to seek in, and a time. It keeps no state of its own; presses and seeks go back through
 * the functions of the playback.
 */
import { Pause, Play } from "lucide-react";
import { formatDuration } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { IconButton } from "~/client/ui/icon-button";
import type { AudioPlayback } from "./use-audio-playback";
import { Waveform } from "./waveform";

interface VoicePlayerProps {
  playback: AudioPlayback;
  /** The length in seconds where it is known before the recording is. */
  fallbackDuration?: number;
}

export function VoicePlayer({ playback, fallbackDuration = 0 }: VoicePlayerProps) {
  const { t } = useTranslation("voice");
  // A duration of 0 means unknown: progress then stays 0 instead of dividing by it, and the time
  // falls back to fallbackDuration. While playing, the time shows the position instead of the
  // length.
  const { status, playing, position, duration, peaks, toggle, seek } = playback;
  // Kept apart from loading, since any other status than "ready" shows the button as busy.
  const hasFailed = status === "error";
  return (
    <div className="flex min-w-0 items-center gap-3">
      <IconButton
        icon={playing ? Pause : Play}
        label={t(playing ? "pause" : "play")}
        variant="secondary"
        busy={status !== "ready" && !hasFailed}
        aria-disabled={hasFailed}
        onClick={toggle}
        className="rounded-full"
        iconClassName="size-4.5 fill-current stroke-0"
      />
      {hasFailed ? (
        <span className="text-subtitle">{t("error.playback")}</span>
      ) : (
        <>
          <Waveform peaks={peaks} progress={duration > 0 ? position / duration : 0} onSeek={seek} />
          <span className="min-w-8 shrink-0 text-end text-xs tabular-nums opacity-70">
            {formatDuration(playing ? position : duration || fallbackDuration)}
          </span>
        </>
      )}
    </div>
  );
}
