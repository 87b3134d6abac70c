/*
 * Fetches a file's bytes, gives them a type that fits the kind and hands their URL to an image,
 * video, audio or frame element. An unreadable file is checked for first, then an error, then
 * loading, and only a ready file reaches its view. A view that can't show its content calls
 * onUnreadable, which swaps the whole preview for the fallback.
 */
import { type ReactNode, useState } from "react";
import { useRecentFile } from "~/client/api/recent-files";
import { isDesktopShell } from "~/client/platform/bridge";
import { storageFailureReason, withBusyRetry } from "../files/busy-retry";
import { fetchStorageFile, type StorageFile, versionOf } from "../storage-api";
import { type MediaPreviewKind, normalizePreviewBlob } from "./preview-blob";
import { PreviewFailed, PreviewLoading } from "./preview-states";
import { StoragePreviewFallback } from "./storage-preview-fallback";

interface MediaView {
  url: string;
  name: string;
  /** This browser can't show it. */
  onUnreadable: () => void;
}

/** Nothing that the page knows goes along with what a stranger's document asks for. */
const withoutCredentials = { credentialless: "" };

const views: Record<MediaPreviewKind, (view: MediaView) => ReactNode> = {
  image: ({ url, name, onUnreadable }) => (
    <img
      src={url}
      alt={name}
      onError={onUnreadable}
      className="mx-auto max-h-[75dvh] min-h-0 max-w-full rounded-xl object-contain"
    />
  ),
  // A film whose picture can't be decoded may still load without an error event, so a width of 0
  // is reported as unreadable too.
  video: ({ url, name, onUnreadable }) => (
    <video
      controls
      controlsList={isDesktopShell() ? "nofullscreen" : undefined}
      src={url}
      aria-label={name}
      onError={onUnreadable}
      // Of some films only the sound can be played.
      onLoadedMetadata={({ currentTarget }) => currentTarget.videoWidth === 0 && onUnreadable()}
      className="mx-auto max-h-[75dvh] max-w-full rounded-xl"
    >
      <track kind="captions" />
    </video>
  ),
  audio: ({ url, name, onUnreadable }) => (
    <audio controls src={url} aria-label={name} onError={onUnreadable} className="m-auto my-12 w-full px-6">
      <track kind="captions" />
    </audio>
  ),
  // The frame doesn't report unreadable content, which is why PreviewContent checks for a PDF
  // viewer beforehand.
  pdf: ({ url, name }) => (
    <iframe
      {...withoutCredentials}
      title={name}
      src={url}
      className="h-[75dvh] w-[min(64rem,96vw)] max-w-full rounded-xl bg-white"
    />
  ),
};

interface StorageMediaPreviewProps {
  file: StorageFile;
  kind: MediaPreviewKind;
}

/** Shows a file from its own bytes, which stay only as long as it does. */
export function StorageMediaPreview({ file, kind }: StorageMediaPreviewProps) {
  // The kind belongs to the key because it decides the type of the bytes, and versionOf changes
  // with modified_at, so a changed file isn't taken for the earlier one. The signal goes to the
  // request and to the waits between retries, so that giving up ends whichever is running.
  const media = useRecentFile(`${versionOf(file)} as ${kind}`, async (signal) =>
    normalizePreviewBlob(await withBusyRetry(() => fetchStorageFile(file, { signal }), signal), kind),
  );
  // Nothing sets this back. The dialog keys its body by file, so another file starts with a fresh
  // state.
  const [isUnreadable, setUnreadable] = useState(false);
  if (isUnreadable) return <StoragePreviewFallback file={file} reason="unsupported" />;
  if (media.status === "error") {
    return storageFailureReason(media.error) === "tooLarge" ? (
      <StoragePreviewFallback file={file} reason="tooLargeToDownload" />
    ) : (
      <PreviewFailed error={media.error} />
    );
  }
  if (media.status !== "ready") return <PreviewLoading />;
  return views[kind]({ url: media.url, name: file.name, onUnreadable: () => setUnreadable(true) });
}
