/*
 * Shows a file as a chip with an icon, its name, kind and size, and a download button. All that is
 * drawn comes from the media record, so the file itself isn't fetched until someone clicks the
 * button.
 */
import { Download, FileText, Film, type LucideIcon, Music } from "lucide-react";
import { useMediaDownload } from "~/client/api/media-download";
import { useTranslation } from "~/client/i18n/use-translation";
import type { MessengerMedia } from "~/client/shared/chats/chats-api";
import { FileSize } from "~/client/shared/media/file-size";
import { ForeignText } from "~/client/ui/foreign-text";
import { IconButton } from "~/client/ui/icon-button";
import { mediaKindKey } from "./media-kind";
import { fetchMessageMedia, type MediaViewProps } from "./message-file";

/**
 * Other kinds get the FileText icon. A video ends up as a chip when its type is neither MP4 nor
 * WebM, such as video/quicktime, because MessageMedia then finds no player for it.
 */
const icons: Partial<Record<MessengerMedia["kind"], LucideIcon>> = { audio: Music, video: Film };

/** A file that isn't shown: what it is called, and a way to keep it. */
export function FileChip({ media, fill: _, ...place }: MediaViewProps) {
  // Taking fill out of the rest leaves just chatId and messageId in place, which is what
  // fetchMessageMedia needs.
  const { t } = useTranslation("messenger");
  const { downloadFrom } = useMediaDownload();
  const { kind, filename, size } = media;
  const Icon = icons[kind] ?? FileText;
  // A size of 0 is left out together with its dot. The bdi element keeps the size in its own
  // reading order when the text around it runs from right to left.
  return (
    <div className="flex min-w-0 items-center gap-3 py-1">
      <span className="flex size-10 shrink-0 items-center justify-center rounded-lg bg-surface-elevated text-muted">
        <Icon aria-hidden className="size-5" strokeWidth={1.6} />
      </span>
      <span className="min-w-0 flex-1">
        <ForeignText className="block font-medium text-sm">{filename}</ForeignText>
        <span className="block text-muted text-subtitle">
          {t(mediaKindKey(media))}
          {size > 0 && (
            <>
              {" · "}
              <bdi>
                <FileSize bytes={size} />
              </bdi>
            </>
          )}
        </span>
      </span>
      <IconButton
        icon={Download}
        label={t("media.download", { name: filename })}
        variant="ghost"
        size="icon-sm"
        className="self-start text-muted"
        onClick={() =>
          void downloadFrom({
            filename,
            // Handed over as a function, so that the request starts when downloadFrom calls it and
            // not while the chip is drawn.
            load: () => fetchMessageMedia(place),
            failedKey: "messenger:media.downloadFailed",
          })
        }
      />
    </div>
  );
}
