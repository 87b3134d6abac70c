/*
 * Asks the service what it can show of a file and picks the component for the answer.
 * StoragePreviewBody handles waiting and failure, then PreviewContent goes by the kind: media is
 * fetched as bytes, HTML goes into MailFrame, markdown and code go to a view that is loaded when
 * needed, and whatever remains gets the fallback.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { lazyLayer } from "~/client/shared/lazy-layer";
import { MailFrame } from "~/client/shared/mail-frame/mail-frame";
import { storageFailureReason } from "../files/busy-retry";
import { previewFallbackReason } from "../files/file-limits";
import { type StorageFile, type StoragePreview, useStoragePreview } from "../storage-api";
import { MEDIA_PREVIEW_KINDS } from "./preview-blob";
import { PreviewFailed, PreviewLoading } from "./preview-states";
import { StorageMediaPreview } from "./storage-media-preview";
import { StoragePreviewFallback } from "./storage-preview-fallback";

const WrittenFile = lazyLayer(["chat"], async () => (await import("./written-file")).WrittenFile);

interface StoragePreviewBodyProps {
  file: StorageFile;
  /** What shows the file can't be had. */
  onGiveUp: () => void;
}

export function StoragePreviewBody({ file, onGiveUp }: StoragePreviewBodyProps) {
  const { data: preview, error } = useStoragePreview(file);
  // Data goes before the error, so a preview that was read stays on the screen when a later
  // reading fails.
  if (preview) return <PreviewContent file={file} preview={preview} onGiveUp={onGiveUp} />;
  if (!error) return <PreviewLoading />;
  // This reason keeps the download button in the fallback, unlike the one StorageMediaPreview
  // gives when the bytes themselves are refused as too large.
  return storageFailureReason(error) === "tooLarge" ? (
    <StoragePreviewFallback file={file} reason="tooLargeToPreview" />
  ) : (
    <PreviewFailed error={error} />
  );
}

interface PreviewContentProps extends StoragePreviewBodyProps {
  preview: StoragePreview;
}

function PreviewContent({ file, preview, onGiveUp }: PreviewContentProps) {
  const { t } = useTranslation("storage");
  const { kind, content, size_bytes } = preview;
  // The service may send any word as the kind; the search narrows it to a known media kind or
  // gives undefined.
  const mediaKind = MEDIA_PREVIEW_KINDS.find((known) => known === kind);
  // Has to come before the media branch, which would take "pdf" as well.
  if (kind === "pdf" && !navigator.pdfViewerEnabled) {
    return <StoragePreviewFallback file={file} reason="unsupported" />;
  }
  if (mediaKind) return <StorageMediaPreview file={file} kind={mediaKind} />;
  if (kind === "html") {
    return (
      <div className="w-[min(64rem,96vw)] max-w-full p-2">
        <MailFrame title={t("preview.frameTitle")} html={content ?? ""} remoteImages />
      </div>
    );
  }
  if (kind === "markdown" || kind === "code") {
    return (
      <WrittenFile id={`preview-${file.id}`} {...preview} fallback={<PreviewLoading />} onClose={onGiveUp} />
    );
  }
  // The preview's own size goes before the listed one. With 30 MiB the reason is
  // "tooLargeToPreview", with 10 MiB or no known size "unsupported".
  return <StoragePreviewFallback file={file} reason={previewFallbackReason(size_bytes ?? file.size_bytes)} />;
}
