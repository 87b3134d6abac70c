/*
 * Puts the reason into words and offers the actions that fit it.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { EmptyMessage } from "~/client/ui/empty-state";
import type { PreviewFallbackReason } from "../files/file-limits";
import type { StorageFile } from "../storage-api";
import { DownloadButton, DriveLink } from "./file-actions";

interface StoragePreviewFallbackProps {
  file: StorageFile;
  reason: PreviewFallbackReason;
}

/** Stands for a file that isn't shown, and offers the other ways to see it. */
export function StoragePreviewFallback({ file, reason }: StoragePreviewFallbackProps) {
  const { t } = useTranslation("storage");
  // "unsupported" leaves the download, "tooLargeToDownload" the link, and "tooLargeToPreview"
  // both. Without a web_url DriveLink renders nothing, so a file too large to download then shows
  // the message alone.
  return (
    <EmptyMessage title={t(`preview.fallback.${reason}`)}>
      {reason !== "tooLargeToDownload" && <DownloadButton file={file} />}
      {reason !== "unsupported" && <DriveLink file={file} />}
    </EmptyMessage>
  );
}
