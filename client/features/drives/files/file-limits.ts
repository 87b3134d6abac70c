import type { StorageFile } from "../storage-api";

const mib = 1024 * 1024;
const STORAGE_DOWNLOAD_MAX_BYTES = 100 * mib;
const STORAGE_PREVIEW_MAX_BYTES = 25 * mib;

export const isTooLargeToDownload = ({ size_bytes }: Pick<StorageFile, "size_bytes">): boolean =>
  (size_bytes ?? 0) > STORAGE_DOWNLOAD_MAX_BYTES;

/** Whether the provider's own page is the only way to a file. */
export const opensOnlyInDrive = (file: Pick<StorageFile, "size_bytes" | "web_url">): boolean =>
  isTooLargeToDownload(file) && file.web_url !== null;

/** Why a file isn't shown, by its size. */
export function previewFallbackReason(size_bytes: number | null) {
  if (isTooLargeToDownload({ size_bytes })) return "tooLargeToDownload";
  return (size_bytes ?? 0) > STORAGE_PREVIEW_MAX_BYTES ? "tooLargeToPreview" : "unsupported";
}
export type PreviewFallbackReason = ReturnType<typeof previewFallbackReason>;
