import { Download, FileText } from "lucide-react";
import { type MediaRecord, useMediaRecord } from "~/client/api/media";
import { useMediaDownload } from "~/client/api/media-download";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { FileMetaText } from "~/client/ui/file-meta-text";
import { ForeignText } from "~/client/ui/foreign-text";
import { useVoicePlayback } from "../audio/use-voice-playback";
import { VoicePlayer } from "../audio/voice-player";
import { fileKindLabel, isAudioMedia, isImageMedia } from "./file-kind";
import { ChatImageThumb } from "./image-thumb";
import { MediaDownloadButton } from "./media-download-button";

interface MediaFileChipProps {
  mediaId: string;
  fallbackLabel?: string | undefined;
}

/** A file of which only the identifier is known, and perhaps how somebody called it. */
export function MediaFileChip({ mediaId, fallbackLabel }: MediaFileChipProps) {
  const { t } = useTranslation("chat");
  const { data: file } = useMediaRecord(mediaId);
  const unknown = { id: mediaId, filename: fallbackLabel || t("media.file"), mime: "", size_bytes: 0 };
  return <MediaFile file={file ?? unknown} />;
}

interface MediaFileProps {
  file: MediaRecord;
}

/** A file as what it is: a picture to open, a recording to play, or else a card that downloads it. */
export function MediaFile({ file }: MediaFileProps) {
  if (isImageMedia(file)) return <ChatImageThumb media={file} />;
  return isAudioMedia(file) ? <AudioCard file={file} /> : <FileCard file={file} />;
}

const cardClass = "flex w-full items-center gap-3 rounded-2xl bg-surface-assistant p-3 pe-4 text-start";

function AudioCard({ file }: MediaFileProps) {
  return (
    <figure className={cardClass}>
      <div className="min-w-0 flex-1">
        <VoicePlayer playback={useVoicePlayback(file.id)} />
        <figcaption className="ps-13 text-muted text-subtitle">
          <ForeignText>{file.filename}</ForeignText>
        </figcaption>
      </div>
      <MediaDownloadButton media={file} className="-me-2 text-muted" />
    </figure>
  );
}

function FileCard({ file: { id, filename: name, size_bytes } }: MediaFileProps) {
  const { t } = useTranslation("chat");
  const { downloadById } = useMediaDownload();
  return (
    <button
      type="button"
      aria-label={t("media.download", { name })}
      title={name}
      onClick={() => void downloadById(id)}
      className={mergeClasses(
        focusRingClass,
        cardClass,
        "transition-colors duration-fast hover:bg-surface-elevated",
      )}
    >
      <span className="flex size-10 shrink-0 items-center justify-center rounded-lg bg-surface-elevated text-muted">
        <FileText aria-hidden className="size-5" strokeWidth={1.5} />
      </span>
      <span className="min-w-0 flex-1">
        <ForeignText className="block font-medium text-row-title">{name}</ForeignText>
        <span className="block truncate text-muted text-subtitle">
          {size_bytes > 0 && (
            <>
              <FileMetaText kind={fileKindLabel(name, t)} bytes={size_bytes} />
              {" · "}
            </>
          )}
          {t("media.downloadHint")}
        </span>
      </span>
      <Download aria-hidden className="size-4.5 shrink-0 text-muted" strokeWidth={1.75} />
    </button>
  );
}
