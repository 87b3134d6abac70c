/*
 * Plays a film with controls, or loops a GIF or a video sticker without sound. The loaded file
 * feeds a video element inside MediaFrame, which takes on the film's shape as soon as its metadata
 * is known. The kind of media and the user's motion setting together decide on controls and
 * autoplay.
 */
import { useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { isDesktopShell } from "~/client/platform/bridge";
import { useMotionMode } from "~/client/ui/motion";
import { MediaFailed, MediaFrame, mediaClass, useMediaSize } from "./media-frame";
import { isLoopingMedia, mediaKindKey } from "./media-kind";
import { type MediaViewProps, useMessageMediaUrl } from "./message-file";

/** A film, or a moving picture that plays by itself for those who like it to. */
export function MessageVideo({ media, fill, ...place }: MediaViewProps) {
  const { t } = useTranslation("messenger");
  const film = useMessageMediaUrl(place);
  const { url, file } = film.status === "ready" ? film : {};
  const { size, noteSize } = useMediaSize(file);
  // Compared with the current file below, so one unreadable film doesn't hide the next.
  const [unreadable, setUnreadable] = useState<Blob>();
  const isCalm = useMotionMode() === "reduced";
  // Looping media are muted, since browsers tend to block autoplay with sound. With reduced motion
  // nothing starts by itself: a GIF gets controls to start it by hand, while a sticker stands
  // still without them.
  const isLooping = isLoopingMedia(media);
  if (film.status === "error" || (file && unreadable === file)) return <MediaFailed fill={fill} />;
  return (
    <MediaFrame media={media} fill={fill} size={size}>
      {url && (
        <video
          src={url}
          aria-label={media.emoji || t(mediaKindKey(media))}
          playsInline
          controlsList={isDesktopShell() ? "nofullscreen" : undefined}
          controls={!isLooping || (isCalm && media.kind === "gif")}
          autoPlay={isLooping && !isCalm}
          loop={isLooping}
          muted={isLooping}
          onLoadedMetadata={({ currentTarget }) =>
            noteSize({ width: currentTarget.videoWidth, height: currentTarget.videoHeight })
          }
          onError={() => setUnreadable(file)}
          className={mediaClass({ media, fill })}
        />
      )}
    </MediaFrame>
  );
}
