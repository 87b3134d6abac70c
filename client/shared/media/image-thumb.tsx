/*
 * Shows a picture of a chat as a small tile that opens a dialog with the full picture, its media
 * type and a download button. The state of the object URL picks one of three faces: a
 * broken-picture mark, a skeleton or the tile itself. Tile and dialog draw from the same URL, so
 * opening the dialog asks for no second one.
 */
import { ImageOff } from "lucide-react";
import { useState } from "react";
import type { MediaRecord } from "~/client/api/media";
import { useMediaObjectUrl } from "~/client/api/media-object-url";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogHeader,
  DialogTitle,
  DialogTrigger,
} from "~/client/ui/dialog";
import { ForeignText } from "~/client/ui/foreign-text";
import { Skeleton } from "~/client/ui/skeleton";
import { MediaDownloadButton } from "./media-download-button";

/**
 * Each size brings its own classes for all three faces. The chip keeps one measure throughout, so
 * a row doesn't shift when its picture arrives or fails.
 */
const looks = {
  bubble: {
    frame: "rounded-xl",
    loading: "h-28 w-36",
    failed: "size-28",
    image: "h-28 min-w-16 max-w-48 object-cover",
  },
  chip: {
    frame: "rounded-md",
    loading: "size-8",
    failed: "size-8",
    image: "size-8 object-cover",
  },
};

interface ChatImageThumbProps {
  media: Pick<MediaRecord, "id" | "filename" | "mime">;
  size?: keyof typeof looks;
}

/** A picture of the chat, which opens in full. */
export function ChatImageThumb({ media, size = "bubble" }: ChatImageThumbProps) {
  const { t } = useTranslation("chat");
  const picture = useMediaObjectUrl(media.id);
  // Bytes can arrive and still not be a picture that the browser can draw. The tile's onError
  // notes that here, since the status of the URL would go on saying "ready".
  const [isUnreadable, setUnreadable] = useState(false);
  const { filename: name, mime } = media;
  const look = looks[size];
  // This stands before the check for "ready", because an unreadable picture has a URL that is
  // ready. Only a bubble has room for the download button, so a chip shows the mark alone.
  if (picture.status === "error" || isUnreadable) {
    return (
      <span
        title={name}
        className={mergeClasses(
          "relative flex items-center justify-center bg-surface-elevated text-muted",
          look.frame,
          look.failed,
        )}
      >
        <ImageOff role="img" aria-label={t("media.imageFailed")} className="size-5" />
        {size === "bubble" && <MediaDownloadButton media={media} className="absolute end-1 bottom-1" />}
      </span>
    );
  }
  if (picture.status !== "ready") return <Skeleton className={mergeClasses(look.frame, look.loading)} />;
  return (
    <Dialog>
      <DialogTrigger
        aria-label={t("media.openImage", { name })}
        title={name}
        className={mergeClasses(focusRingClass, "block overflow-hidden", look.frame)}
      >
        <img src={picture.url} alt={name} onError={() => setUnreadable(true)} className={look.image} />
      </DialogTrigger>
      <DialogContent className="w-fit max-w-[min(60rem,calc(100%-2rem))]">
        <DialogHeader>
          <DialogTitle>
            <ForeignText>{name}</ForeignText>
          </DialogTitle>
        </DialogHeader>
        <img src={picture.url} alt={name} className="mx-auto max-h-[65dvh] rounded-lg object-contain" />
        <div className="-mb-2 flex items-center justify-between">
          <DialogDescription>{mime}</DialogDescription>
          <MediaDownloadButton media={media} className="-me-2 text-muted" />
        </div>
      </DialogContent>
    </Dialog>
  );
}
