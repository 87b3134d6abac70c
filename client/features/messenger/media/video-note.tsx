/*
 * Shows a video message as a round player with one button laid over it. The film's address comes
 * from `useMessageMediaUrl`; until it is ready a skeleton holds the place, and a failed load or a
 * playback error ends in `MediaFailed`. Clicks on the film and on the button share one toggle,
 * which only commands the video element. The element's own events then set the state that the
 * button shows.
 */
import { Pause, Play } from "lucide-react";
import { useRef, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import { IconButton } from "~/client/ui/icon-button";
import { Skeleton } from "~/client/ui/skeleton";
import { MediaFailed, VIDEO_NOTE_BOX_CLASS } from "./media-frame";
import { mediaKindKey } from "./media-kind";
import { type MediaViewProps, useMessageMediaUrl } from "./message-file";

/** A round film in which somebody speaks to one. */
export function VideoNote({ media, fill, ...place }: MediaViewProps) {
  const { t } = useTranslation("messenger");
  const { t: say } = useTranslation("voice");
  const film = useMessageMediaUrl(place);
  const video = useRef<HTMLVideoElement>(null);
  // Follows the element's play and pause events and not the clicks, so the icon is also right when
  // the film ends or the browser stops it.
  const [isPlaying, setPlaying] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  // Stands after all the hooks, as React needs the same ones in the same order on each render.
  if (film.status === "error" || hasFailed) return <MediaFailed fill={fill} />;

  // Asks the element itself whether it is paused. Without an element neither branch does anything.
  function toggle() {
    // A browser may refuse to play; then the film stays where it is.
    if (video.current?.paused) video.current.play().catch(() => undefined);
    else video.current?.pause();
  }

  return (
    <div
      className={mergeClasses("group/note max-w-full", fill ? "relative size-full" : VIDEO_NOTE_BOX_CLASS)}
    >
      {film.status === "ready" ? (
        <>
          {/* biome-ignore lint/a11y/useMediaCaption: what people film has no subtitles. */}
          <video
            ref={video}
            src={film.url}
            aria-label={t(mediaKindKey(media))}
            playsInline
            onClick={toggle}
            onPlay={() => setPlaying(true)}
            onPause={() => setPlaying(false)}
            onError={() => setFailed(true)}
            className="size-full rounded-full object-cover"
          />
          <IconButton
            icon={isPlaying ? Pause : Play}
            label={say(isPlaying ? "pause" : "play")}
            variant="secondary"
            onClick={toggle}
            className={mergeClasses(
              "absolute bottom-3 left-1/2 -translate-x-1/2 rounded-full",
              isPlaying && "opacity-0 focus-visible:opacity-100 group-hover/note:opacity-100",
            )}
            iconClassName="size-4.5 fill-current stroke-0"
          />
        </>
      ) : (
        <Skeleton className="size-full rounded-full" />
      )}
    </div>
  );
}
