import { useRef } from "react";
import { useRecentFile } from "~/client/api/recent-files";
import { useSight } from "~/client/ui/watch-sight";
import { loadThumbnail } from "./load-thumbnail";

interface FileThumbnailProps {
  /** Tells the picture from every other one. */
  name: string;
  load: (signal: AbortSignal) => Promise<Blob>;
}

/**
 * Lies over the icon of a picture and shows the picture itself. The whole file goes over the line, so that it is loaded
 * only while it is in view, and given up when it is scrolled away.
 */
export function FileThumbnail(picture: FileThumbnailProps) {
  const place = useRef<HTMLSpanElement>(null);
  const isSeen = useSight(place);
  return (
    <span ref={place} aria-hidden className="absolute inset-0">
      {isSeen && <Thumbnail {...picture} />}
    </span>
  );
}

function Thumbnail({ name, load }: FileThumbnailProps) {
  const thumbnail = useRecentFile(`thumbnail of ${name}`, (signal) => loadThumbnail(load, signal));
  if (thumbnail.status !== "ready" || thumbnail.file.size === 0) return null;
  return <img src={thumbnail.url} alt="" className="size-full object-cover" />;
}
