import { Download, FileText } from "lucide-react";
import { useMediaRecord } from "~/client/api/media";
import { useMediaDownload } from "~/client/api/media-download";
import { useTranslation } from "~/client/i18n/use-translation";
import { focusRingClass, mergeClasses } from "~/client/ui/classes";
import { FileMetaText } from "~/client/ui/file-meta-text";
import { ForeignText } from "~/client/ui/foreign-text";
import { fileKindLabel } from "./file-kind";

interface MediaFileChipProps {
  mediaId: string;
  fallbackLabel?: string | undefined;
}

/** A file of the service as a card that downloads it. */
export function MediaFileChip({ mediaId, fallbackLabel }: MediaFileChipProps) {
  const { t } = useTranslation("chat");
  const { data: file } = useMediaRecord(mediaId);
  const { downloadById } = useMediaDownload();
  const name = file?.filename ?? fallbackLabel ?? t("media.file");
  return (
    <button
      type="button"
      aria-label={t("media.download", { name })}
      title={name}
      onClick={() => void downloadById(mediaId)}
      className={mergeClasses(
        focusRingClass,
        "flex w-full items-center gap-3 rounded-2xl bg-surface-assistant p-3 pe-4 text-start transition-colors duration-fast hover:bg-surface-elevated",
      )}
    >
      <span className="flex size-10 shrink-0 items-center justify-center rounded-lg bg-surface-elevated text-muted">
        <FileText aria-hidden className="size-5" strokeWidth={1.5} />
      </span>
      <span className="min-w-0 flex-1">
        <ForeignText className="block font-medium text-row-title">{name}</ForeignText>
        <span className="block truncate text-muted text-subtitle">
          {file && file.size_bytes > 0 && (
            <>
              <FileMetaText kind={fileKindLabel(name, t)} bytes={file.size_bytes} />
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
