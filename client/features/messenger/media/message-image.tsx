/*
 * Shows a photo or a still sticker in a frame that takes on the picture's shape. The first drawing
 * may not know the size; once the browser has loaded the image, its natural size is noted, and
 * useMediaSize has the frame drawn again.
 */
import { useState } from "react";
import { MediaFailed, MediaFrame, mediaClass, useMediaSize } from "./media-frame";
import { type MediaViewProps, useMessageMediaUrl } from "./message-file";

/** A photo or a sticker that doesn't move. */
export function MessageImage({ media, fill, ...place }: MediaViewProps) {
  const picture = useMessageMediaUrl(place);
  const { url, file } = picture.status === "ready" ? picture : {};
  const { size, noteSize } = useMediaSize(file);
  // Holds the file that the browser couldn't read and not a mere flag, so that another file gets
  // its own try.
  const [unreadable, setUnreadable] = useState<Blob>();
  if (picture.status === "error" || (file && unreadable === file)) return <MediaFailed fill={fill} />;
  return (
    <MediaFrame media={media} fill={fill} size={size}>
      {url && (
        <img
          src={url}
          alt={media.emoji || media.filename}
          onLoad={({ currentTarget }) =>
            noteSize({ width: currentTarget.naturalWidth, height: currentTarget.naturalHeight })
          }
          onError={() => setUnreadable(file)}
          className={mediaClass({ media, fill })}
        />
      )}
    </MediaFrame>
  );
}
