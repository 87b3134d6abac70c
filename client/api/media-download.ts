import type { TextKey } from "~/client/i18n/catalogue";
import { isDesktopShell } from "~/client/platform/bridge";
import { openLocalFile } from "~/client/platform/desktop";
import { saveBlob, saveBlobViaDesktop } from "~/client/platform/save-file";
import { currentCircleScope } from "./circle-header";
import { isAbortError } from "./errors";
import { fetchMediaBlob, getMedia, type MediaRecord } from "./media";
import { showFailure } from "./notices";

const MEDIA_DOWNLOAD_ERROR_KEYS = {
  unavailable: "chat:media.error.downloadUnavailable",
  "save-failed": "chat:media.error.downloadFailed",
} satisfies Record<string, TextKey>;

class MediaDownloadError extends Error {
  override readonly name = "MediaDownloadError";

  constructor(
    readonly code: keyof typeof MEDIA_DOWNLOAD_ERROR_KEYS,
    options?: ErrorOptions,
  ) {
    super(`media download failed: ${code}`, options);
  }
}

interface FileDownload {
  filename: string;
  /** May reject with a `MediaDownloadError` that says more than that it failed. */
  load: () => Promise<Blob>;
  /** What to say when it fails, where a screen has its own words. */
  failedKey?: TextKey;
}

/** Downloads files for the user. Each function tells of a failure by itself. */
export const useMediaDownload = () => mediaDownload;

const mediaDownload = {
  download: (media: Pick<MediaRecord, "id" | "filename">) => {
    const circle = currentCircleScope();
    return save(async () => ({ filename: media.filename, blob: await fetchMediaBlob(media, { circle }) }));
  },
  downloadById: (mediaId: string) => {
    const circle = currentCircleScope();
    return save(async () => {
      const { filename } = await getMedia(mediaId, { circle });
      return { filename, blob: await fetchMediaBlob({ id: mediaId }, { circle }) };
    });
  },
  downloadFrom: ({ filename, load, failedKey }: FileDownload) =>
    save(async () => ({ filename, blob: await load() }), failedKey),
};

async function save(
  load: () => Promise<{ filename: string; blob: Blob }>,
  failedKey?: TextKey,
): Promise<void> {
  try {
    const path = await loadAndStore(load);
    if (path !== null) await openLocalFile({ path });
  } catch (error) {
    await showFailure(
      error,
      failedKey ?? (error instanceof MediaDownloadError ? MEDIA_DOWNLOAD_ERROR_KEYS[error.code] : undefined),
    );
  }
}

/** Resolves to the file's path in the desktop application, and to null in a browser, which keeps it to itself. */
async function loadAndStore(load: () => Promise<{ filename: string; blob: Blob }>): Promise<string | null> {
  try {
    const { filename, blob } = await load();
    if (isDesktopShell()) return await saveBlobViaDesktop(blob, filename);
    await saveBlob(blob, filename);
    return null;
  } catch (error) {
    if (error instanceof MediaDownloadError || isAbortError(error)) throw error;
    throw new MediaDownloadError("save-failed", { cause: error });
  }
}
